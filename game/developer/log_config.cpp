/*
 * Shows a panel of test controls behind a code. Show spawns it only where Developer is open, and
 * the right code sets passCodeDone in ConfigController, so that a later panel goes straight to the
 * controls. UpdateAllUI makes a row for each entry of kControls, filled by its getter.
 * LogConfigRow reads the field, calls the setter and tells by a toast whether it returned true.
 * Setters that change what scenes are built from go home at the end.
 */
#include "game/developer/log_config.h"

#include <charconv>

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/program.h"
#include "engine/store/json.h"
#include "engine/ui/text_field.h"
#include "game/analytics/analytics_remote.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/user_detect_controller.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/developer/developer.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/monetization/shop/store_flow.h"
#include "game/online/profile/user_profile.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/ui/toast.h"

SCENE_CLASS(LogConfig, Component, passCodePanel, codeIpf, contentPanel, controls, logText,
            OkPassClick, Leave)
SCENE_CLASS(LogConfigRow, Component, label, field, SetClick)

namespace {

using Garden = ButterfliesGardenController;

// Setting a level from these on marks the guide as seen.
constexpr int kGuidesSeenFrom = 27, kBeesSeenFrom = 21;   // Levels.
constexpr float kFast = 3;
constexpr int kFull = 720;      // Cocoons of a garden.
constexpr int kGardenDay = 5;   // Among the events.

ConfigController& Config() {
    return ConfigController::instance;
}

// A dialog that is open is closed before the scene under it changes.
void GoHome() {
    if (DialogController::instance->IsDialogShowing())
        DialogController::instance->CloseCurrentDialog();
    Scenes::Load(Const::INDEX_SCENE_HOME);
}

bool SetGold(int coins) {
    if (coins < 0) return false;
    CurrencyController::SetBalance(coins);
    // The highest balance is set along with it, downwards too.
    CurrencyController::SetMaxBalance(coins);
    CurrencyController::onBalanceReduce();
    return true;
}

bool SetLevel(int level) {
    if (level < 1) return false;
    // Levels count from 1 on the panel and from 0 in the store, so 27 is kept as 26.
    ConfigController::SetLevelMaxReached(level - 1);
    Prefs::SetCurrentPosition(Position::At(level - 1));
    // Whoever jumps past these levels hasn't met their guides, which would otherwise still count
    // as unseen. Going back to a lower level doesn't clear the marks.
    if (level >= kGuidesSeenFrom) CUtils::SetIsShowFirstGuildeQuest(true);
    if (level >= kBeesSeenFrom) CUtils::SetShowIntroBee();
    GoHome();
    return true;
}

// Today's event and the chosen one swap their days. It is chosen by the number of its `EventName`.
bool SetWeekdayEvent(int day) {
    const int today = Clock::Now().DayOfWeek();
    // For 0 this is all that happens before going home. The garden goes on to start its week
    // today.
    if (day == 0 || day == kGardenDay) CollectEventManager::ResetDataEventCollect();
    if (day == kGardenDay) {   // The garden's week, and the tournament's.
        Prefs::DayOfWeekStartButterflyGaden = today;
        Prefs::IndexDayOfWeekShowButterflyTournament = today;
        Garden::BeginWeek();
        TournamentController::Init();
    } else if (day != 0) {
        const auto events = WeekdayEventData::All();
        const auto chosen = std::ranges::find(events, EventName(day), &WeekdayEventData::name);
        // Refused before anything is reset, so an unknown number or today's own event costs no
        // collected items.
        if (chosen == events.end() || chosen->IsToday()) return false;   // It runs already.
        const int before = chosen->day;
        CollectEventManager::ResetDataEventCollect();
        // If today is 3 and the chosen event has day 5, today's event moves to 5 and the chosen
        // one to 3. The chosen one must be set after the loop, or it would count as today's as
        // well and be sent back to 5.
        for (const WeekdayEventData& other : events)
            if (other.IsToday()) other.day = before;
        chosen->day = today;
    }
    GoHome();
    return true;
}

// The number is ignored, as the row has no field. Without a running event there is no type of item
// to add.
bool AddItems(int) {
    const WeekdayEventData* event = CollectEventManager::Running();
    if (!event) return false;
    for (int i = 0; i < 5; ++i)
        CollectEventManager::AddItem(event->type);
    return true;
}

bool SetNextDaily(int index) {
    if (index < 0) return false;
    Prefs::currentLevelDaily = index;
    GoHome();
    return true;
}

// Which levels the player gets: the next one that begins is of that group.
bool SetLevelGroup(int number) {
    if (number < 0 || number > 2) return false;
    // The panel's 0, 1 and 2 become -1, 0 and 1, for none, A and B. The getter in kControls adds
    // the 1 again.
    const auto group = static_cast<ABTestGroup>(number - 1);
    CUtils::SetGroupABTest(static_cast<int>(group));
    RealtimeDBController::SetABTestGroup(group);
    // Written at once, so the choice holds even if the game is ended right after.
    CPlayerPrefs::Save();
    return true;
}

bool ForgetToday(int) {
    // A record made from the date alone takes the place of today's, so caught butterflies and
    // shown letters are gone with it.
    DailyChallengeController::instance->SetDayData(DailyChallengeDayData(Clock::Now().Date()));
    CUtils::SetIsPlayedDailyChalleger(false);
    GoHome();
    return true;
}

bool SetGarden(int garden) {
    if (garden < 1 || garden > DataEventButterGarden::kGardens) return false;
    // Gardens count from 1 on the panel and from 0 inside.
    Garden::OpenGarden(garden - 1);
    Prefs::IsShowIntroButterflyGarden = false;
    GoHome();
    return true;
}

bool FillGarden(int) {
    // A full garden is refused, and the toast says so.
    if (Garden::IsCollectFullButter()) return false;
    Garden::OpenGarden(Garden::GetCurrentGarden());   // In the first week it may still be shut.
    Garden::UpdateCocoonCollect(kFull);
    return true;
}

bool FillAllGardens(int) {
    // FillGarden works on the current garden, so the loop opens one after another, and the
    // player's own is opened again at the end. A garden that is full already returns false, which
    // is ignored here.
    const int current = Garden::GetCurrentGarden();
    for (int garden = 0; garden < DataEventButterGarden::kGardens; ++garden) {
        Garden::OpenGarden(garden);
        FillGarden(0);
    }
    Garden::OpenGarden(current);
    GoHome();
    return true;
}

bool SetTournamentGroup(int group) {
    if (group < -1) return false;
    Prefs::GroupTournament = group;
    return true;
}

bool SetMember(int isOn) {
    // Membership is a date on which it ends: 30 days ahead switches it on, yesterday switches it
    // off. Any number but 0 counts as on.
    StoreFlow::SetMembership(Clock::UtcNow().AddDays(isOn ? 30 : -1));
    return true;
}

bool SetFrameRate(int isOn) {
    Config().isShowFPS = isOn != 0;
    // The name lets the next call find it, so there is one counter at most. Switching off clears
    // the flag and leaves the component there.
    if (isOn && !Scenes::Persistent().Find("fps")) Scenes::Persistent().Spawn("fps").name = "fps";
    return true;
}

// One row of the panel. Both are plain function pointers, so the lambdas in the table can't
// capture anything. A setter returns false to refuse a value.
struct Control {
    std::string_view group;   // "" goes on with the last one.
    std::string_view name;
    int (*value)();   // Null: only a button.
    bool (*set)(int);
};
// The order here is the order on the panel, so a row with an empty group must stay below the one
// that names it.
constexpr Control kControls[] = {
    {"Player", "Coins", CurrencyController::GetBalance, SetGold},
    {"", "Newest level", [] { return ConfigController::GetLevelMaxReached() + 1; }, SetLevel},
    {"", "Levels: group A 1, B 2, none 0",
     [] { return std::clamp(CUtils::GetGroupABTest(), -1, 1) + 1; }, SetLevelGroup},
    {"", "Tournament group", [] { return Prefs::GroupTournament.Get(); }, SetTournamentGroup},
    {"", "Begin as a new player", nullptr,
     [](int) {
         Scenes::Load("clear_all_data_controller");
         return true;
     }},
    {"Day", "Event: 1 to 4, garden 5, none 0",
     [] {
         // No event today reads as 0, the same number that the row takes for none.
         const auto event = CollectEventManager::GetTodayWeekdayEvent();
         return event ? static_cast<int>(WeekdayEventData::Of(*event).name) : 0;
     },
     SetWeekdayEvent},
    {"", "Five more of its items", nullptr, AddItems},
    {"", "Next daily puzzle", [] { return Prefs::currentLevelDaily.Get(); }, SetNextDaily},
    {"", "Today's puzzle once more", nullptr, ForgetToday},
    {"Garden", "Which one", [] { return Prefs::CurrentGarden + 1; }, SetGarden},
    {"", "This one full", nullptr, FillGarden},
    {"", "All seven full", nullptr, FillAllGardens},
    {"Offers", "No ads: 0 or 1", [] { return int{CUtils::IsAdsRemoved()}; },
     [](int isOn) {
         CUtils::SetRemoveAds(isOn != 0);
         return true;
     }},
    {"", "Member: 0 or 1", [] { return int{StoreFlow::IsVipActive()}; }, SetMember},
    {"This run", "Threefold time: 0 or 1", [] { return int{Program::speed == kFast}; },
     [](int isOn) {
         // Set from kFast itself, so the getter may compare for equality.
         Program::speed = isOn ? kFast : 1;
         return true;
     }},
    {"", "Frame rate: 0 or 1", [] { return int{Config().isShowFPS}; }, SetFrameRate},
    {"", "Test mode: 0 or 1", [] { return int{Config().finalTestMode}; },
     [](int isOn) {
         // The two flags are switched together, as Developer::Begin does; the getter reads only
         // the first.
         Config().finalTestMode = Config().devTestMode = isOn != 0;
         return true;
     }},
    {"", "Auto-player: 0 or 1", [] { return int{Config().autoPlay}; },
     [](int isOn) {
         // Takes effect when the next scene with a board is loaded, as the auto-player's hook
         // looks at it then. One that is playing isn't stopped by this.
         Config().autoPlay = isOn != 0;
         return true;
     }},
};

std::string About() {
    using Detect = UserDetectController;
    constexpr const char* kPaying[] = {"none", "buy_cancel", "buy_consume", "buy_non_consume",
                                       "buy_both"};
    constexpr const char* kAds[] = {"zero", "engaged", "ads_whale"};
    // The number picks a name from a table of five, so it is held within 0 to 4: a 7 would read as
    // buy_both.
    const int paying = std::clamp(Detect::payingPredict.Get(), 0, 4);
    return Join("Segment Name: ", Detect::SegmentNameUser.Get(),
                "\nExpected Ads Impresstion: ", Detect::GetExpectedAdsImpresstion(),
                "\nUser IAP: ", kPaying[paying],
                "\nUser ADS: ", kAds[static_cast<int>(Detect::GetUserType())],
                "\nGroup A/B Test: ", CUtils::GetGroupABTest() == 1 ? "B" : "A", '\n',
                Json(UserProfile::Of(GameAnalyticsController::GetAfUserId())).Text(1), "\n\n",
                Analytics::LogRemoteConfig());
}

}   // namespace

