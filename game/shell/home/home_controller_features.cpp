// What is open to the player, and since when.
#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/draw/picture.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/memory_manager.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/events/special_event.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/level_flow/chapter_gift.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/promotion/promotion_controller.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/shop/store_flow.h"
#include "game/online/leader_board_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/ui/feature_button.h"
#include "game/ui/mono_utils.h"
#include "game/vip/vip_puzzle_controller.h"

namespace {

using enum FeatureButton::State;

// OnShowEditProfile names this level in its message, so the two have to change together.
constexpr int kProfileLevel = Const::LEVEL_SHOW_EDIT_PROFILE_BTN + 1;
constexpr float kTrayChange = 0.3f;   // Seconds.
constexpr float kPortraitFlies = 1;
constexpr float kPortraitLands = 0.3f;   // Of its size.
constexpr float kPortraitBend = -2;

bool HasDailyPuzzle() {
    return Clock::Now() >= Const::DATE_START_DAILY_CHALLENGE;
}

}   // namespace

int HomeController::NewestLevel() {
    // The reached level counts from zero: 0 gives 1, the first level as the player reads it.
    return ConfigController::GetLevelMaxReached() + 1;
}

bool HomeController::IsUnlockDailyPuzzle() {
    return NewestLevel() >= Const::LEVEL_UNLOCK_DAILY_PUZZLE;
}

void HomeController::FollowChanges() {
    // The play button's label and the month are put together in code, so they have to be built
    // anew when the texts change.
    Listen(Texts::onChanged, [this] {
        InitTextBuyLanguage();
        UpdateButtonDaily();
    });
    Listen(SpecialEvent::onChanged, [this] { CheckShowSliderSpecialEvent(true); });
    // The new date can begin or end a special event, so the tray is checked again.
    Listen(DialogControllerNew::onNewDate, [this] { CheckShowSliderSpecialEvent(true); });
    // The connection is asked for once a second here, so the buttons may lag behind it by about
    // that long.
    CallEvery("ShowConnection", 1, 1, [this] { ShowConnection(); });
    Listen(StoreFlow::onSubscriptionRefreshed, [this] { CheckVipPuzzle(); });   // Opens the packs.
    // A harvest that gets ready and one that is taken both lead to the same check, which works out
    // the mark afresh; the arguments aren't needed.
    Listen(ButterflyHarvestController::OnButterflyHarvestable,
           [this](int, bool) { SetNewProfile(); });
    Listen(ButterflyHarvestController::OnButterflyHarvestClick, [this](int) { SetNewProfile(); });
    Listen(LeaderBoardController::onNewAvatar, [this] { SetNewProfile(); });
}

void HomeController::ShowFeatures() {
    const int newest = NewestLevel();
    promotionButton->SetActive(PromotionController::IsCanShow());
    spinButton->SetActive(newest >= Const::LEVEL_UNLOCK_SPIN);
    CheckVipPuzzle();
    CheckShowButtonTeam();
    CheckShowBtnMyProfile();
    SetNewProfile();
}

// It names the level that it starts: the newest one, whatever was replayed before.
void HomeController::InitTextBuyLanguage() {
    const bool isOver = ConfigController::IsOutOfMainLevel();
    // The button stays in view when the main levels are used up, but can't be pressed.
    // OnPlayMainClick tests the same condition itself.
    playButton->interactable = !isOver;
    playButton->SetFace({isOver ? "ui/button_slate_large" : "ui/button_green_large"});
    playButton->SetSign({isOver ? "" : "icons/play"});
    playButton->SetText(isOver ? Text::Key("mainPlay_text_coming_soon")
                               : Text(Join(DataMultiLanguage::Get("mainPlay_text_level_name"), ' ',
                                           NewestLevel())));
}

