/*
 * Plays through the events that hang on the calendar: those of single weekdays, the butterfly's
 * key with its countdown gift, and the seasonal SpecialEvent. A test builds a PlayStage at a
 * chosen level and moment, fills the event by direct calls or by solving the board, moves the
 * clock and then looks at counts, balance and dialogs. The events are reached through static
 * functions and Prefs, so a stage has to stand before they are called. After a change of the
 * clock, stage.Step gives open dialogs and the board time to notice the new day.
 */
#include <gtest/gtest.h>

#include "engine/core/enum_names.h"
#include "engine/core/layout.h"
#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/texture.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/events/btf_event_controller.h"
#include "game/events/countdown_gift.h"
#include "game/events/prize_panel.h"
#include "game/events/special_event.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/events/weekday/event_tuesday_dialog.h"
#include "game/events/weekday/weekday_event.h"
#include "game/online/leader_board_controller.h"
#include "game/play/cell.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"
#include "game/ui/feature_button.h"
#include "tests/level_flow/play_stage.h"

namespace {

using Events = CollectEventManager;
using enum TypeEvent;

// Tests count from here: AddDays(3) is Thursday the 26th at ten, and AddHours(14) is the midnight
// that ends Monday.
constexpr auto kMonday = [] { return DateTime::Of(2026, 11, 23, 10); };

int SquaresWith(TypeCell badge) {
    return static_cast<int>(std::ranges::count_if(
        BoardBase::current->Cells(), [badge](auto& cell) { return cell->Data().badge == badge; }));
}

void Add(TypeEvent event, int items) {
    for (int i = 0; i < items; ++i)
        Events::AddItem(event);
}

}   // namespace

// An empty optional equals no event, so where runs is empty all three must be off. Level 29
// against 30 is the edge at which Tuesday's event begins.
TEST(WeekdayEvents, RunOnTheirDayFromTheirLevelOnUntilTheLastGift) {
    struct Case {
        int daysFromMonday;
        int level;
        std::optional<TypeEvent> runs;
    };
    for (const Case& c : {Case{1, 29, {}}, Case{1, 30, TUESDAY}, Case{2, 41, WEDNESDAY},
                          Case{3, 41, THURSDAY}, Case{4, 41, {}}}) {
        SCOPED_TRACE(c.daysFromMonday);
        PlayStage stage(c.level, c.level, kMonday().AddDays(c.daysFromMonday));
        for (TypeEvent event : {TUESDAY, WEDNESDAY, THURSDAY})
            EXPECT_EQ(Events::IsOnEventCollect(event), c.runs == event);
    }
    PlayStage stage(41, 41, kMonday().AddDays(3));
    // A step beyond the last gift: the right day and level no longer help.
    Prefs::WeekdayEventStepCollected = 99;
    EXPECT_FALSE(Events::IsOnEventCollect(THURSDAY));
}

TEST(WeekdayEvents, MidnightEndsOneAndBeginsTheNextOnce) {
    PlayStage stage(41, 41, kMonday().AddDays(2).AddHours(13.9));   // Wednesday, shortly before.
    Add(WEDNESDAY, 12);
    // Wednesday's first gift costs five of the twelve items, which leaves seven.
    EXPECT_EQ(Events::ClaimGift(WEDNESDAY)->amount, 3);
    EXPECT_EQ(Events::GetNumItem(), 7);
    EXPECT_FALSE(Events::ClaimGift(WEDNESDAY));   // Asks for ten now.

    Clock::SetNow(kMonday().AddDays(3));
    EXPECT_EQ(Events::GetNumItem(), 0);   // Nobody has begun the day yet.
    EXPECT_FALSE(Events::ClaimGift(WEDNESDAY));
    // Adding begins the new day by itself. Were it begun a second time by BeginDay below, the step
    // would fall back from 1 to 0.
    Add(THURSDAY, 10);
    EXPECT_EQ(Events::ClaimGift(THURSDAY)->amount, 25);
    stage.Step(1.1f);
    Events::BeginDay();   // As home does on a new day.
    EXPECT_EQ(Events::GetStep(), 1);
}

