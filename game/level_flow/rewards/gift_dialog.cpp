#include "game/level_flow/rewards/gift_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/locale/data_multi_language.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(GiftDialog, Dialog, kind, amount, from, says, flies, posGold)

void GiftDialog::OnCreate() {
    Dialog::OnCreate();
    ticket_ = Owe();
}

void GiftDialog::InitTextByLanguage() {
    message->SetText(DataMultiLanguage::Get(says, amount));
}

void GiftDialog::Close() {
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
    return CurrencyController::Owe({.kind = kind, .amount = amount, .from = from});
}
