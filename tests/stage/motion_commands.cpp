/*
 * Commands that set off things that move or change the layout, so that a script can look at them
 * without playing up to them: messages, flying coins, a dialog, a new screen size and the loading
 * screen. Each one calls the game's own entry point directly. Apart from the language dialog they
 * don't let the stage run on themselves, so a script has to wait before it looks for the result.
 */
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/core/texts.h"
#include "game/shell/dialog_controller.h"
#include "game/ui/mono_utils.h"
#include "game/ui/notify_controller.h"
#include "game/ui/screen_fader.h"
#include "game/ui/toast.h"
#include "tests/stage/stage.h"

namespace {

// The rest of a command as one text; `@key` is one of the tables.
Text TextFrom(const Stage::Words& words, size_t first) {
    std::string text;
    for (size_t i = first; i < words.size(); ++i)
        text += (i > first ? " " : "") + words[i];
    // Only the first character of the joined text decides: "@common_go" is looked up as common_go,
    // while an @ further on stays plain text.
    return text.starts_with('@') ? Text::Key(text.substr(1)) : Text(text);
}

const StageCommand kToast{"toast", "TEXT or @KEY", [](Stage&, const Stage::Words& words) {
                              Toast::ShowMessage(TextFrom(words, 1));
                          }};
const StageCommand kBanner{"banner", "TEXT or @KEY", [](Stage&, const Stage::Words& words) {
                               NotifyController::Show({.message = TextFrom(words, 1),
                                                       .icon = "icons/quest",
                                                       .textButton = Text::Key("common_go")});
                           }};
const StageCommand kCoins{"coins", "NODE AMOUNT: fly from it to the counter",
                          [](Stage& stage, const Stage::Words& words) {
                              MonoUtils::MoveGolds({.amount = std::stoi(words.at(2))},
                                                   {.from = stage.Find(words[1]).WorldPosition()});
                          }};
// No kind of dialog stands for it.
const StageCommand kLanguages{
    "languages", "the language dialog that asks back", [](Stage& stage, const Stage::Words&) {
        auto& dialog = Scenes::Root()->Spawn<Dialog>("language_sellect_dialog");
        DialogController::instance->ShowDialog(dialog, DialogShow::REPLACE_CURRENT);
        // Gives the dialog half a second to come up before the next line of the script.
        stage.Wait(0.5f);
    }};
const StageCommand kResize{"resize", "WIDTH HEIGHT: as a window or an unfolded phone does",
                           [](Stage&, const Stage::Words& words) {
                               // Two separate words, "resize 720 1280", unlike the WxH form of the
                               // command line; fractions are accepted.
                               Screen::Set({std::stof(words.at(1)), std::stof(words.at(2))});
                           }};
const StageCommand kLoading{"loading", "", [](Stage&, const Stage::Words&) {
                                ScreenFader::ShowLoading(*Scenes::Root(), false, true);
                            }};

}   // namespace