// A label that starts with '+' would announce Wednesday's three items on Thursday. The clock jumps
// just as the win panel opens, and the label is watched in each of the next 180 frames.
TEST(WeekdayEvents, MidnightOnTheWinPanelCountsNothingOfYesterday) {
    PlayStage stage(41, 41, kMonday().AddDays(2));
    Add(WEDNESDAY, 3);
    stage.Solve();
    while (!stage.Controller().IsWinPanelOpen())
        stage.Frames(1);
    Clock::SetNow(kMonday().AddDays(3));
    const FeatureButton& button = *stage.Panel().eventButtons[0];
    for (int frame = 0; frame < 180; ++frame) {
        stage.Frames(1);
        ASSERT_FALSE(button.label->ShownText().starts_with('+'));
    }
}

TEST(WeekdayEvents, FindAllThatTheirRowsName) {
    const TestStage stage;
    const auto layouts = Layouts::With("dialog");
    std::set<int> days;
    for (const WeekdayEventData& event : WeekdayEventData::All()) {
        SCOPED_TRACE(EnumName(event.name));
        // Both lookups must lead back to this very row, so no two rows may share a type or a
        // dialog.
        EXPECT_EQ(&WeekdayEventData::Of(event.type), &event);
        EXPECT_EQ(&WeekdayEventData::Of(event.dialog), &event);
        EXPECT_FALSE(event.steps.empty());
        EXPECT_TRUE(std::ranges::count(layouts, EnumName(event.dialog),
                                       &std::pair<std::string, std::string>::first))
            << "no layout has 'dialog: " << EnumName(event.dialog) << "'";
        EXPECT_TRUE(event.day >= 0 && event.day < 7);
        EXPECT_TRUE(days.insert(event.day).second) << "another event has its day";
        // An event that hides its things in squares needs a badge to mark them, and one with
        // another source must have none.
        EXPECT_EQ(event.source == EventSource::Squares, event.badge != TypeCell::NONE);
        for (std::string_view picture : {event.item, event.christmasItem})
            EXPECT_TRUE(picture.empty() || Texture::Exists(picture)) << picture;

        const auto& [title, nothingYet, more, over] = event.words;
        std::vector<std::string> keys;
        if (event.type != MONDAY)
            for (std::string_view key : {title, nothingYet, more, over})
                keys.emplace_back(key);
        // A row with a Christmas picture needs a second text for two of its words, under the same
        // key with _xmas behind it.
        if (!event.christmasItem.empty())
            for (std::string_view key : {nothingYet, more})
                keys.push_back(Join(key, "_xmas"));
        // Reminder texts are numbered from 0. A row with 3 titles needs the endings 0, 1 and 2;
        // one with 0 or 1 needs just the ending 0, hence the max.
        for (int i = 0; i < std::max(event.reminder.titles, 1); ++i)
            keys.push_back(Join(event.reminder.title, i));
        for (int i = 0; i < std::max(event.reminder.messages, 1); ++i)
            keys.push_back(Join(event.reminder.message, i));
        for (const std::string& key : keys)
            EXPECT_TRUE(Texts::Find(key)) << '"' << key << '"';
    }
}

// The dialog and the texts are borrowed.
TEST(WeekdayEvents, NeedOneRowForANewOne) {
    static constexpr Const::EventStep steps[] = {{3, Const::Coins(7)}, {99, Const::Hints(1)}};
    static const WeekdayEventData event{.type = TypeEvent{9},
                                        .day = Pref<int>{"test_day", 5},
                                        .steps = steps,
                                        .source = EventSource::Answers,
                                        .item = "icons/bee",
                                        .dialog = DialogType::EventThursdayDialog,
                                        .words = {.title = "homePlay_text_dailyBtn"},
                                        .name = EventName::CANDY};
    // The list of rows is shared by the whole program. The static row stands in for it as a list
    // of length one, and the former list is put back at the end.
    const auto before = std::exchange(WeekdayEventData::All(), {&event, 1});

    PlayStage stage(41, 41, kMonday().AddDays(4));
    const int coins = CurrencyController::GetBalance();
    // Each answer brings one item here, so this is also the count after solving. It has to reach
    // the first gift's 3.
    const int answers = static_cast<int>(BoardBase::current->Model().answers.size());
    stage.Solve();
    EXPECT_EQ(Events::GetNumItem(), answers);
    stage.Step(12);
    EXPECT_TRUE(stage.Panel().eventButtons.front()->Active());
    auto* dialog = DialogController::instance->Current<WeekdayEvent>();   // Its first gift is full.
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->panel->ribbon->GetInChildren<Label>().front()->ShownText(),
              Texts::Get("homePlay_text_dailyBtn"));
    dialog->claimPanel->claimButton->click();
    EXPECT_EQ(Events::GetNumItem(), answers - 3);
    stage.Step(3);
    EXPECT_GE(CurrencyController::GetBalance(), coins + 7);
    WeekdayEventData::All() = before;
}

