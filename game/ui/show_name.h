#pragma once

#include <functional>
#include <string>

class Label;

// A player's or a team's name in a row: one too long for the label gets smaller letters down to 18,
// then it is cut: "Maximilian der…".
void ShowName(Label& label, const std::string& name);

// In a label that is as wide as its text, which `say` makes of the name: it is cut at that width.
void ShowName(Label& label, const std::string& name, float widest,
              const std::function<std::string(const std::string&)>& say = std::identity());
