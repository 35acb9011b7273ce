#include "game/shell/settings/how_to_play_dialog.h"

#include <array>
#include <numbers>

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/play/play_host.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/shell/dialog_type.h"
#include "game/state/cutils_play.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"

SCENE_CLASS(HowToPlayDialog, Dialog, dish, letters)

namespace {

constexpr Log kLog{"HowToPlay"};

constexpr float kBegin = 0.2f;   // Seconds.
constexpr GuideControllerQZ::Manner kManner{0.5f, false, 1000, 1, false};
constexpr int kReminded = 9;   // Idle seconds of the level's own hand.

// By language: the letters as they lie on the wheel, from the top anticlockwise, and the order in
// which they spell a word.
struct Word {
    std::string_view letters;
    std::array<int, 4> order;
};
constexpr Word kWords[] = {{"WORD", {0, 1, 2, 3}}, {"MOST", {0, 1, 3, 2}}, {"WORT", {0, 1, 2, 3}}};

// Of four letters on every wheel.
constexpr float kRadius = 95;
constexpr float kFontSize = 50;
constexpr float kRingRadius = 36;

}   // namespace

void HowToPlayDialog::OnStart() {
    Dialog::OnStart();
    // In a level the letters are those of its board.
    dish->SetPicture(PlayHost::Current().Themed("ui/wheel"));
}

// Also when it comes back from behind another one.
void HowToPlayDialog::OnEnable() {
    Dialog::OnEnable();
    After(kBegin, [this] {
        if (!hand_) ShowLetters();
        hand_->Guide(word_, kManner);
    });
}

void HowToPlayDialog::ShowLetters() {
    const Word& word = kWords[CUtils::GetIDLanguage()];
    std::vector<Ref<WheelLetter>> slots;
    for (size_t i = 0; i < word.letters.size(); ++i) {
        auto& letter = letters->Spawn<WheelLetter>("wheel_letter");
        letter.Begin(word.letters.substr(i, 1), kFontSize, kRingRadius);
        const float angle = (0.25f + static_cast<float>(i) / 4) * 2 * std::numbers::pi_v<float>;
        letter.position = Vec2{std::cos(angle), std::sin(angle)} * kRadius;
        slots.push_back(letter);
    }
    for (int slot : word.order)
        word_.push_back(slots[slot]);
    hand_ = letters->Spawn<GuideControllerQZ>("hand_guide");
    hand_->SetSiblingIndex(0);   // Its line lies under the letters.
}

void HowToPlayDialog::Close() {
    if (dialogType == DialogType::HowtoPlay && Prefs::CurrentPosition() == Position{}) {
        kLog.Warn("Do Close");
        // Who has just seen it needs no reminder.
        if (auto& hand = GuideControllerQZ::Instance) hand->time = kReminded;
    }
    Dialog::Close();
}
