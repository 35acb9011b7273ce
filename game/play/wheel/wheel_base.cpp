/*
 * Sets a level's letters out on a circle and keeps track of which one lies where. Load takes the
 * entries at once; DelayLoad later makes the slots, the order and the letters, so until then the
 * letter lists are empty. entries_ and letterTexts_ share the entry's number,
 * letterLocalPositions_ goes by slot, and indexes_ leads from slot to entry. LetterAt and Spell
 * take slots and go through indexes_, so a shuffle only has to change that list and move the
 * letters.
 */
#include "game/play/wheel/wheel_base.h"

#include <algorithm>
#include <numbers>
#include <numeric>

#include "engine/anim/animator.h"
#include "engine/core/letters.h"
#include "engine/core/resources.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/locale/language_control.h"
#include "game/play/board_base.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/ring_words.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/state/prefs_progress.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/sound.h"

SCENE_CLASS(WheelBase, Component, dishImage, centerPoint, drawer)

namespace {

constexpr float kLoadDelay = 0.5f;
constexpr float kShuffleSeconds = 0.15f;
constexpr float kWorldUnit = 41.5f;   // In the wheel's own units, on every screen.

// By the number of letters, from two on.
struct Measures {
    float radius;   // Of the circle on which they lie.
    float reach;    // A finger nearer than this catches a letter; world units.
    float fontSize;
    float ringRadius;
};
constexpr Measures kMeasures[] = {
    {100, 2, 50, 36},     {100, 2, 50, 36},        {95, 1.8f, 50, 36},      {100, 1.3f, 50, 36},
    {100, 1, 46, 33.75f}, {100, 0.8f, 46, 33.75f}, {100, 0.6f, 46, 33.75f}, {105, 0.6f, 46, 33.75f},
};
constexpr Measures kOther{100, 0.6f, 46, 33.75f};

// Five letters take kMeasures[3], with a reach of 1.3; fewer than two, or more than nine, take
// kOther. The count is unsigned, so the test for fewer than two comes before the subtraction,
// which would wrap.
const Measures& MeasuresFor(size_t letters) {
    return letters < 2 || letters - 2 >= std::size(kMeasures) ? kOther : kMeasures[letters - 2];
}

}   // namespace

void WheelBase::OnCreate() {
    current = this;
    dishImage->SetPicture(PlayHost::Current().Themed("ui/wheel"));
    // The day can begin when the letters already lie there. Before DelayLoad the call finds no
    // letters and changes nothing.
    Listen(CollectEventManager::onDayBegan, [this] { MarkLetter(); });
}

const ModeRules& WheelBase::Rules() {
    return BoardBase::current->Rules();
}

void WheelBase::Load(const GameLevel& level) {
    entries_ = Entries(level);
    CallLater("DelayLoad", kLoadDelay, [this] { DelayLoad(); });
}

std::vector<std::string> WheelBase::Entries(const GameLevel& level) const {
    // Upper case here is what lets MarkLetter and LettersOf compare entries with their own
    // upper-cased words.
    return Letters::Split(Letters::Upper(SplitLevelText(level.word).front()));
}

void WheelBase::DelayLoad() {
    const int count = static_cast<int>(entries_.size());
    const Measures& measures = MeasuresFor(entries_.size());
    for (int slot = 0; slot < count; ++slot) {
        // The quarter turn puts slot 0 on top. Of four letters, slot 1 gets 0.25 + 1/4, half a
        // turn, and so lies on the left.
        const float angle = (0.25f + static_cast<float>(slot) / static_cast<float>(count)) * 2 *
                            std::numbers::pi_v<float>;
        letterLocalPositions_.push_back(Vec2{std::cos(angle), std::sin(angle)} * measures.radius);
    }
    // The reach is given in world units but the slots in the wheel's own: for five letters 1.3 *
    // 41.5 is about 54.
    drawer->SetSlots(letterLocalPositions_, measures.reach * kWorldUnit);

    crude_ = CrudeOn(entries_);
    // Without the Stored rule the order 0, 1, 2... goes in. It fits any count, so the letters stay
    // as in the word unless crude words can be read. With the rule, the board's order goes in, and
    // it is written back only if For had to replace it.
    const bool isStored = Rules().letterOrder == ModeRules::Order::Stored;
    std::vector<int> order(count);
    std::iota(order.begin(), order.end(), 0);
    if (isStored) order = BoardBase::current->StoredOrder();
    indexes_ = WheelOrder::For(order, count, Prefs::currentLevel, crude_);
    if (isStored && indexes_ != order) BoardBase::current->StoreOrder(indexes_);

    for (const std::string& entry : entries_) {
        WheelLetter& letter = centerPoint->Spawn<WheelLetter>("wheel_letter");
        letter.Begin(entry, measures.fontSize, measures.ringRadius);
        letterTexts_.push_back(letter);
        if (Rules().lettersPopIn) letter.Get<Animator>()->Play("appear");
    }
    for (int slot = 0; slot < count; ++slot)
        LetterAt(slot).position = letterLocalPositions_[slot];
    MarkLetter();
}

