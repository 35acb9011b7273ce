#pragma once

#include "game/shell/dialog.h"

// A timed sale. Not built yet.
class SaleIAPDialog : public Dialog {};
