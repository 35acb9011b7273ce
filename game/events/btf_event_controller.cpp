/*
 * Puts a key on a square of the board and follows it to its end. Place stores a colour and the
 * number of other answers allowed; Show builds the key from these, and AnswerFound lowers the
 * number. Either Collect or a number of zero takes the key off its square, and from then on it is
 * only an animation that destroys itself. The button it flies to is told when the key sets out and
 * when it arrives.
 */
#include "game/events/btf_event_controller.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_events.h"
#include "game/events/collect_event_button.h"
#include "game/events/countdown_gift.h"
#include "game/events/key_butterfly.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/item_provider.h"
#include "game/play/play_host.h"
#include "game/play/text_preview.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(KeyButterfly, Component, key, remaining)

namespace {

constexpr int kColours = 3;
constexpr int kMostOthers[kColours] = {4, 3, 2};   // Answers, by colour.
constexpr std::string_view kPictures[kColours] = {
    "icons/key_butterfly_orange", "icons/key_butterfly_yellow", "icons/key_butterfly_violet"};
constexpr float kIsSeen = 0.5f;   // Seconds, as are all below.
constexpr float kWakes = 0.35f;
constexpr float kFlies = 0.8f;
constexpr float kBreaks = 0.45f;

class ButterflyKey : public ItemProvider {
public:
    ButterflyKey() : ItemProvider(TypeCell::BTF) {}

    // Besides the last level being played, its number must fit: 15, 18, 21 and so on.
    bool MayPlace(const BoardBase&) const override {
        return Prefs::IsLastLevel() &&
               BTFEventController::HasBtf(PlayHost::Current().LevelNumber());
    }
    void Place(BoardBase& board) override {
        // The colours take turns: a stored -1 gives 0, then 1, 2 and 0 again. Anything lower is
        // treated as -1, so the index stays within the tables.
        const int colour = (std::max(Prefs::TypeKeyInCell.Get(), -1) + 1) % kColours;
        Prefs::TypeKeyInCell = colour;
        // Never more than the answers other than one: a level of four gives the first colour 3
        // instead of 4. Both values are stored before the square gets its badge, because Show
        // reads them.
        Prefs::NumKeyRemain =
            std::min(static_cast<int>(board.Model().answers.size()) - 1, kMostOthers[colour]);
        for (int square : Some(board.Model().PlainCells(), 1))
            board.CellAt(square).InitState(badge);
        board.SaveLevelProgress();
        board.After(kIsSeen, [] {   // What opens by itself has done so by then.
            if (PlayHost::Current().IsQuiet()) Introduce();
        });
    }
    // A saved one without a colour leaves an empty square.
    Component* Show(Cell& cell) override {
        if (Prefs::TypeKeyInCell < 0) {
            cell.InitState(TypeCell::NONE);
            return nullptr;
        }
        cell.SetSiblingIndex(cell.Parent()->ChildCount() - 1);   // Its number reaches beyond.
        auto& key = cell.Spawn<KeyButterfly>("key_butterfly");
        key.SetKey(Colour());
        key.SetRemaining(Prefs::NumKeyRemain);
        ScaleTo(key, 0, 0.3f).From().With(Ease::OutBack);
        return &key;
    }
    void Collect(Cell& cell) override {
        // In the order of the colours, which is the index below.
        constexpr const Pref<int>* kCaught[] = {&Prefs::TotalKeyBronze, &Prefs::TotalKeySliver,
                                                &Prefs::TotalKeyGold};
        ++*kCaught[static_cast<int>(Colour())];
        // Asked before AddEvent, which may change the answer. The same value goes to the analytics
        // and decides how the flight ends.
        const bool bringsGift = !CountdownGift::IsOnEvent();
        Analytics::CollectCountdownKey(Colour(), bringsGift);
        if (KeyButterfly* key = TakeOff(cell)) key->FlyToButton(bringsGift);
        CountdownGift::AddEvent(Colour());
        Prefs::KnowsKeyButterfly = true;
        if (CollectEventManager::CanClaimItemWeekdayEvent(TypeEvent::TUESDAY))
            CollectEventManager::AddItem(TypeEvent::TUESDAY, cell.WorldPosition());
    }
    // Counts only while the badge is on the board; after Collect has cleared the square nothing is
    // found. With a number of 2, the first answer leaves 1 and the second breaks the key.
    void AnswerFound(BoardBase& board, int) override {
        const auto& cells = board.Cells();
        const auto found = std::ranges::find_if(
            cells, [this](const Ref<Cell>& cell) { return cell->Data().badge == badge; });
        if (found == cells.end()) return;
        --Prefs::NumKeyRemain;
        if (Prefs::NumKeyRemain > 0) {
            if (auto* key = dynamic_cast<KeyButterfly*>((*found)->itemEvent.Get()))
                key->SetRemaining(Prefs::NumKeyRemain);
            return Introduce();
        }
        // A lost key has made itself known as well, so the note doesn't come again.
        Prefs::KnowsKeyButterfly = true;
        Analytics::MissCountdownKey(Colour(), !CountdownGift::IsOnEvent());
        if (KeyButterfly* key = TakeOff(**found)) key->Break();
    }

private:
    // Of the first one, whenever its number changes: the next word takes the note away.
    static void Introduce() {
        if (!Prefs::KnowsKeyButterfly && TextPreview::instance)
            TextPreview::instance->ShowNotify(Text::Key("main_guideKey"), true);
    }
    // A stored colour outside the table, such as -1 or 7, is read as the first one.
    static TYPE_BUTTERFLY Colour() {
        const int colour = Prefs::TypeKeyInCell;
        return static_cast<TYPE_BUTTERFLY>(colour > 0 && colour < kColours ? colour : 0);
    }
    // The square is free at once; the key stays to be seen.
    static KeyButterfly* TakeOff(Cell& cell) {
        // The cell lets go of the key before it is reset, so that the reset can't reach the key
        // through it. Callers get null if there was none to show.
        auto* key = dynamic_cast<KeyButterfly*>(std::exchange(cell.itemEvent, {}).Get());
        cell.InitState(TypeCell::NONE);
        if (!key) return nullptr;
        // Moved out of the cell, the key can fly across the screen above the board.
        key->SetParent(MonoUtils::Scene());
        key->sorting = Sorting{Layer::UIEffect, 0};
        key->remaining->Hide();
        return key;
    }
} butterflyKey;

}   // namespace

