/*
 * Turns a link into an open dialog. A link comes either from the program's start options or later
 * through Program::onLink. Read parses it, and a refused one is only logged. A good one starts a
 * coroutine that waits for loading to end, moves to the wanted scene or home, and hands the dialog
 * to TryShowDialog. Whether the dialog may open is decided there, at the moment of showing, not
 * when the link arrives. Around its loads and pauses the coroutine holds a counter in
 * DialogController that marks a dialog as coming.
 */
#include "game/shell/home/deep_link_controller.h"

#include <charconv>
#include <cstring>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/program.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/promotion/promotion_controller.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/shop/store_flow.h"
#include "game/online/tournament_controller.h"
#include "game/play/play_mode.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_quests.h"
#include "game/ui/toast.h"

SCENE_CLASS(DeepLinkController, Component)

namespace {

constexpr Log kLog{"DeepLink"};
constexpr std::string_view kHost = "openevent";
constexpr float kBeforeDialog = 1;   // Seconds; the scene has come to rest.

// Target::isDue is a plain function pointer without arguments, so the sale's type has to be part
// of the function itself.
template <DialogType type>
bool SaleRuns() {
    return Sales::CheckTimeShowSale(type);
}

// What a link may open beside the weekdays' events. All that pays or sells cheaply waits until it
// is due.
struct Target {
    DialogType type;
    // Null means that the dialog may open at any time.
    bool (*isDue)() = nullptr;
};
// A dialog missing here stays shut to links, unless it belongs to the running weekday event or is
// one of the two garden dialogs, which TryShowDialog handles before it asks IsDue.
constexpr Target kTargets[] = {
    {DialogType::SettingDialog},
    {DialogType::Shop},
    {DialogType::HowtoPlay},
    {DialogType::Rate},
    {DialogType::buyRemoveAds},
    {DialogType::SelectLanguageDialog},
    {DialogType::AchivementDialog},
    {DialogType::WordList},
    {DialogType::LuckySpin},
    {DialogType::saveProgressDialog},
    {DialogType::VipDialog},
    {DialogType::Promotion, PromotionController::IsCanShow},
    {DialogType::ProfileInfoDialog},
    {DialogType::TeamsDialog},
    {DialogType::TournamentRankDialog, TournamentController::IsOpenToPlayer},
    {DialogType::LeaderBoardDialog},
    {DialogType::ChangeBackgroundDialog},
    {DialogType::DailyChallenge},
    {DialogType::BrainMaster},
    {DialogType::DailyReward, [] { return !Prefs::isClaimDailyRewardNewDay; }},
    {DialogType::WinDaily, DailyChallengeController::OwesForButterflies},
    {DialogType::comeBack, [] { return !Prefs::IsClaimComeBack; }},
    {DialogType::VipRewardDialog, StoreFlow::HasVipReward},
    {DialogType::VipRewardSignUpDialog, [] { return Prefs::PendingVipSignUpBonus > 0; }},
    {DialogType::piggyBankDialog, PiggyBank::IsPiggyBankOpen},
    {DialogType::SaleDoubleGold, SaleRuns<DialogType::SaleDoubleGold>},
    {DialogType::SaleRemoveAds, SaleRuns<DialogType::SaleRemoveAds>},
    {DialogType::SaleSpecial, SaleRuns<DialogType::SaleSpecial>},
    {DialogType::SaleBigest, SaleRuns<DialogType::SaleBigest>},
    {DialogType::BlackFridaySaleDialog, SaleRuns<DialogType::BlackFridaySaleDialog>},
};

// LuckySpin has a row without a test, so it passes at once. Promotion passes if IsCanShow holds at
// this moment. A type without a row fails, unless the running event names it.
bool IsDue(DialogType type) {
    const WeekdayEventData* event = CollectEventManager::Running();
    if (event && event->dialog == type) return true;
    const auto target = std::ranges::find(kTargets, type, &Target::type);
    return target != std::end(kTargets) && (!target->isDue || target->isDue());
}

// What opens by itself waits for the link's dialog, or that would take its place unseen.
struct OnItsWay {
    // A count rather than a flag: two links may be under way together, and the first to finish
    // must not clear the mark of the other.
    OnItsWay() { ++DialogController::onTheirWay; }
    ~OnItsWay() { --DialogController::onTheirWay; }
    // A copy would count down a second time for a single count up.
    OnItsWay(const OnItsWay&) = delete;
};

// The whole text has to be one number that fits an int: "12" and "-3" pass, while "", "12a", " 12"
// and "+12" give none.
std::optional<int> Number(std::string_view text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

// Up to the separator, which goes with it.
std::string_view CutOff(std::string_view& rest, std::string_view separators) {
    // With "&", "a=1&b=2" gives "a=1" and leaves "b=2". Without a separator find_first_of gives
    // npos, so the whole text is returned and nothing is left.
    const size_t end = std::min(rest.find_first_of(separators), rest.size());
    const std::string_view part = rest.substr(0, end);
    // At the last part end + 1 would lie beyond the text, and remove_prefix must not go further
    // than the size.
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return part;
}

// Some scenes need a choice first, such as a day or a pack: home leads there.
bool CanBeEntered(int scene) {
    switch (scene) {
        case Const::INDEX_SCENE_MAIN:
        case Const::INDEX_SCENE_SELECT_LEVEL:
            return true;
        case Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE:
            // HomeController::CheckVipPuzzle raises this flag once the packs are open.
            return Prefs::IsShowIntrolVipPuzzle;
        default:
            return false;
    }
}

}   // namespace

void DeepLinkController::OnStart() {
    Listen(Program::onLink, [this](const std::string& url) { OnDeepLinkActivated(url); });
    // An empty link means a start without one; passing it on would only log a warning.
    if (!Program::Options().link.empty()) OnDeepLinkActivated(Program::Options().link);
}

std::optional<DeepLinkController::Link> DeepLinkController::Read(std::string_view url) {
    // Drops the fragment. Without a '#' find gives npos, and substr keeps everything.
    url = url.substr(0, url.find('#'));
    const size_t scheme = url.find("://");
    const auto belongs = [](char letter) {
        // isalnum is undefined for negative values, which a byte beyond ASCII can have where char
        // is signed.
        return std::isalnum(static_cast<unsigned char>(letter)) || std::strchr("+-.", letter);
    };
    // Only the characters of the scheme are checked. Which scheme it is doesn't matter here.
    if (scheme == url.npos || scheme == 0 || !std::ranges::all_of(url.substr(0, scheme), belongs))
        return std::nullopt;
    url.remove_prefix(scheme + 3);
    const size_t query = url.find('?');
    // The host ends at the first '/' or '?', whichever comes sooner. With
    // "openevent/x?eventname=Shop" it is "openevent", and the path "/x" is ignored.
    if (url.substr(0, std::min(query, url.find('/'))) != kHost || query == url.npos) {
        return std::nullopt;
    }
    url.remove_prefix(query);
    // Skips the question mark and any that follow it directly. If nothing else is left, the url
    // becomes empty, the loop doesn't run, and the missing name refuses the link below.
    url.remove_prefix(std::min(url.find_first_not_of('?'), url.size()));
    Link link;
    while (!url.empty()) {
        std::string_view value = CutOff(url, "&");
        // Doubled or trailing '&' signs are harmless, but a part without '=' refuses the whole
        // link.
        if (value.empty()) continue;
        if (value.find('=') == value.npos) return std::nullopt;
        const std::string_view key = CutOff(value, "=");
        // Whatever follows a second '=' is dropped: "a=b=c" gives the key "a" and the value "b".
        // Values are taken as written, without decoding; unknown keys are ignored, and of a
        // repeated key the last one counts.
        value = CutOff(value, "=");
        if (key == "eventname") {
            link.eventName = value;
        } else if (key == "indexscene" || key == "option") {
            const auto number = Number(value);
            if (!number) return std::nullopt;
            if (key == "indexscene") {
                // Not checked for its range here: LoadDialogAsync turns a scene that can't be
                // entered into home.
                link.indexScene = *number;
            } else if (*number == static_cast<int>(DialogShow::SHOW_PREVIOUS) ||
                       EnumName(static_cast<DialogShow>(*number)).empty()) {
                return std::nullopt;
            } else {
                link.show = static_cast<DialogShow>(*number);
            }
        }
    }
    // A missing or blank name refuses the link. An unknown one passes and is settled in
    // ConvertDialogName.
    if (link.eventName.find_first_not_of(' ') == std::string::npos) return std::nullopt;
    return link;
}

void DeepLinkController::OnDeepLinkActivated(const std::string& url) {
    const auto link = Read(url);
    if (!link) {
        kLog.Warn("leads nowhere: ", url);
        return;
    }
    Run(LoadDialogAsync(link->indexScene, link->eventName, link->show));
}

// The name is taken by value, because the coroutine goes on after OnDeepLinkActivated has returned
// and its `link` is gone.
Routine DeepLinkController::LoadDialogAsync(int indexScene, std::string dialogName,
                                            DialogShow show) {
    // A link that started the game finds it still loading. The mark is let go once loading ends,
    // so if another scene than home comes first, the link waits for home without holding anything
    // else up.
    if (Scenes::Current() == Const::INDEX_SCENE_LOADING) {
        {
            const OnItsWay first;   // Home opens something in its first frame.
            co_await Until([] { return Scenes::Current() != Const::INDEX_SCENE_LOADING; });
        }
        co_await Until([] { return Scenes::Current() == Const::INDEX_SCENE_HOME; });
    }
    const OnItsWay first;
    if (Scenes::Current() != indexScene) {
        if (!CanBeEntered(indexScene)) indexScene = Const::INDEX_SCENE_HOME;
        // Compared again, as the target may just have become home: a player who is there already
        // sees no reload.
        if (Scenes::Current() != indexScene) {
            ConfigController::instance.playMode = PlayMode::MAIN;
            CUtils::LoadScene(indexScene);
            co_await Until([] { return !Scenes::Loading(); });
        }
    }
    co_await Seconds(kBeforeDialog);
    TryShowDialog(ConvertDialogName(dialogName), show);
}

DialogType DeepLinkController::ConvertDialogName(std::string_view dialogName) {
    // SettingDialog has no test in the table, so a link with an unknown name still opens
    // something.
    return EnumFrom<DialogType>(dialogName).value_or(DialogType::SettingDialog);
}

void DeepLinkController::TryShowDialog(DialogType type, DialogShow show) {
    using Garden = ButterfliesGardenController;
    if (type == DialogType::ButterflyGardenDialog || type == DialogType::ButterflyGardenIntro) {
        if (Garden::IsInEventButterGarden()) {
            DialogController::instance->ShowDialog(type, show);
            return;
        }
        // Levels count from zero, hence the + 1. A player who is far enough learns that the event
        // isn't open now, the others which level they need.
        if (ConfigController::GetLevelMaxReached() + 1 >= Garden::LEVEL_START_BUTTERFLIES_GARDEN)
            return Toast::ShowMessage(Text::Key("toast_butterfly_event_day_open"));
        return Toast::ShowMessage(DataMultiLanguage::Get("toast_butterfly_event_level_unlock",
                                                         Garden::LEVEL_START_BUTTERFLIES_GARDEN));
    }
    // The player gets no message here; only the log tells why nothing opened.
    if (!IsDue(type)) {
        kLog.Info(EnumName(type), " doesn't open from a link now");
        return;
    }
    if (type == DialogType::DailyChallenge)   // Whoever opens the calendar chooses its day.
        DailyChallengeController::IndexDayClick = Clock::Now().Date();
    DialogController::instance->ShowDialog(type, show);
}
