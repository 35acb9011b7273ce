#pragma once

#include <string>

// Leaves the game for a page or the mail program. A toast says when nothing opens it.
void OpenLink(const std::string& address);
