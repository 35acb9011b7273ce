/*
 * Shows one month of puzzles at a time and lets the player choose a day, play it and claim the
 * month's gifts. `month_` decides which page is built, while the chosen day goes into the
 * controller's static `IndexDayClick`, where the puzzle's scene picks it up. Opening, turning and
 * a change of date all add the page first, then set the arrows, then choose a day, because
 * `CellClick` works on the newest page. The bar's running value in `items_` decides when gifts
 * look ready.
 */
#include "game/daily/daily_challenge_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/daily/daily_calendar.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/daily/day_leaf.h"
#include "game/daily/month_gift.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/home/home_controller.h"
#include "game/state/const_tables.h"
#include "game/ui/gift_preview.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(DailyChallengeDialog, Dialog, previousButton, nextButton, calendarHolder,
            sliderProgress, currentItemText, gifts, preview, playButton, solvedTray, dateLeaf,
            OnPreviousClick, OnNextClick, OnPlayClick, OnGiftClick)

namespace {

constexpr float kPageTurns = 0.3f;   // Seconds.
constexpr float kBarGrows = 0.5f;
constexpr float kBeforeCheer = 0.8f;   // The tick of the day just solved has popped in.
constexpr float kBeforeFlight = 0.4f;
constexpr float kSwipe = 50;   // Canvas units.

constexpr std::string_view kMonths[] = {"january",   "february", "march",    "april",
                                        "may",       "june",     "july",     "august",
                                        "september", "october",  "november", "december"};

// Months are held as their first day, so they can be compared as plain dates.
DateTime MonthOf(DateTime date) {
    return DateTime::Of(date.Year(), date.Month(), 1);
}

DailyChallengeController& Days() {
    return *DailyChallengeController::instance;
}

// Only days before today can need one; today's puzzle is open without it.
bool NeedsVideo(const DailyChallengeDayData& day) {
    return day.Date() < Clock::Now().Date() && !day.ia;
}

}   // namespace

void DailyChallengeDialog::OnStart() {
    Dialog::OnStart();
    today_ = Clock::Now().Date();
    Listen(DialogControllerNew::onNewDate, [this] { FollowDate(); });
    // Must be set before `AddPage`, which takes title and days from it.
    month_ = MonthOf(DailyChallengeController::IndexDayClick);
    for (int i = 0; i < static_cast<int>(gifts.size()); ++i)
        gifts[i]->Init(i, Const::REWARD_DAILY_CHALLENGE[i].target);

    const auto month = Days().GetMonthData(month_.Year(), month_.Month());
    const auto items = static_cast<float>(month.GetItemCollected());
    const auto solved = static_cast<float>(month.GetDayCompleted());
    DailyCalendar& page = AddPage();
    // Taken out as it is read, so a solved day is celebrated once. It is used up even when another
    // month is shown.
    const auto celebrated = std::exchange(DailyChallengeController::IndexDayComplete, {});
    if (celebrated && MonthOf(*celebrated) == month_) {
        page.PopTick(*celebrated);
        // The month's sums already include the new day, so both counts start without it: with 12
        // butterflies, 4 of them just caught, the bar runs from 8 to 12.
        page.ShowSolved(solved - 1, solved, kBeforeCheer);
        const int caught = Days().GetDayData(*celebrated).ti;
        ShowItems(items - static_cast<float>(caught), items, kBeforeCheer);
    } else {
        page.ShowSolved(0, solved);
        ShowItems(0, items, 0);
    }
    SetButton();
    CellClick(DailyChallengeController::IndexDayClick);
}

void DailyChallengeDialog::Close() {
    // A second call while it is closing must not reset the chosen day again.
    if (!IsShowing()) return;
    Dialog::Close();
    // Closing without playing gives up the choice, so the next visit starts from today.
    DailyChallengeController::IndexDayClick = Clock::Now().Date();
    if (HomeController::instance) HomeController::instance->UpdateButtonDaily();
}

// Whoever has chosen today goes on to the new one.
void DailyChallengeDialog::FollowDate() {
    // Brought up to date even when the dialog isn't showing.
    const DateTime before = std::exchange(today_, Clock::Now().Date());
    if (!IsShowing() || today_ == before) return;
    const DateTime chosen = DailyChallengeController::IndexDayClick;
    // A chosen day later than today is possible when the clock has been set back; it gives way to
    // today as well.
    const DateTime next = chosen == before || chosen > today_ ? today_ : chosen;
    // A running count of months, so the turn of a year is no special case: December 2026 is 24324
    // and January 2027 is 24325, one page away. `Turn` chooses the day itself, hence the early
    // return.
    const auto months = [](DateTime date) { return 12 * date.Year() + date.Month(); };
    if (const int away = months(next) - months(month_)) return Turn(away);
    // Same month, but its cells were built for the day before. The page is replaced in place, with
    // the solved count standing still.
    calendar_->Destroy();
    const auto solved =
        static_cast<float>(Days().GetMonthData(month_.Year(), month_.Month()).GetDayCompleted());
    AddPage().ShowSolved(solved, solved);
    SetButton();
    CellClick(next);
}