void KeyButterfly::SetKey(TYPE_BUTTERFLY colour) {
    key->SetPicture(kPictures[static_cast<int>(colour)]);
}

void KeyButterfly::SetRemaining(int answers) {
    remaining->SetText(Join(answers));
    PunchScale(*remaining, 0.25f, 0.35f, 6, 0.5f);
}

void KeyButterfly::FlyToButton(bool bringsGift) {
    Run(Fly(bringsGift));
}

// Grows for 0.35 seconds, flies for 0.8 and then reports to the button. Without a button it
// disappears after growing.
Routine KeyButterfly::Fly(bool bringsGift) {
    // A reference to the static Ref, not a copy: the screen may close during a wait, so it is
    // tested again after each one.
    auto& button = CollectEventButton::instance;
    // Before the first wait, so that a button which isn't shown yet stays hidden until the key is
    // there.
    if (button) button->Await();
    ScaleTo(*this, scale.x * 1.3f, kWakes).With(Ease::OutBack);
    co_await Seconds(kWakes);
    if (!button) {
        Destroy();
        co_return;
    }
    MonoUtils::MoveBTF(*this, button->Owner().WorldPosition(), kFlies);
    ScaleTo(*this, 0.8f, kFlies);
    co_await Seconds(kFlies);
    if (button) button->Receive();
    // The key that brings the gift vanishes into the button; a further one breaks there.
    bringsGift ? Destroy() : Break();
}

void KeyButterfly::Break() {
    // Relative to the present size, since a key may break on the board or after its flight: there
    // 0.8 grows to 0.92.
    const float size = scale.x;
    ShakePosition(*this, 5, kBreaks);
    ScaleTo(*this, size * 1.15f, kBreaks).Then([this] {
        Spawn<Particles>("letter_sparkle");
        ScaleTo(*key, 0, 0.2f).With(Ease::InBack);
        // Outlasts the shrinking of the key, which takes 0.2 seconds. The object is destroyed only
        // at the end, as the steps before still use it.
        FadeTo(*this, 0, 0.4f).After(0.3f).Then([this] { Destroy(); });
    });
}
