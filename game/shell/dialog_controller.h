#pragma once

#include <vector>

#include "engine/core/service.h"
#include "game/shell/dialog.h"

// How a new dialog relates to the open one.
enum class DialogShow {
    DONT_SHOW_IF_OTHERS_SHOWING,   // The new one gives way.
    REPLACE_CURRENT,               // The open one closes.
    STACK,                         // The open one hides, and comes back afterwards.
    SHOW_PREVIOUS,                 // For the controller: comes back.
    OVER_CURRENT,                  // The open one stays in view behind it.
};

// Opens dialogs and keeps the open ones on a stack:
//   DialogController::instance->ShowDialog(DialogType::Shop, DialogShow::STACK);
class DialogController : public Service<DialogController> {
public:
    Ref<Dialog> current;        // On top, or none.
    Signal<> onDialogsOpened;   // Not for OVER_CURRENT.
    Signal<> onDialogsClosed;

    void OnCreate() override;
    void OnFrame() override;

    // `isOverride` draws an OVER_CURRENT dialog above what the open one has raised. Returns none
    // when the scene refuses it. `Gone` waits for it.
    Ref<Dialog> ShowDialog(DialogType type, DialogShow show, bool isOverride = false);
    void ShowDialog(Dialog& dialog, DialogShow show, bool isOverride = false);
    // A new one, to set up before it is shown.
    Dialog& GetDialog(DialogType type);
    Dialog& GetDialog(std::string_view layout);   // For those that have no type.

    void CloseCurrentDialog();
    void CloseDialog(DialogType type);   // If it is the current one.
    bool IsDialogShowing() const { return static_cast<bool>(current); }
    bool IsDialogShowing(DialogType type) const { return current && current->dialogType == type; }
    // The current dialog when it is of that class: Current<ShopDialog>().
    template <class T>
    T* Current() const {
        return dynamic_cast<T*>(current.Get());
    }
    // Whether something may open by itself, and would be seen: no finger is down, nothing else is
    // open or on its way, no ad either, and the scene stays.
    bool HasRoom() const;
    static inline int onTheirWay = 0;   // To scenes that load meanwhile.
    int OpenDialogs();
    bool IsAnySeen() const;
    bool NeedsOverlay() const;   // One is seen that doesn't dim the screen itself.
    void CleanUpDialog();        // Forgets the stack; closes nothing.

    // For dialogs that close without showing the one below again.
    void DialogCloseOnTop(Dialog& closing);

private:
    void ShowNextFrame(Dialog& dialog);
    void OnOneDialogClosed(Dialog& closing);
    bool TakeOff(Dialog& closing);
    void DropDead();

    std::vector<Ref<Dialog>> dialogs_;   // The last is on top.
    DialogShow lastShow_ = DialogShow::DONT_SHOW_IF_OTHERS_SHOWING;
};