// Westwards over midnight, and home again.
TEST(WeekdayEvents, GoOnAsTheyWereLeft) {
    PlayStage stage(41, 41, kMonday().AddHours(13.5));   // Half past eleven in the evening.
    Add(MONDAY, 40);
    stage.Step(2);
    // Travel(1) carries the clock from 23:30 into Tuesday, Travel(-1) back into Monday. Both
    // counts must be kept side by side: Monday's 40, and Tuesday's 7 less 5 for its first gift,
    // which is 2.
    Clock::Travel(1);
    stage.Step(2);
    Add(TUESDAY, 7);
    EXPECT_TRUE(Events::ClaimGift(TUESDAY));
    for (int i = 0; i < 2; ++i) {
        Clock::Travel(-1);
        stage.Step(2);
        EXPECT_EQ(Events::GetNumItem(), 40);
        Clock::Travel(1);
        stage.Step(2);
        EXPECT_EQ(Events::GetNumItem(), 2);
        EXPECT_EQ(Events::GetStep(), 1);
    }
}

// And however often its day comes back. Also while the bar still fills.
TEST(WeekdayEvents, PayAGiftThatLayOpenAtMidnightOnce) {
    const NoPrompts quiet;
    for (float before : {0.5f, 30.0f}) {   // Seconds.
        SCOPED_TRACE(before);
        PlayStage stage(41, 41, kMonday().AddDays(1));
        Add(TUESDAY, 6);
        // With 0.5 the day ends within the first step of three seconds, with 30 it ends in the
        // long step after it. That is why the check below compares with 3.
        Clock::SetNow(kMonday().AddDays(1).AddHours(14).AddSeconds(-before));
        DialogController::instance->ShowDialog(DialogType::EventTuesdayDialog, DialogShow::STACK);
        stage.Step(3);
        // No other one opens by itself on its day.
        EXPECT_EQ(Prefs::FirstCollectRewardWeekday.Get(), before < 3);
        stage.Step(60);
        EXPECT_FALSE(DialogController::instance->IsDialogShowing());
        EXPECT_EQ(CurrencyController::GetBee(), 5);
        // Back into Tuesday: were the payment not recorded there, the gift would lie open again.
        // Six items less five leave one.
        Clock::Travel(-1);
        stage.Step(2);
        EXPECT_EQ(Events::GetStep(), 1);
        EXPECT_EQ(Events::GetNumItem(), 1);
    }
}

TEST(WeekdayEvents, WordsBringTheirThings) {
    struct Case {
        int day;   // After Monday.
        int newest;
        bool byHints;
        bool brings;
    };
    // The cases are level 41 solved as the newest on Thursday, the same uncovered by hints, level
    // 41 replayed when 60 is the newest, and Wednesday. Only the replay brings nothing.
    for (const Case& c : {Case{3, 41, false, true}, Case{3, 41, true, true},
                          Case{3, 60, false, false}, Case{2, 41, false, true}}) {
        SCOPED_TRACE(testing::Message() << c.day << ' ' << c.newest << ' ' << c.byHints);
        PlayStage stage(41, c.newest, kMonday().AddDays(c.day));
        const auto& answers = BoardBase::current->Model().answers;
        int expected = 0;
        // On Thursday each answer counts, on Wednesday only those that CheckAddLetterWord accepts
        // in small letters. A true adds 1.
        for (const std::string& answer : answers)
            expected += c.day == 3 || Events::CheckAddLetterWord(Letters::Lower(answer));
        if (c.byHints) {
            for (const auto& cell : BoardBase::current->Cells())
                cell->ShowHint();
        } else {
            stage.Solve();
        }
        EXPECT_EQ(Events::GetNumItem(), c.brings ? expected : 0);
        // Without a word that counts, the comparison above could hold and show nothing.
        EXPECT_GT(expected, 0);
    }
}

