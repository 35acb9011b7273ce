/*
 * Books a gift when the dialog is created and delivers it when the dialog closes, with a ticket
 * linking the two. Owe, which subclasses may replace, makes the ticket; Close hands it either to
 * the flying icons or straight to Settle.
 */
#include "game/level_flow/rewards/gift_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(GiftDialog, Dialog, says, count, flies, posGold)

namespace {

int BeesOf(DialogType dialog) {
    return dialog == DialogType::BeeIntroDialog ? Const::BEE_REWARD_FIRST : Const::BEE_REWARD;
}

}   // namespace

void GiftDialog::OnCreate() {
    Dialog::OnCreate();
    // Comes before the texts are needed: RewardedVideoDialog fills in, inside Owe, the grant that
    // its texts read.
    ticket_ = Owe();
}

void GiftDialog::InitTextByLanguage() {
    message->SetText(DataMultiLanguage::Get(says, BeesOf(dialogType)));
    if (count) count->SetText(Join(BeesOf(dialogType)));
}

void GiftDialog::Close() {
    // The ticket is swapped for 0, so a second Close delivers nothing more.
    if (const int ticket = std::exchange(ticket_, 0)) {
        if (flies) {
            MonoUtils::MoveReward(ticket, {.from = posGold->WorldPosition()});
        } else {
            CurrencyController::Settle(ticket);
        }
    }
    Dialog::Close();
}

int GiftDialog::Owe() {
    return CurrencyController::Owe({.kind = VirtualCurrencyNameType::BEE,
                                    .amount = BeesOf(dialogType),
                                    .from = VirtualCurrencyFrom::GUIDE});
}
