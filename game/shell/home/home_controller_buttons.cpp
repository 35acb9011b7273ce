// Coming, going, and what the buttons do.
#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/store/preference_store.h"
#include "engine/ui/box.h"
#include "game/analytics/analytics_online.h"
#include "game/analytics/analytics_shop.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/cutils.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/feature_button.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/sound.h"
#include "game/ui/toast.h"

namespace {

// How far the blocks slide.
constexpr float kHeader = 300;
constexpr float kBottom = 400;
constexpr float kSides = 200;
constexpr float kOvershoot = 0.7f;   // Little: the way is long.
constexpr float kNextClick = 1.5f;   // Seconds.

// With a banner all below the title stands higher and closer together.
constexpr float kPlayRises = 45;
constexpr float kModesRise = 67;
constexpr float kSidesRise = 31;
constexpr float kSidesCloser = 5;   // Each to the next one.

void Open(DialogType type) {
    DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
}

// Without a connection the player gets the dialog that says so instead of the one asked for.
void OpenOnline(DialogType type) {
    Open(RealtimeDBController::IsOnline() ? type : DialogType::NoInternetConnectionDialog);
}

void Press() {
    Sound::PlayButton();
    iOSHapticFeedback::Instance().UseHaptic();
}

}   // namespace

void HomeController::ShowUI() {
    // From turns a tween round: it starts at the given value and ends at the present one, so this
    // fades in.
    FadeTo(*mainCanvasGroup, 0, duration).From();
    if (CPlayerPrefs::GetBool("from_loading")) {
        // The loading picture has the title already: its butterfly flies on.
        auto& life = *titleGame->Get<Animator>();
        // Starts the animation at the point that the clock has reached within its length. With a
        // length of 4 seconds and the clock at 10, 10 / 4 is 2.5, and fmod leaves 0.5: half way
        // through.
        life.Play(life.State(), std::fmod(Clock::Time() / life.Length(life.State()), 1.0));
    } else {
        FadeTo(*titleGame, 0, duration).From();
    }
    const auto slide = [this](Component& block, Vec2 from) {
        // The block starts off to the side and ends where it stands now, so it must already be in
        // its final place when this is called.
        MoveTo(block, block.position + from, duration).With(Ease::OutBack, kOvershoot).From();
    };
    slide(*bottomBlock, {0, -kBottom});
    slide(*leftBlock, {-kSides, 0});
    slide(*rightBlock, {kSides, 0});
}

void HomeController::FollowBanner() {
    // Read once, before anything changes. makeRoom reckons from this value at every step; reading
    // the spacing afresh there would take the reduction off again and again. The left block's
    // value serves both sides.
    const float apart = leftBlock->GetInChildren<Box>().front()->spacing.y;
    // `part` runs from 0, no banner, to 1, full room. At 0.5 the bottom block stands 22.5 higher,
    // the sides 15.5, and their buttons are 2.5 closer together. It moves `shift`, not `position`,
    // so it doesn't disturb the slides of coming and going.
    const auto makeRoom = [this, apart](float part) {
        bannerRoom_ = part;
        bottomBlock->shift.y = kPlayRises * part;
        // The row already rises with the bottom block and gets only the rest: 67 - 45 = 22.
        modes->shift.y = (kModesRise - kPlayRises) * part;
        for (auto& block : {leftBlock, rightBlock}) {
            block->shift.y = kSidesRise * part;
            block->GetInChildren<Box>().front()->spacing.y = apart - kSidesCloser * part;
        }
    };
    DectectShowBanner();
    // At the start the room is made at once; later changes are animated.
    makeRoom(AdsController::BannerHeight() > 0);
    Listen(AdsController::onBannerChanged, [this, makeRoom] {
        // The tween belongs to `modes`, so this stops the one under way. The next begins at
        // bannerRoom_, the part reached so far, and nothing jumps if the banner comes and goes
        // quickly.
        KillTweens(*modes);
        ValueTo(*modes, bannerRoom_, AdsController::BannerHeight() > 0, duration, makeRoom);
    });
}

void HomeController::HideUI(std::function<void()> callback) {
    // The first way out wins: a later call is ignored together with its callback.
    if (IsLeaving()) return;
    // This also makes IsLeaving true, so it comes before everything else.
    blockInput->Show();
    FadeTo(*mainCanvasGroup, 0, duration);
    FadeTo(*titleGame, 0, duration);
    const auto slide = [this](Component& block, Vec2 way) {
        MoveTo(block, block.position + way, duration).With(Ease::InBack);
    };
    slide(*headerBlock, {0, kHeader});
    slide(*bottomBlock, {0, -kBottom});
    slide(*leftBlock, {-kSides, 0});
    slide(*rightBlock, {kSides, 0});
    auto& pictures = *BackGroundController::instance->assetBundleController;
    FadeTo(*pictures.homeSprRen, 0, duration);
    pictures.FadeColorContentHome(0, duration);
    // Called after the same time that the tweens take, so the next scene loads when the screen is
    // gone. Without a callback home just hides.
    if (callback) CallLater("HideUI", duration, std::move(callback));
}

bool HomeController::IsLeaving() const {
    // The shown blocker is itself the mark of leaving, so touches and state can't disagree.
    return blockInput->ActiveSelf();
}

void HomeController::OnPlayMainClick() {
    // A second tap during the slide does nothing, nor does one when no main level is left.
    if (IsLeaving() || ConfigController::IsOutOfMainLevel()) return;
    ConfigController::CheckSetMaxLevel();
    BackGroundController::instance->FetchBG();   // Another level's may lie behind home.
    Press();
    HideUI([] { CUtils::LoadScene(Const::INDEX_SCENE_MAIN); });
}

