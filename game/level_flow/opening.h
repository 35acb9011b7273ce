#pragma once

class MainController;

// Opens what is due as a main level begins: a guide, an introduction or an offer, one at most. The
// level's beginning goes on when it has gone, however it closes.
void OpenPrompt(MainController& level);
