/*
 * Lets a stage script choose how the local ad service answers from now on. The word is looked up
 * in a table, an unknown one fails the script, and four frames pass after the choice before the
 * command returns.
 */
#include <map>

#include "game/monetization/ads/ads_controller.h"
#include "platform/ads.h"
#include "tests/stage/stage.h"

namespace {

using Next = platform::LocalAdService::Next;

const std::map<std::string, Next> kNext{{"play", Next::Play},
                                        {"fail", Next::FailToShow},
                                        {"none", Next::DontLoad},
                                        {"late", Next::PayAfterClosing}};

const StageCommand kAds{
    "ads", "play|fail|none|late: what the next ones do; there are none before",
    [](Stage& stage, const Stage::Words& words) {
        const auto next = kNext.find(words.at(1));
        if (next == kNext.end()) throw StageFailure("expected play, fail, none or late");
        AdsController::InitAds();   // Where the script has skipped the loading scene.
        platform::LocalAds().SetNext(next->second);
        stage.Frames(4);
    }};

}   // namespace