TEST(WeekdayEvents, YesterdaysStarsLeaveTheBoard) {
    PlayStage stage(40, 40, kMonday().AddDays(1));
    stage.Step(2);
    // There must be stars first, or the zero below would prove nothing.
    ASSERT_GT(SquaresWith(TypeCell::TUESDAY), 0);
    Clock::SetNow(kMonday().AddDays(2));
    stage.Step(1.1f);
    EXPECT_EQ(SquaresWith(TypeCell::TUESDAY), 0);
}

TEST(WeekdayEvents, HastyFingersGetEachGiftOnce) {
    PlayStage stage(41, 41, kMonday().AddDays(3));
    Add(THURSDAY, 35);
    const int coins = CurrencyController::GetBalance(), bees = CurrencyController::GetBee();
    DialogController::instance->ShowDialog(DialogType::EventThursdayDialog, DialogShow::STACK);
    stage.Step(3);
    auto& dialog = *DialogController::instance->Current<WeekdayEvent>();
    ASSERT_TRUE(dialog.claimPanel->Active());
    // The clicks come with no frame between them and the dialog closes right after, so nothing may
    // depend on an animation having ended. The two gifts cost 30 of the 35 items together, and the
    // third click must take nothing.
    for (int i = 0; i < 3; ++i)
        dialog.claimPanel->claimButton->click();
    dialog.Close();
    stage.Step(4);
    EXPECT_EQ(Events::GetStep(), 2);   // The first tap took one, the second the next.
    EXPECT_EQ(Events::GetNumItem(), 5);
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 25);
    EXPECT_EQ(CurrencyController::GetBee(), bees + 5);
}

TEST(WeekdayEvents, OpenTheirGiftAlsoOverTheirGuide) {
    PlayStage stage(41, 41, kMonday().AddDays(1));
    Add(TUESDAY, 25);
    DialogController::instance->ShowDialog(DialogType::EventTuesdayDialog, DialogShow::STACK);
    // The guide opens while the dialog has been there for only half a second. In the end the claim
    // button has to take touches all the same.
    stage.Step(0.5f);
    auto& dialog = *DialogController::instance->Current<EventTuesdayDialog>();
    dialog.OpenGuide();
    stage.Step(3);
    EXPECT_TRUE(Input::IsOpenToTouch(*dialog.claimPanel->claimButton));
}

TEST(WeekdayEvents, ThankBesideTheirPicture) {
    for (const auto& [day, type] : {std::pair{1, DialogType::EventTuesdayDialog},
                                    {2, DialogType::EventWednesdayDialog},
                                    {3, DialogType::EventThursdayDialog}}) {
        SCOPED_TRACE(day);
        PlayStage stage(41, 41, kMonday().AddDays(day));
        // Beyond the last gift, so that the dialog has only its thanks to show.
        Prefs::WeekdayEventStepCollected = 99;
        DialogController::instance->ShowDialog(type, DialogShow::STACK);
        stage.Step(1);
        auto& dialog = *DialogController::instance->current;
        const Rect thanks = dialog.message->WorldArea();
        for (const char* other : {"window", "timeLabel"})
            EXPECT_TRUE(thanks.Cut(dialog.Find(other)->WorldArea()).Empty()) << other;
    }
}

