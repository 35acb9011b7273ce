#pragma once

#include "game/shell/dialog.h"

// Offers to remove ads. Not built yet.
class RemoveAdsDialog : public Dialog {};