void HomeController::OnClick(int index) {
    // Any index makes the sound, but only PLAY leads on, and it loads the level at once, without
    // HideUI.
    Press();
    if (index != PLAY) return;
    CUtils::LoadScene(Const::INDEX_SCENE_MAIN);
}

void HomeController::OnPlayDailyPuzzleClick() {
    const DateTime today = Clock::Now().Date();
    if (today < Const::DATE_START_DAILY_CHALLENGE) return btnDaily->Hide();
    // Asked before the lock, so that quick taps neither pile up messages nor open the puzzle
    // twice.
    if (!CheckCanClick()) return;
    Sound::PlayButton();
    if (!IsUnlockDailyPuzzle()) {
        return ShowUnlockLevel("toast_level_unlock_daily", Const::LEVEL_UNLOCK_DAILY_PUZZLE);
    }
    DailyChallengeController::IndexDayClick = today;   // Midnight may have passed since the start.
    const auto puzzle = DailyChallengeController::instance->GetDayData(today);
    // The same test puts the news mark on the button in UpdateButtonDaily: while the mark would
    // show, a tap leads straight into the puzzle, and otherwise the calendar opens.
    if (puzzle.c || !puzzle.GetDataLevel().empty()) return Open(DialogType::DailyChallenge);
    PlayDailyPuzzle();
}

void HomeController::PlayDailyPuzzle() {
    const auto load = [] { CUtils::LoadScene(Const::INDEX_SCENE_DAILY); };
    // From another scene there may be no home to slide away, and the puzzle loads directly.
    instance ? instance->HideUI(load) : load();
}

void HomeController::OnOpenLevelSelectClick() {
    Sound::PlayButton();
    CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL);
}

void HomeController::OnClickSelectLevelVipPuzzle(bool isLoadScene) {
    Sound::PlayButton();
    if (btnVipPuzzle->IsClosed()) {
        if (CheckCanClick())
            ShowUnlockLevel("toast_level_unlock_vip", Const::LEVEL_START_VIP_PUZZLE);
        return;
    }
    // With false the call makes only the sound, or tells the level needed while the packs are
    // closed.
    if (!isLoadScene) return;
    DialogController::instance->CloseCurrentDialog();
    HideUI([] { CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE); });
}

void HomeController::OnShowDailyRewardClick() {
    Sound::PlayButton();
    Open(DialogType::DailyReward);
}

void HomeController::OnShowPiggyBankDialogClick() {
    Analytics::ViewItem(PlacementIAP::PIGGY_BANK_IN_DIALOG, "auto");
    Open(DialogType::piggyBankDialog);
}

void HomeController::ShowSpinDialog() {
    if (CheckInternetConnection()) {
        Open(DialogType::LuckySpin);
    } else {
        Toast::ShowMessage(Text::Key("iap_text_check_internet"));
    }
}

void HomeController::ShowDialogPromotion() {
    Open(DialogType::Promotion);
}

void HomeController::ShowBlackFridaySale() {
    const std::string kPlacement = "tap_sale_button";
    Sound::PlayButton();
    Analytics::ViewBlackFridayEvent(kPlacement);
    Open(DialogType::BlackFridaySaleDialog);
    Analytics::ViewItem(PlacementIAP::SALE_DOUBLE_BLACK_FRIDAY, kPlacement);
    Analytics::ViewItem(PlacementIAP::SALE_BIGGEST_BLACK_FRIDAY, kPlacement);
}

void HomeController::ShowSpecialSale() {
    Open(DialogType::SaleSpecial);
    Analytics::ViewItem(PlacementIAP::SALE_SPECIAL_IN_DIALOG, "sale_special");
}

void HomeController::OnShowLeaderBoard() {
    // An offline button doesn't count as closed, so the tap gets through to OpenOnline, which
    // explains the missing connection.
    if (!btnLeaderboard->IsClosed()) return OpenOnline(DialogType::LeaderBoardDialog);
    // The leaderboard opens at the team's level; CheckShowButtonTeam sets both buttons together.
    if (CheckCanClick())
        ShowUnlockLevel("toast_level_unlock_leaderboard", Const::LEVEL_UNLOCK_TEAM);
}

void HomeController::OnShowEditProfile() {
    Sound::PlayButton();
    if (!editProfileButton->IsClosed()) return OpenOnline(DialogType::ProfileInfoDialog);
    // The same sum as kProfileLevel, so the message names the level at which the button really
    // opens.
    if (CheckCanClick())
        ShowUnlockLevel("toast_level_unlock_profile", Const::LEVEL_SHOW_EDIT_PROFILE_BTN + 1);
}

void HomeController::OnClickTeamDialog() {
    Sound::PlayButton();
    if (btnTeam->IsClosed()) {
        if (CheckCanClick()) ShowUnlockLevel("toast_level_unlock_team", Const::LEVEL_UNLOCK_TEAM);
        return;
    }
    OpenOnline(DialogType::TeamsDialog);
    if (InternetConnectionManager::IsConnectedToInternet()) Analytics::OpenTeam();
}

bool HomeController::CheckCanClick() {
    // Reads the flag and shuts it in one step. Of clicks at 0, 1 and 1.6 seconds the first and the
    // third pass; a refused one doesn't lengthen the wait.
    if (!std::exchange(canClick_, false)) return false;
    After(kNextClick, [this] { canClick_ = true; });
    return true;
}

void HomeController::ShowUnlockLevel(std::string_view text, int level) {
    Toast::ShowMessage(DataMultiLanguage::Get(text, level));
}