TEST(ButterflyKey, BringsItsGiftWhenItIsFoundInTime) {
    for (bool inTime : {true, false}) {
        SCOPED_TRACE(inTime);
        PlayStage stage(42, 42, kMonday().AddDays(4));
        stage.Step(2);
        // Makes the key's quest one of today's, so that its progress can be checked below.
        CUtils::SetDailyQuestItems({static_cast<int>(QuestEventDaily::CollectKey)});
        ASSERT_EQ(SquaresWith(TypeCell::BTF), 1);
        BoardBase& board = *BoardBase::current;
        const auto cells = board.Cells();
        const Cell& square = **std::ranges::find_if(
            cells, [](auto& cell) { return cell->Data().badge == TypeCell::BTF; });
        constexpr int others = 2;   // The key may lie where two answers cross.
        // In time, one answer through the key's square is enough and the loop stops there. Too
        // late, two answers that avoid the square use up what remains, and the key vanishes
        // without a gift.
        Prefs::NumKeyRemain = others;
        int found = 0;
        const auto& answers = board.Model().answers;
        for (int i = 0; i < static_cast<int>(answers.size()) && found < others; ++i) {
            if (square.Data().IsPartOf(i) != inTime) continue;
            board.CheckAnswer(answers[i]);
            ++found;
            if (inTime) break;
        }
        EXPECT_EQ(SquaresWith(TypeCell::BTF), 0);
        EXPECT_EQ(CountdownGift::IsOnEvent(), inTime);
        EXPECT_EQ(CUtils::GetRewardEventType().size(), inTime);   // In the step that uncovers it.
        EXPECT_EQ(CUtils::GetProgressItemQuest(QuestEventDaily::CollectKey), inTime);
    }
}

TEST(CountdownGift, OpensAfterItsMinutesAndIsLostToWhoStaysAway) {
    using enum CountdownGift::StateCountDown;
    struct Case {
        bool isReady;
        int away;
        CountdownGift::StateCountDown then;
    };
    // Being away for 300 seconds is still allowed, 301 loses the gift, whether it was ready or
    // not. In the first case 5 + 300 = 305 of the 420 seconds have passed, so it is still
    // counting.
    for (const Case& c : {Case{false, 300, ON}, Case{false, 301, OFF}, Case{true, 300, DONE},
                          Case{true, 301, OFF}}) {
        SCOPED_TRACE(testing::Message() << c.isReady << ' ' << c.away);
        PlayStage stage(41);
        CountdownGift::AddEvent(TYPE_BUTTERFLY::YELLOW_BTF);
        CountdownGift::AddEvent(TYPE_BUTTERFLY::VIOLET_BTF);   // No room for a second one.
        EXPECT_EQ(CountdownGift::GetTimeCountDownRemain(), 420);
        EXPECT_FALSE(CountdownGift::TakeGift());
        stage.Step(c.isReady ? 421 : 5);
        stage.TheWorld().Pause();
        Clock::SetNow(Clock::Now().AddSeconds(c.away));
        stage.TheWorld().Resume();
        EXPECT_EQ(CountdownGift::State(), c.then);
        EXPECT_EQ(CountdownGift::TakeGift().has_value(), c.then == DONE);
        // A gift can be taken once: this call must get nothing even when the one before got it.
        EXPECT_FALSE(CountdownGift::TakeGift());
    }
}

TEST(CountdownGift, IsPaidAlsoToWhoClosesItsDialogAtOnce) {
    for (int frames : {2, 10, 60}) {
        SCOPED_TRACE(frames);
        PlayStage stage(41);
        CountdownGift::AddEvent(TYPE_BUTTERFLY::VIOLET_BTF);
        Prefs::ContentsOpenGift = 0;   // 75 coins.
        stage.Step(601);
        const int coins = CurrencyController::GetBalance();
        DialogController::instance->ShowDialog(DialogType::CollectEvent, DialogShow::STACK);
        // The dialog is closed at different points of its opening, and the coins have to arrive
        // from each of them.
        stage.Frames(frames);
        DialogController::instance->CloseCurrentDialog();
        stage.Step(3);
        EXPECT_EQ(CurrencyController::GetBalance(), coins + 75);
    }
}