// The first one that the day's event looks for.
void WheelBase::MarkLetter() {
    const std::string wanted = Letters::Upper(CollectEventManager::LetterHightLight());
    // Of equal letters only the first is marked. The end iterator matches no letter, so with
    // nothing wanted all marks are taken away.
    const auto found = wanted.empty() ? entries_.end() : std::ranges::find(entries_, wanted);
    for (size_t i = 0; i < letterTexts_.size(); ++i) {
        const bool isWanted = entries_.begin() + static_cast<std::ptrdiff_t>(i) == found;
        letterTexts_[i]->Mark(isWanted ? CollectEventManager::Running()->Item() : "");
    }
}

void WheelBase::Shuffle() {
    if (!drawer->isTouch || indexes_.empty()) return;
    // indexes_ has to change before the loop, because LetterAt reads it: each slot calls the
    // letter that now belongs there.
    indexes_ = WheelOrder::Shuffled(indexes_, crude_);
    BoardBase::current->StoreOrder(indexes_);
    for (int slot = 0; slot < static_cast<int>(indexes_.size()); ++slot) {
        WheelLetter& letter = LetterAt(slot);
        KillTweens(letter, Tweened::All, true);   // A shake would bring it back.
        MoveTo(letter, letterLocalPositions_[slot], kShuffleSeconds).With(Ease::OutSine);
    }
    PlayEvents::onShuffled();
    Sound::Play(Sound::Others::shuffle);
    iOSHapticFeedback::Instance().UseHaptic();
}

void WheelBase::HideShowPan(float delay, float alpha) {
    // A fade to full starts from nothing at once, so the wheel is hidden during the delay too.
    // Other fades start from the alpha it has.
    if (alpha >= 1) this->alpha = 0;
    FadeTo(*this, alpha, Rules().wheelFadeSeconds).After(delay);
}

void WheelBase::ShrinkLetters() {
    for (const Ref<WheelLetter>& letter : letterTexts_)
        letter->ScaleLetter();
}

// With indexes_ {2, 0, 1}, slot 0 shows the third entry. The slot must be in range; it isn't
// checked.
WheelLetter& WheelBase::LetterAt(int slot) const {
    return *letterTexts_[indexes_[slot]];
}

Vec2 WheelBase::SlotPosition(int slot) const {
    // This is the slot's own place, so it holds even while a shuffled letter is still on its way.
    return centerPoint->ToWorld().Apply(letterLocalPositions_[slot]);
}

// Tries the pieces one after the other and takes a piece back when the rest can't be spelled. With
// A, AB and C on the wheel, ABC first takes A, finds nothing for BC, drops it and goes on with AB
// and C. A letter already in the list is passed over, so a double letter needs two entries. When
// all fails, every piece has been taken back and the list is empty.
std::vector<Ref<WheelLetter>> WheelBase::LettersOf(std::string_view word) const {
    std::vector<Ref<WheelLetter>> found;
    const std::function<bool(std::string_view)> spell = [&](std::string_view rest) {
        if (rest.empty()) return true;
        for (size_t i = 0; i < letterTexts_.size(); ++i) {
            if (!rest.starts_with(entries_[i]) || std::ranges::count(found, letterTexts_[i]) > 0)
                continue;
            found.push_back(letterTexts_[i]);
            if (spell(rest.substr(entries_[i].size()))) return true;
            found.pop_back();
        }
        return false;
    };
    spell(Letters::Upper(word));
    return found;
}

WheelOrder::Dirt WheelBase::CrudeOn(std::vector<std::string> entries) {
    const std::string_view language = LanguageControl::GetCode(PlayHost::Current().LevelLanguage());
    const RingWords words(Resources::Text(Join("words/", language, "_crude")).value_or(""));
    // Words and entries are held by value, since the function is kept in crude_ long after this
    // call. The list is thus read once, not for each order that WheelOrder tries.
    return [words, entries = std::move(entries)](const std::vector<int>& order) {
        std::vector<std::string> ring;
        for (int entry : order)
            ring.push_back(entries[entry]);
        return words.CountOn(ring);
    };
}

// A piece adds all its letters, so the word can be longer than the list of slots.
std::string WheelBase::Spell(const std::vector<int>& slots) const {
    std::string word;
    for (int slot : slots)
        word += entries_[indexes_[slot]];
    return word;
}