// The old page leaves while the new one comes: the next touch needn't wait for either.
void DailyChallengeDialog::Turn(int months) {
    // A page still leaving from an earlier turn goes at once. The current one may itself be
    // sliding in, so its tween is stopped and it is put in place before it leaves.
    for (Component* page : calendarHolder->Children())
        if (page != calendar_.Get()) page->Destroy();
    KillTweens(*calendar_, Tweened::X);
    calendar_->position.x = 0;
    month_ = month_.AddMonths(months);
    // Signed: for 1 the old page goes left and the new one comes from the right, for -1 the other
    // way round. More months make a longer way.
    const float width = calendarHolder->Size().x * static_cast<float>(months);
    // The lambda keeps its own reference to the old page, since `AddPage` points `calendar_` at
    // the new one.
    MoveXTo(*calendar_, -width, kPageTurns).Then([page = calendar_] { page->Destroy(); });
    DailyCalendar& page = AddPage();
    MoveXTo(page, width, kPageTurns).From();

    const auto month = Days().GetMonthData(month_.Year(), month_.Month());
    // All colours are seen for a moment.
    page.ShowSolved(DaysInMonth(month.y, month.moy), static_cast<float>(month.GetDayCompleted()),
                    kPageTurns);
    // Starts from what the bar shows now, so a turn in the middle of its growth makes no jump.
    ShowItems(items_, static_cast<float>(month.GetItemCollected()), 0);
    SetButton();
    const DateTime today = Clock::Now().Date();
    // Every turn chooses a day of the new month, so `IndexDayClick` doesn't stay behind in the old
    // one.
    CellClick(MonthOf(today) == month_ ? today : month_);
}

DailyCalendar& DailyChallengeDialog::AddPage() {
    SetTitle(Join(DataMultiLanguage::Get(kMonths[month_.Month() - 1]), ' ', month_.Year()));
    auto& page = calendarHolder->Spawn<DailyCalendar>("daily_calendar");
    page.Init(Days().GetMonthData(month_.Year(), month_.Month()));
    Listen(page.onDayClicked, [this](DateTime day) {
        Sound::PlayButton();
        CellClick(day);
    });
    calendar_ = page;
    return page;
}

void DailyChallengeDialog::SetButton() {
    // These also limit the swipe: `OnDragEnd` turns only where the arrow is active.
    previousButton->SetActive(month_ > Const::DATE_START_DAILY_CHALLENGE);
    nextButton->SetActive(month_ < MonthOf(Clock::Now()));
}

void DailyChallengeDialog::CellClick(DateTime date) {
    // Everything below follows the chosen day. The button's word depends on the board of the
    // present language, so a day begun in French still says play in English.
    DailyChallengeController::IndexDayClick = date;
    calendar_->Select(date);
    for (auto& leaf : dateLeaf)
        leaf->SetDate(date);

    const DailyChallengeDayData day = Days().GetDayData(date);
    const bool needsVideo = NeedsVideo(day);
    playButton->SetActive(!day.c);
    playButton->SetFace(needsVideo ? "ui/button_violet_large" : "ui/button_green_large");
    playButton->SetSign(needsVideo ? "icons/video" : "");
    playButton->SetText(Text::Key(day.GetDataLevel().empty() ? "common_play" : "common_continue"));
    playButton->SetIcon(needsVideo ? "" : "icons/play");
    solvedTray->SetActive(day.c);
}

void DailyChallengeDialog::OnPlayClick() {
    if (today_ != Clock::Now().Date()) return FollowDate();   // The button spoke of the day before.
    const DateTime day = DailyChallengeController::IndexDayClick;
    if (!NeedsVideo(Days().GetDayData(day))) return Play();
    // Kept apart from `IndexDayClick`, which may move to another day while the video runs.
    DailyChallengeController::IndexDayVideo = day;
    RewardedButton::Watch(VideoRewardType::REPLAY_DAILY);
}