TEST(SpecialEvent, PaysTenLevelsOnceADayAndBeginsAnewWithTheSeason) {
    PlayStage stage(41, 41, DateTime::Of(2026, 12, 26, 10));
    const auto solve = [](int levels) {
        for (int i = 0; i < levels; ++i)
            SpecialEvent::AddLevel();
    };
    solve(9);
    EXPECT_FALSE(SpecialEvent::Claim());
    solve(1);
    EXPECT_TRUE(SpecialEvent::Claim());
    EXPECT_FALSE(SpecialEvent::Claim());
    // With the gift taken the event is over for the day, and ten more levels bring no second one.
    EXPECT_FALSE(SpecialEvent::IsOnSpecialEvent());
    solve(10);
    EXPECT_FALSE(SpecialEvent::Claim());

    Clock::SetNow(DateTime::Of(2026, 12, 25, 10));   // Each day goes on as it was left.
    // Needs no BeginDay before it: AddLevel counts for the day that the clock shows.
    solve(6);
    Clock::SetNow(DateTime::Of(2026, 12, 26, 10));
    SpecialEvent::BeginDay();
    EXPECT_FALSE(SpecialEvent::Claim());
    Clock::SetNow(DateTime::Of(2026, 12, 25, 10));
    SpecialEvent::BeginDay();
    EXPECT_EQ(SpecialEvent::GetNumLevel(), 6);

    // On the 28th no season runs. The 30th belongs to the next one and starts from 0, with a gift
    // of its own, although BeginDay isn't called.
    Clock::SetNow(DateTime::Of(2026, 12, 28, 10));
    EXPECT_FALSE(SpecialEvent::IsOnSpecialEvent());
    Clock::SetNow(DateTime::Of(2026, 12, 30, 10));
    EXPECT_TRUE(SpecialEvent::IsOnSpecialEvent());
    EXPECT_EQ(SpecialEvent::GetNumLevel(), 0);
    solve(10);
    EXPECT_TRUE(SpecialEvent::Claim());
}

// On the season's last evening, too. Closed in time, left open, or while its bar still fills.
TEST(SpecialEvent, PaysAGiftThatLiesOpenAsItsDayEnds) {
    const NoPrompts quiet;
    // After the 22nd the season goes on, while the 26th is its last day.
    for (int day : {22, 26}) {
        for (float before : {0.5f, 2.0f, 5.0f}) {   // Midnight, in seconds.
            for (bool isPortrait : {false, true}) {
                SCOPED_TRACE(testing::Message() << day << ' ' << before << ' ' << isPortrait);
                PlayStage stage(41, 41, DateTime::Of(2026, 12, day, 23, 50));
                SpecialEvent::BeginDay();
                // Picks the reward: 0 gives 25 coins, 10 the portrait and no coins.
                Prefs::IndexRewardSpecialEvent = isPortrait ? 10 : 0;
                for (int level = 0; level < SpecialEvent::kLevels; ++level)
                    SpecialEvent::AddLevel();
                const int coins = CurrencyController::GetBalance();
                // Midnight after the given day, less the seconds of before. The step of ten
                // seconds below passes it in all three cases.
                Clock::SetNow(DateTime::Of(2026, 12, day + 1).AddSeconds(-before));
                DialogController::instance->ShowDialog(DialogType::SpecialEventDialog,
                                                       DialogShow::STACK);
                stage.Step(10);
                EXPECT_FALSE(DialogController::instance->IsDialogShowing());
                EXPECT_EQ(CurrencyController::GetBalance(), coins + (isPortrait ? 0 : 25));
                EXPECT_EQ(
                    LeaderBoardController::IsAvatarCollected(Const::ID_AVATAR_CHRISTMAS_EVENT),
                    isPortrait);
            }
        }
    }
}

// Or it would go on showing yesterday. The season's last thanks may be read as long as one likes.
TEST(SpecialEvent, ClosesItsDialogWhenOtherLevelsCount) {
    const NoPrompts quiet;
    struct Case {
        int day;
        int levels;
        bool closes;
    };
    // From 23:59:45 the steps of 4, 4 and 8 seconds lead to 00:00:01, so the dialog must still be
    // there at 23:59:53 and the last check falls just after midnight. It stays open only where the
    // season's last day had its ten levels.
    for (const Case& c : {Case{22, 7, true}, {22, 10, true}, {26, 7, true}, {26, 10, false}}) {
        SCOPED_TRACE(testing::Message() << c.day << ' ' << c.levels);
        PlayStage stage(41, 41, DateTime::Of(2026, 12, c.day, 23, 59, 45));
        for (int level = 0; level < c.levels; ++level)
            SpecialEvent::AddLevel();
        DialogController::instance->ShowDialog(DialogType::SpecialEventDialog, DialogShow::STACK);
        stage.Step(4);
        DialogController::instance->Current<EventDialog>()->claimPanel->claimButton->click();
        stage.Step(4);
        EXPECT_TRUE(DialogController::instance->IsDialogShowing());
        stage.Step(8);
        EXPECT_EQ(DialogController::instance->IsDialogShowing(), !c.closes);
    }
}
