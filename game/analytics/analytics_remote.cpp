/*
 * Fills the game's tunable values from remote config, using a table that links each key to the
 * variable it sets. The built-in values are copied at program start, so that a new run can return
 * to them. InitRemoteConfig registers defaults for all three kinds of players and fetches; when
 * the answer comes, the player's kind is determined, each value is read and some are limited, and
 * then the signal tells listeners that the values are ready. Switches for single devices take
 * their own path, as they are also stored for the next start.
 */
#include "game/analytics/analytics_remote.h"

#include <variant>

#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/ads/max_ads_controller.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"

namespace FirebaseAnalyticsController {

namespace {

constexpr Log kLog{"Remote config"};

using Value = std::variant<int, bool, std::string>;

// Of the keys, for each kind of players.
enum Prefix { Cf, Own, Shared };
struct KeySet {
    std::string_view name;
    std::string_view prefixes[3];
};
// With the key "time_back_home" of the Own column, payers read "and_p_time_back_home", watchers
// "and_w_time_back_home" and others "and_time_back_home". The last column is the same for all
// three.
constexpr KeySet kPayers{"USER_PAYING", {"and_p_", "and_p_", "and_"}};
constexpr KeySet kWatchers{"USER_ADS_WHALE", {"and_w_", "and_w_", "and_"}};
constexpr KeySet kOthers{"USER_NORMAL", {"cf_and_", "and_", "and_"}};

// `silent` must hold the same type as the property, and `forWatchers` suits only int properties:
// std::get throws on a mismatch. A Shared row has one key for all players and so can't have a
// default for watchers alone.
struct RemoteValue {
    Prefix prefix;
    std::string_view key;   // Behind it.
    std::variant<int*, bool*, std::string*> property;
    std::optional<Value> silent = {};      // While the server has none, if not the built-in one,
    std::optional<int> forWatchers = {};   // and in the set of those who watch many videos.
    std::string_view label = {};           // In the log, if not the key.
};
const RemoteValue kValues[] = {
    {Cf, "dr_ads_inters_active", &PeriodIntertitialsActive, 5},
    {Cf, "level_start_show_ads", &LevelStartShowAds},
    {Cf,
     "level_start_show_banner",
     &LevelStartShowBannerAds,
     {},
     {},
     "LEVEL_START_SHOW_BANNER_ADS"},
    {Cf, "enable_rw_shop", &EnableRewardShop},
    {Cf, "enable_rw_daily", &EnableRewardDaily},
    {Cf, "enable_rw_endlv", &EnableRewardEndLevel},
    {Cf, "enable_rw_endch", &EnableRewardEndChapter},
    {Cf, "enable_rw_comeback", &EnableRewardComeback},
    {Cf, "enable_rw_spin", &EnableRewardSpin},
    {Cf, "enable_rw_ingame", &EnableRewardIngame},
    {Cf, "enable_rw_extraword", &EnableRewardExtraWord},
    {Cf, "lv_enable_rw", &LevelEnableReward},
    {Cf, "gold_rw_endlv_s", &GoldRewardEndlevelSmall},
    {Cf, "gold_rw_endlv_b", &GoldRewardEndlevelBig},
    {Cf, "num_word_extra_collect", &NumWordExtraCollect, 15},
    {Own, "rw_shop_gold", &RewardShopGold, {}, 10},
    {Own, "rw_shop_cap", &RewardShopCap},
    {Own, "rw_shop_pace", &RewardShopPace},
    {Own, "rw_ingame_gold", &RewardInGameGold},
    {Own, "rw_ingame_cap", &RewardInGameCap},
    {Own, "rw_ingame_pace", &RewardInGamePace},
    {Own, "rw_spin_pace", &RewardSpinPace},
    {Own, "rw_spin_cap", &RewardSpinCap},
    {Own, "rw_spin_dailyfree", &RewardSpinDailyFree, 3},
    {Own, "time_back_home", &TimeBackHome},
    {Own, "period_interstital", &PeriodInterstitial, {}, {}, "PERIOD_INTERSTITIAL"},
    {Shared, "promotion", &PromotionStr, ""},
    {Shared, "promotion_enable", &PromotioneEnable, false},
    {Shared, "enable_multiplayer", &EnableMultiplayer, {}, {}, "ENABLE_MUNLTIPLAYER"},
};

// They keep ads off on some devices, also at the next start, before the server can be asked.
struct DeviceSwitch {
    std::string_view key;
    std::string_view label;
    const Pref<bool>& stored;
    bool allows;   // Ads; on unless the server says otherwise.
    bool isOn = allows;
};
DeviceSwitch deviceSwitches[] = {
    {"and_apply_detect_anr", "_applyDetectAnr", Prefs::ApplyDetectAnr, false},
    {"and_allow_device_os_10_init_ads", "_allowDeviceOs10InitAds", Prefs::AllowDeviceOs10InitAds,
     true},
    {"and_allow_device_ram_2g_init_ads", "_allowDeviceRam2gInitAds", Prefs::AllowDeviceRam2GInitAds,
     true},
};

std::vector<Value> PresentValues() {
    std::vector<Value> values;
    for (const RemoteValue& value : kValues)
        std::visit([&](const auto* property) { values.emplace_back(*property); }, value.property);
    return values;
}
// Must stand below kValues, since objects of one file are initialised from top to bottom. Entry i
// belongs to row i.
const std::vector<Value> kBuiltIn = PresentValues();

std::string KeyOf(size_t index, const KeySet& set) {
    return Join(set.prefixes[kValues[index].prefix], kValues[index].key);
}

Value SilentValue(size_t index, const KeySet& set) {
    const RemoteValue& value = kValues[index];
    // Compares names, not addresses, because InitRemoteConfig loops over copies of the sets. For
    // "rw_shop_gold" watchers get 10 here, while the others fall through to the built-in 25.
    if (value.forWatchers && set.name == kWatchers.name) return *value.forWatchers;
    return value.silent.value_or(kBuiltIn[index]);
}

const KeySet& SetOfPlayer() {
    // Buying comes first: a payer who also watches many videos gets the payers' set.
    if (UserDetectController::IsUserBuyIAP()) return kPayers;
    const bool watches =
        UserDetectController::GetUserType() == UserDetectController::UserType::ADS_WHALE;
    return watches ? kWatchers : kOthers;
}

void Read(size_t index, const KeySet& set) {
    const std::string key = KeyOf(index, set);
    const Json sent = platform::services.remoteConfig->Value(key);
    // The default is assigned before the answer is read, so nothing from an earlier reading
    // remains if the answer is missing or has the wrong type. Only the wrong type is logged.
    std::visit(
        [&](auto* property) {
            *property = std::get<std::decay_t<decltype(*property)>>(SilentValue(index, set));
            if (!sent.Read(*property) && !sent.IsNull())
                kLog.Warn(key, " can't be ", sent.Text(), " and stays ", *property);
        },
        kValues[index].property);
}

void ReadDeviceSwitches() {
    // This part also runs offline, so `isOn` follows the config while the stored value waits for a
    // connection.
    for (DeviceSwitch& device : deviceSwitches)
        device.isOn = platform::services.remoteConfig->Flag(std::string(device.key));
    if (!InternetConnectionManager::IsConnectedToInternet()) {
        kLog.Info("offline: the device's switches stay as they were");
        return;
    }
    for (const DeviceSwitch& device : deviceSwitches) {
        // Needs the old stored value, so it comes before the assignment below. Only a change from
        // on to off removes the banner, not every start with the switch off.
        const bool takesAdsAway = device.allows && device.stored && !device.isOn;
        if (takesAdsAway && MaxAdsController::instance) MaxAdsController::instance->DestroyBanner();
        device.stored = device.isOn;
    }
}

void FetchComplete() {
    // Its callback is empty on purpose: the values of this run are read once, below.
    platform::services.remoteConfig->FetchAndActivate([](bool) {});   // For the next start.
    const KeySet& set = SetOfPlayer();
    for (size_t i = 0; i < std::size(kValues); ++i)
        Read(i, set);
    // The limits come after the reading and before the log text, which thus shows the values in
    // force. A sent 0 becomes 1, and for the two levels 80 becomes 50.
    PeriodIntertitialsActive = std::max(PeriodIntertitialsActive, 1);
    LevelStartShowAds = std::clamp(LevelStartShowAds, 1, 50);
    LevelStartShowBannerAds = std::clamp(LevelStartShowBannerAds, 1, 50);
    ReadDeviceSwitches();
    LogRemoteConfigFirebase = Join("Remote config success:   ", set.name, "  ", LogRemoteConfig());
    kLog.Info("read for ", set.name);
    // Set before the signal, so that a listener who checks the flag finds it true.
    InitRemoteConfigDone = true;
    onInitRemoteConfigDone();
}

}   // namespace

// Returns to the built-in values, not to the defaults for a silent server:
// PeriodIntertitialsActive becomes 0 here and 5 after a reading without an answer. The stored
// device switches are kept.
void InitDefaultConfigAds() {
    for (size_t i = 0; i < std::size(kValues); ++i) {
        std::visit(
            [i](auto* property) {
                *property = std::get<std::decay_t<decltype(*property)>>(kBuiltIn[i]);
            },
            kValues[i].property);
    }
    for (DeviceSwitch& device : deviceSwitches)
        device.isOn = device.allows;
    InitRemoteConfigDone = false;
    LogRemoteConfigFirebase.clear();
}

void InitRemoteConfig() {
    InitRemoteConfigDone = false;
    std::map<std::string, Json> defaults;
    // All three sets are registered, because the player's kind is looked up only when the answer
    // arrives. Shared keys are written three times with the same value.
    for (const KeySet& set : {kPayers, kWatchers, kOthers}) {
        for (size_t i = 0; i < std::size(kValues); ++i)
            std::visit([&](const auto& value) { defaults[KeyOf(i, set)] = value; },
                       SilentValue(i, set));
    }
    for (const DeviceSwitch& device : deviceSwitches)
        defaults[std::string(device.key)] = device.allows;
    auto& config = *platform::services.remoteConfig;
    config.SetDefaults(std::move(defaults));
    // The result of the fetch is ignored, so the values are read and the signal is sent after a
    // failure reported here as well.
    config.FetchAndActivate(Scenes::Persistent().IfAlive([](bool) { FetchComplete(); }));
}

std::string LogRemoteConfig() {
    std::string text = "result:\n";
    const auto add = [&text](const std::string& label, const auto& value) {
        // Chosen at compile time for each type, so that a bool reads as True or False and not as a
        // number.
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, bool>)
            text += Join(label, ": ", value ? "True\n" : "False\n");
        else
            text += Join(label, ": ", value, "\n");
    };
    for (const RemoteValue& value : kValues) {
        // Without a label of its own, "time_back_home" is listed as "TIME_BACK_HOME".
        const std::string label =
            value.label.empty() ? Letters::Upper(value.key) : std::string(value.label);
        std::visit([&](const auto* property) { add(label, *property); }, value.property);
    }
    for (const DeviceSwitch& device : deviceSwitches)
        add(std::string(device.label), device.isOn);
    return text;
}

}   // namespace FirebaseAnalyticsController
