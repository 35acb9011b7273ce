#pragma once

class WinDialog;

bool IsWinPromptDue(const WinDialog& panel);

// Opens what is due once the panel has counted, one thing at most. The others wait for the next
// one.
void OpenWinPrompt(WinDialog& panel);
