#pragma once

#include "engine/core/texts.h"
#include "engine/draw/picture.h"

class Plate;

// The paper that a dialog's content stands on, under a ribbon with its title.
class DialogPanel : public Picture {
public:
    Ref<Plate> ribbon;

    void SetTitle(Text title);   // None: no ribbon.
};
