#pragma once

#include "engine/core/service.h"

class Picture;

// Dims the screen behind the open dialogs. There is one, so that nothing flickers when a dialog
// takes another's place.
class DialogOverlay : public Service<DialogOverlay> {
public:
    Ref<Picture> overlay;

    void OnStart() override;
    void OpenOverlay();
    void CloseOverlay();

private:
    void Follow();
};
