/*
 * Turns what the player finds into items of the running event and shows each as a rising picture.
 * Listeners connected at static initialisation take answers and extra words, ask
 * `CollectEventManager` whether they count, and add the item with a place. Another answers
 * `onItemFound` by spawning an `ItemFound`, which destroys itself after fading.
 */
#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/picture.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/play/board_base.h"
#include "game/play/play_events.h"
#include "game/play/text_preview.h"
#include "game/ui/mono_utils.h"

// What the day's event looks for rises where it was found, with a "+1".
class ItemFound : public Component {
public:
    Ref<Picture> item;

    void Rise(Vec2 from, float delay);
};

SCENE_CLASS(ItemFound, Component, item)

namespace {

constexpr float kWay = 62;
constexpr float kRises = 0.35f;
constexpr float kStays = 0.5f;
constexpr float kGoes = 0.25f;
constexpr float kAfterWord = 0.45f;   // Its letters come first.

Vec2 Middle(const std::vector<Vec2>& places) {
    Vec2 sum;
    for (Vec2 place : places)
        sum = sum + place;
    return sum / static_cast<float>(std::max<size_t>(places.size(), 1));
}

[[maybe_unused]] const int kFound =
    CollectEventManager::onItemFound.Connect([](TypeEvent event, Vec2 place) {
        auto& found = MonoUtils::Scene().Spawn<ItemFound>("item_found");
        const WeekdayEventData& data = WeekdayEventData::Of(event);
        found.item->SetPicture(data.Item());
        found.Rise(place, data.source == EventSource::Squares ? 0 : kAfterWord);
    });

void AddForLetter(const std::string& word, Vec2 place) {
    // The check has to come first and may pass only while an event runs, because `Running()` is
    // dereferenced right after it.
    if (CollectEventManager::CheckAddLetterWord(word))
        CollectEventManager::AddItem(CollectEventManager::Running()->type, place);
}

[[maybe_unused]] const int kAnswers =
    PlayEvents::onAnswerCompleted.Connect([](const FoundAnswer& answer) {
        const WeekdayEventData* event = CollectEventManager::Running();
        if (answer.mode != PlayMode::MAIN || !event) return;
        // Events of `Squares` come this way too; `CheckAddLetterWord` decides whether the word
        // counts.
        if (event->source != EventSource::Answers)
            AddForLetter(answer.word, Middle(answer.places));
        else if (CollectEventManager::CanClaimItemWeekdayEvent(event->type))
            CollectEventManager::AddItem(event->type, Middle(answer.places));
    });
[[maybe_unused]] const int kExtraWords =
    PlayEvents::onExtraWord.Connect([](const std::string& word) {
        const auto& bubble = TextPreview::instance;
        AddForLetter(Letters::Lower(word), bubble ? bubble->WorldPosition() : Vec2{});
    });

}   // namespace

void ItemFound::Rise(Vec2 from, float delay) {
    // Keeps the whole picture within the screen's width: with 720 across and a picture of 80, x
    // stays between -320 and 320.
    const float edge = Screen::Size().x / 2 - Size().x / 2;
    SetWorldPosition({std::clamp(from.x, -edge, edge), from.y});
    alpha = 0;
    MoveYTo(*this, position.y + kWay, kRises).With(Ease::OutBack).After(delay);
    // Fully visible after 0.175 s, it waits 0.175 s more for the rise to end, then 0.5 s, and
    // fades in 0.25 s: 1.1 s in all after the delay.
    FadeTo(*this, 1, kRises / 2).After(delay).Then([this] {
        FadeTo(*this, 0, kGoes).After(kRises / 2 + kStays).Then([this] { Destroy(); });
    });
}
