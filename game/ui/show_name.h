#pragma once

#include <string>

class Label;

// A player's or a team's name in a row: one too long for the label gets smaller letters down to 18,
// then it is cut: "Maximilian der…".
void ShowName(Label& label, const std::string& name);
