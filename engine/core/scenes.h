#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/component.h"

// Scenes are layouts with a number (`scene: 2`). One is live at a time.
class Scenes {
public:
    // Asks for a scene; it is loaded when the frame ends, and the caller's code goes on. Of two
    // requests in one frame the last counts. The live scene may be loaded anew.
    static void Load(int index);
    static void Load(std::string_view layout);   // Scenes without a number, such as test pages.

    static int Current();       // -1 for one without a number.
    static bool Loading();      // A request waits for the end of the frame.
    static Component* Root();   // The live scene. Its class is the scene's controller.

    // Lives as long as the program; what it holds is kept across scenes.
    static Component& Persistent();

    static inline Signal<int> onLoaded;   // After OnCreate of a new scene.
    static inline Signal<> onUnloading;   // Before the old one is removed.
};