void HomeController::UpdateButtonDaily() {
    btnDaily->SetActive(HasDailyPuzzle());
    const DateTime today = Clock::Now().Date();
    monthText->SetText(DailyChallengeController::GetMonthName(today.Month()));
    dayText->SetText(std::to_string(today.Day()));
    const auto puzzle = DailyChallengeController::instance->GetDayData(today);
    btnDaily->SetState(IsUnlockDailyPuzzle() ? Open : Closed);
    // News only while today's puzzle is unlocked and the test in OnPlayDailyPuzzleClick would lead
    // straight into it.
    btnDaily->ShowNews(IsUnlockDailyPuzzle() && !puzzle.c && puzzle.GetDataLevel().empty());
}

void HomeController::CheckVipPuzzle() {
    if (Prefs::unlockedLevelVipPuzzle > 0 || Prefs::unlockedSubWorldVipPuzzle > 0 ||
        Prefs::unlockedWorldVipPuzzle > 0) {
        Prefs::isShowGuildeVipPuzzle = true;
    }
    const bool isOpen = VipPuzzleController::IsOpen();
    btnVipPuzzle->SetState(isOpen ? Open : Closed);
    if (!isOpen) return;
    // Raised here and not lowered when the packs close. DeepLinkController reads it to decide
    // whether a link may enter their scene.
    Prefs::IsShowIntrolVipPuzzle = true;
    VipPuzzleController::CheckForNewDayByStartOrPause();
}

void HomeController::CheckShowButtonTeam() {
    const int newest = NewestLevel();
    // Greater, not equal: if the unlock level were 20, the buttons would open at 20, but this flag
    // would be raised here only from 21 on.
    if (newest > Const::LEVEL_UNLOCK_TEAM) Prefs::IsShowIntroTeam = true;
    for (auto& button : {btnTeam, btnLeaderboard})
        button->SetState(newest >= Const::LEVEL_UNLOCK_TEAM ? Open : Closed);
    // The buttons were just set to Open without a look at the connection. This corrects them at
    // once instead of at the next second's call.
    ShowConnection();
}

void HomeController::ShowConnection() {
    const bool isOnline = RealtimeDBController::IsOnline();
    for (auto& button : {btnTeam, btnLeaderboard}) {
        // A closed button stays closed whatever the connection; only an unlocked one changes
        // between Open and Offline.
        if (!button->IsClosed()) button->SetState(isOnline ? Open : Offline);
    }
}

void HomeController::CheckShowBtnMyProfile() {
    editProfileButton->SetState(NewestLevel() >= kProfileLevel ? Open : Closed);
}

void HomeController::SetNewProfile() {
    // The gardens' harvest waits there, too.
    editProfileButton->ShowNews(Prefs::NewProfile ||
                                !ButterflyHarvestController::gardenCanHarvest.empty());
}

void HomeController::TakePortrait(const Picture& won) {
    // A picture of home's own makes the flight, so it doesn't depend on how long the dialog keeps
    // the one that was won.
    Picture& portrait = Add<Picture>("wonPortrait");
    portrait.SetTexture(won.GetTexture());
    portrait.size = won.Size();
    // The world position puts it exactly over the original, although the two hang under different
    // parents.
    portrait.SetWorldPosition(won.WorldPosition());
    // One above the raised button at 11, so the portrait lands in front of it.
    portrait.sorting = Sorting{Layer::UI2, 12};
    editProfileButton->Raise(Layer::UI2, 11);   // Above the dialog that it comes from.
    // Shrinking takes the same second as the flight, so it reaches 0.3 of its size just as it
    // lands. Then the copy is destroyed, and PutBack undoes the raising of the button.
    ScaleTo(portrait, kPortraitLands, kPortraitFlies);
    MonoUtils::MoveCurve(portrait, editProfileButton->WorldPosition(), kPortraitFlies,
                         IfAlive([this, portrait = Ref(&portrait)] {
                             portrait->Destroy();
                             editProfileButton->PutBack();
                             PunchScale(*editProfileButton, 0.2f, 0.4f, 5, 0.3f);
                         }),
                         kPortraitBend);
}

