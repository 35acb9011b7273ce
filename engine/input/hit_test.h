#pragma once

#include <string>

#include "engine/core/component.h"

// Which component a finger would meet at a point, in canvas units from the middle of the screen.
// The one drawn last counts. A field that reaches beyond what is seen gives way to another button
// that is really under the finger.
Component* TopAt(Vec2 world);

// Shown, on the screen, and nothing else takes the touch on its middle.
bool IsOpenToTouch(const Component& component, std::string* whyNot);
