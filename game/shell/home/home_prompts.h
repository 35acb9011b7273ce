#pragma once

class HomeController;
enum class Turn;

// Opens the next thing that is due at home, up to that turn. False: that was all.
bool OpenHomePrompt(HomeController& home, Turn last);