void HomeController::CheckShowIconPiggyBank() {
    // Comes first, since it may open the bank that the next line asks about.
    PiggyBank::CheckOpenFirstPiggyBank();
    piggyBankButton->SetActive(PiggyBank::IsPiggyBankOpen() && CUtils::GetFirstIntroPiggyBank());
    piggyBankButton->SetText(std::to_string(Prefs::NumberCointPiggyBankEvent));
}

void HomeController::CheckSaleIAP() {
    // A repeated call would otherwise leave two timers running.
    CancelCalls("RunTimeIAP");
    CallEvery("RunTimeIAP", 0, 1, [this] { RunTimeIAP(); });
}

void HomeController::RunTimeIAP() {
    // Set before the room is reckoned, which reads whether this button is showing.
    blackFridaySaleButton->SetActive(Sales::CheckTimeShowSale(DialogType::BlackFridaySaleDialog));
    blackFridaySaleButton->SetText(Sales::TextTimeSaleShort(DialogType::BlackFridaySaleDialog));

    // Three fit side by side.
    const bool hasRoom = !(blackFridaySaleButton->ActiveSelf() && miniGameButton->ActiveSelf() &&
                           buttonButterflyTournament->ActiveSelf());
    // With the three other buttons all in view the special sale gives way, even while it runs. As
    // soon as one of them goes, the next second's call can bring it back.
    if (!hasRoom || !Sales::CheckTimeShowSale(DialogType::SaleSpecial))
        return specialSaleButton->Hide();
    specialSaleButton->SetText(Sales::TextTimeSaleShort(DialogType::SaleSpecial));
    // The remaining time is renewed every second, the icon and the title only when the button
    // appears.
    if (specialSaleButton->ActiveSelf()) return;
    const auto icon = BannerSale::GetIconSpecialSale();   // Has to come from afar.
    // Until the icon has arrived the button stays hidden, and the next call asks again.
    if (!icon) return;
    specialSaleButton->Show();
    specialSaleButton->icon->SetTexture(icon);
    if (MemoryManager::IsDeviceLevelLow() && BannerSale::config) {
        titleSpecialSale->SetText(Letters::Upper(BannerSale::config->eventName));
    }
}

void HomeController::CheckShowSliderSpecialEvent(bool hasAnim) {
    // The order of the children matters: the shop is first, the event's slider second.
    Component& shop = *trayBlock->Child(0);
    Component& slider = *trayBlock->Child(1);
    const bool isEvent = SpecialEvent::IsOnSpecialEvent();
    // A running event, or a call without animation, sets the tray at once. Only the end of an
    // event is animated, and only if the shop is still hidden; if it shows already, nothing
    // happens.
    if (!hasAnim || isEvent) {
        for (Component* button : {&shop, &slider}) {   // They may have changed places before.
            // A slider still shrinking would hide itself at the end of its tween, even though a
            // new event has just shown it. The scale may also have stopped part way, so it is set
            // back to full.
            KillTweens(*button, Tweened::Scale);
            button->scale = {1, 1};
        }
        shop.SetActive(!isEvent);
        slider.SetActive(isEvent);
    } else if (!shop.ActiveSelf()) {
        // Both move together: the slider shrinks and hides itself at the end while the shop grows
        // from nothing in its place.
        ScaleTo(slider, 0, kTrayChange).With(Ease::InBack).Then([&slider] { slider.Hide(); });
        shop.Show();
        ScaleTo(shop, 0, kTrayChange).With(Ease::OutBack).From();
    }
}

int HomeController::GetNumEventOn() {
    // Each condition that holds adds 1. The comparison with nullptr needs its parentheses, as +
    // binds tighter than !=.
    return Prefs::IsShowGuideMinigame + PiggyBank::IsPiggyBankOpen() +
           ChapterGift::IsEventEquaChapterReward() + (CollectEventManager::Running() != nullptr) +
           ButterfliesGardenController::IsShowEventButterGarden();
}