// The day is open by now, whichever one has been chosen since.
bool DailyChallengeDialog::VideoRewarded(VideoRewardType) {
    // The puzzle's scene opens `IndexDayClick`, so it has to be the video's day again before
    // `Play`.
    DailyChallengeController::IndexDayClick = DailyChallengeController::IndexDayVideo;
    Play();
    return true;
}

void DailyChallengeDialog::Play() {
    if (!IsShowing()) return;
    HomeController::PlayDailyPuzzle();   // First: home's buttons needn't come back.
    // The base's `Close`, not this class's own: that one would set `IndexDayClick` back to today
    // before the puzzle has read it.
    Dialog::Close();
}

void DailyChallengeDialog::ShowItems(float from, float to, float delay) {
    // Runs for each value of the tween, so number, bar and gifts move together.
    const auto show = [this](float items) {
        items_ = items;
        sliderProgress->SetValue(CalculateSliderValue(items));
        currentItemText->SetText(Join(std::lround(items)));
        ShowGifts();
    };
    // Otherwise an earlier tween would go on writing to `items_` beside the new one.
    KillTweens(*sliderProgress);
    ValueTo(*sliderProgress, from, to, kBarGrows, show).After(delay);
}

// Each gift adds the share of its own stretch that is covered, from 0 to 1. If the targets were
// 10, 25, 45 and 70, 16 butterflies would give 1 + 0.4 + 0 + 0, and 1.4 / 4 is 0.35. The targets
// must rise: two equal ones would divide by zero.
float DailyChallengeDialog::CalculateSliderValue(float butterflies) {
    float value = 0, reached = 0;
    for (const Const::DailyGift& gift : Const::REWARD_DAILY_CHALLENGE) {
        const auto target = static_cast<float>(gift.target);
        value += std::clamp((butterflies - reached) / (target - reached), 0.0f, 1.0f);
        reached = target;
    }
    return value / static_cast<float>(std::size(Const::REWARD_DAILY_CHALLENGE));
}

// A gift is seen to be ready when the bar gets there.
void DailyChallengeDialog::ShowGifts() {
    // Claimed gifts come from the stored month, ready ones from the moving bar.
    const int claimed = Days().GetMonthData(month_.Year(), month_.Month()).sc;
    for (int i = 0; i < static_cast<int>(gifts.size()); ++i) {
        const auto target = static_cast<float>(Const::REWARD_DAILY_CHALLENGE[i].target);
        gifts[i]->SetState(i < claimed        ? MonthGift::State::Taken
                           : items_ >= target ? MonthGift::State::Ready
                                              : MonthGift::State::Ahead);
    }
}

void DailyChallengeDialog::OnGiftClick(int id) {
    // Asks the controller, not the bar, so a gift needn't wait for the bar to finish growing. `id`
    // counts from 0, both in `gifts` and in the table.
    if (Days().CanClaimGiftDaily(month_.Year(), month_.Month(), id)) return ClaimGift();
    const Const::DailyGift& gift = Const::REWARD_DAILY_CHALLENGE[id];
    preview->ShowAbove(*gifts[id], std::array{gift.first, gift.second});
}

// They are claimed in their order, whichever one was touched.
void DailyChallengeDialog::ClaimGift() {
    // Read before the claim, which moves `sc` on. With `sc` at 1, touching `gifts[2]` opens
    // `gifts[1]`.
    const int step = Days().GetMonthData(month_.Year(), month_.Month()).sc;
    const std::vector<int> tickets = Days().ClaimGift(month_.Year(), month_.Month());
    Sound::Play(Sound::Others::OpenGift);
    ShowGifts();
    PunchScale(*gifts[step], 0.2f, 0.4f, 6);
    // Position and tickets are copied into the scene's timer, which mustn't reach back into the
    // dialog.
    const Vec2 from = gifts[step]->WorldPosition();
    MonoUtils::Scene().After(kBeforeFlight, [tickets, from] {   // Also when this has closed.
        for (int ticket : tickets)
            MonoUtils::MoveReward(ticket, {.from = from});
    });
}

void DailyChallengeDialog::OnPress(const Pointer&) {
    preview->Close();
}

void DailyChallengeDialog::OnDragEnd(const Pointer& pointer) {
    const Vec2 way = pointer.position - pointer.start;
    // The way must be more than 50 units and more sideways than upright: (80, 30) turns the page,
    // (80, 90) doesn't. A move to the right goes back a month.
    if (std::abs(way.x) <= std::max(kSwipe, std::abs(way.y))) return;
    const auto& button = way.x > 0 ? previousButton : nextButton;
    if (button->ActiveSelf()) Turn(way.x > 0 ? -1 : 1);
}
