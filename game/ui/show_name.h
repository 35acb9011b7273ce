#pragma once

#include <functional>
#include <string>
#include <string_view>

class Label;

// A name that somebody has typed, as everybody sees it: "user_1234" if no font has its letters, or
// nothing is seen of them.
std::string ShownName(const std::string& name, std::string_view kind = "user");

// A player's name in a row, or a team's that is a shown one: one too long for the label gets
// smaller letters down to 18, then it is cut: "Maximilian der…".
void ShowName(Label& label, const std::string& name);

// In a label that is as wide as its text, which `say` makes of the name: it is cut at that width.
void ShowName(Label& label, const std::string& name, float widest,
              const std::function<std::string(const std::string&)>& say = std::identity());