void LogConfig::Show(Component& screen) {
    if (Developer::IsOpen()) screen.Spawn("log_config");
}

void LogConfig::OnStart() {
    // Submitting the field does the same as the button.
    Listen(codeIpf->submitted, [this](const std::string&) { OkPassClick(); });
    UpdateAllUI();
}

void LogConfig::OkPassClick() {
    if (!Developer::Accepts(codeIpf->GetText())) return Toast::ShowMessage("Code invalid");
    Config().passCodeDone = true;
    UpdateAllUI();
}

void LogConfig::Leave() {
    Destroy();
}

void LogConfig::UpdateAllUI() {
    passCodePanel->SetActive(!Config().passCodeDone);
    contentPanel->SetActive(Config().passCodeDone);
    // Until the code is given the rows aren't even built.
    if (!Config().passCodeDone) return;
    // The rows are made anew on each call, and the old ones would otherwise stay above them.
    controls->DestroyChildren();
    for (const Control& control : kControls) {
        if (!control.group.empty())
            static_cast<Label&>(controls->Spawn("log_config_group"))
                .SetText(std::string(control.group));
        auto& row = controls->Spawn<LogConfigRow>("log_config_row");
        row.label->SetText(std::string(control.name));
        row.field->SetActive(control.value != nullptr);
        // Read once, when the row is made. Setting one control doesn't refresh the others, such as
        // the coins or the garden shown.
        if (control.value) row.field->SetText(Join(control.value()));
        row.set = control.set;
    }
    logText->SetText(About());
}

void LogConfigRow::OnStart() {
    Listen(field->submitted, [this](const std::string&) { SetClick(); });
}

void LogConfigRow::SetClick() {
    int value = 0;
    // Kept in a string of its own, since from_chars works on pointers into it.
    const std::string text(Letters::Trimmed(field->GetText()));
    const char* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, value);
    // The whole text has to be a number: " 12 " passes, while "12a", an empty field and one too
    // large for an int fail. A hidden field marks a row that is only a button, whose setter gets
    // 0.
    const bool isNumber = !field->ActiveSelf() || (read.ec == std::errc() && read.ptr == end);
    // The setter runs only for a valid number. Bad text and a refusal get the same message.
    Toast::ShowMessage(isNumber && set(value) ? "Done" : "Data invalid, or not now");
}
