#pragma once

class HomeController;

// Opens the next thing that is due at home: gifts first, then news. False: that was all.
bool OpenHomePrompt(HomeController& home);
