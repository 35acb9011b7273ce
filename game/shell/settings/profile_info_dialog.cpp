/*
 * Fills the player's page from the preferences, the game's controllers and the online record.
 * `OnCreate` arranges the profile first, because `ShowMenu` takes the panel's height from it, and
 * opens that tab. `OnStart` writes all the numbers once and then listens: a change of the online
 * record runs `InitPlayer` again, and news of a harvest runs `ShowNoti`. The other numbers stay as
 * they were when the page opened.
 */
#include "game/shell/settings/profile_info_dialog.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/box.h"
#include "engine/ui/plate.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/garden/gardens_menu.h"
#include "game/locale/data_multi_language.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_online.h"
#include "game/ui/show_name.h"

SCENE_CLASS(ProfileInfoDialog, Dialog, menus, noti, collectionMenu, scroll, profileMenu,
            txtNameUser, txtUserId, labelNew, greenTick, redX, currentLevelText,
            currentCalmnessText, currentStarText, textDayPlayDaily, textDailyStreak, textNumGift,
            magicKeys, key1Text, key2Text, key3Text, top1Text, top2Text, top3Text, highestRankText,
            timeUnlockText, ShowDialogEditProfile, ShowDialogSaveProgress)

namespace {

constexpr float kAroundMenu = 120;   // The tabs above it, and the panel's edge.
constexpr float kMostHeight = 923;
constexpr float kMiddle = -4;   // Of the panel, when it is as high.
constexpr float kBelowName = -24;

// None is a dash: 0 gives "-", 3 gives "3".
void ShowTimes(Plate& place, int times) {
    place.SetText(times == 0 ? "-" : Join(times));
}

}   // namespace

void ProfileInfoDialog::OnCreate() {
    Dialog::OnCreate();
    // Without a key of any kind the whole group is hidden. This comes before the arranging, so
    // that the height is measured with the group in its final state.
    magicKeys->SetActive(Prefs::TotalKeyBronze + Prefs::TotalKeySliver + Prefs::TotalKeyGold > 0);
    // `ShowMenu` reads this height at once and can't wait for the next regular arranging.
    profileMenu->ArrangeNow();
    ShowMenu(false);
}

void ProfileInfoDialog::OnStart() {
    Dialog::OnStart();
    // The page can't be scrolled until the dialog has finished showing.
    scroll->vertical = false;
    onDialogCompleteShowing = [this] { scroll->vertical = true; };
    labelNew->SetActive(Prefs::NewProfile);
    // Tab 1 is the collection, any other choice the profile.
    Listen(menus->Get<ToggleGroup>()->changed, [this](int chosen) { ShowMenu(chosen == 1); });
    Listen(ButterflyHarvestController::OnButterflyHarvestable, [this](int, bool) { ShowNoti(); });
    Listen(ButterflyHarvestController::OnButterflyHarvestClick, [this](int) { ShowNoti(); });
    InitData();
    Listen(RealtimeDBController::Player().onChangeUserProfile,
           [this](const UserModel&) { InitPlayer(); });
}

// Both begin at the same height.
void ProfileInfoDialog::ShowMenu(bool collection) {
    scroll->SetActive(!collection);
    collectionMenu->SetActive(collection);
    // A profile 600 high makes a panel of 720, at -4 + (923 - 720) / 2 = 97.5, so its upper edge
    // is at 97.5 + 360 = 457.5. The collection's panel of 923 lies at -4 and ends at 457.5 too. A
    // profile higher than 803 gets no larger panel and has to be scrolled.
    const float height = collection ? kMostHeight : profileMenu->Size().y + kAroundMenu;
    panel->size.y = std::min(kMostHeight, height);
    panel->position.y = kMiddle + (kMostHeight - panel->size.y) / 2;
    ShowNoti();
}

// The mark points to the gardens from the other tab, so it goes once their tab is open, even if
// something can still be harvested. Hence `ShowMenu` calls this after it has switched the tabs.
void ProfileInfoDialog::ShowNoti() {
    noti->SetActive(!collectionMenu->ActiveSelf() &&
                    !ButterflyHarvestController::gardenCanHarvest.empty());
}

void ProfileInfoDialog::InitData() {
    InitPlayer();
    // Levels are counted from 0, and shown from 1.
    currentLevelText->SetText(Join(ConfigController::GetLevelMaxReached() + 1));
    currentCalmnessText->SetText(Join(CUtils::GetScoreUser()));
    currentStarText->SetText(Join(CurrencyController::GetMaxBalance()));
    const DailyChallengeData& daily = DailyChallengeController::instance->Data();
    textDayPlayDaily->SetText(Join(daily.GetTotalLevelCompleted()));
    textDailyStreak->SetText(Join(Prefs::MaxDailyStreak.Get()));
    textNumGift->SetText(Join(daily.GetTotalItemCollected()));
    key1Text->SetText(Join(Prefs::TotalKeyBronze.Get()));
    key2Text->SetText(Join(Prefs::TotalKeySliver.Get()));
    key3Text->SetText(Join(Prefs::TotalKeyGold.Get()));
    InitTournament();
}

// Without a record online the player has a number, but no name.
void ProfileInfoDialog::InitPlayer() {
    const UserModel& player = RealtimeDBController::Player().user;
    const std::string id = player.id.empty() ? GameAnalyticsController::GetAfUserId() : player.id;
    txtNameUser->SetText(ShownName(player.name));
    // With no name above it, the id moves up from -24 to 0.
    txtUserId->position.y = player.name.empty() ? 0 : kBelowName;
    txtUserId->SetText(DataMultiLanguage::Get("profilesetting_user_id", id));
    // A known login address counts as saved progress. Exactly one of the two signs is shown.
    const bool isSaved = !Prefs::EmailUserLogin.Get().empty();
    greenTick->SetActive(isSaved);
    redX->SetActive(!isSaved);
}

void ProfileInfoDialog::InitTournament() {
    ShowTimes(*top1Text, Prefs::TotalTournamentTop1);
    ShowTimes(*top2Text, Prefs::TotalTournamentTop2);
    ShowTimes(*top3Text, Prefs::TotalTournamentTop3);
    const int rank = Prefs::HighestRankTournament;
    // The rank counts from 0, so 2 is shown as "#3". A local value of -1 or a negative rank means
    // that there is none, and gives dashes.
    const bool isRanked = Prefs::HighestRankTournamentLocal != -1 && rank >= 0;
    highestRankText->SetText(isRanked ? Join("#", rank + 1) : "---");

    // Text that can't be read as such a date hides the line; nothing of it is then written.
    // Otherwise the day keeps its leading zero and the month is put in capitals.
    const auto unlocked = DateTime::Parse(Prefs::TimeUnlockRankLocal.Get(), "yyyy-MM-dd");
    timeUnlockText->SetActive(unlocked.has_value());
    if (!unlocked) return;
    const std::string month = DailyChallengeController::GetMonthName(unlocked->Month());
    timeUnlockText->SetText(DataMultiLanguage::Get(
        "profilesetting_unlocked_text",
        Join(unlocked->Text("dd"), ' ', Letters::Upper(month), ' ', unlocked->Year())));
}

void ProfileInfoDialog::ShowDialogEditProfile() {
    // Opening the editor ends the profile's being new. The flag falls before home is told, so that
    // home finds the new value, and home may not be there at all.
    Prefs::NewProfile = false;
    if (HomeController::instance) HomeController::instance->SetNewProfile();
    DialogController::instance->ShowDialog(DialogType::ProfileSettingDialog, DialogShow::STACK);
}

void ProfileInfoDialog::ShowDialogSaveProgress() {
    DialogController::instance->ShowDialog(DialogType::saveProgressDialog,
                                           DialogShow::OVER_CURRENT);
}
