/*
 * Sets how the local store behaves, by a single word. The word is looked up among the answers to
 * purchases and among the states of a membership; one found in neither fails.
 */
#include <map>

#include "platform/local_store.h"
#include "tests/stage/stage.h"

namespace {

using Store = platform::LocalStore;

const std::map<std::string, Store::Answer> kAnswers{{"at_once", Store::Answer::AtOnce},
                                                    {"late", Store::Answer::Late},
                                                    {"fails", Store::Answer::Fails},
                                                    {"offline", Store::Answer::Offline}};
const std::map<std::string, Store::Membership> kMemberships{
    {"renews", Store::Membership::Renews},
    {"runs_out", Store::Membership::RunsOut},
    {"over", Store::Membership::IsOver}};

const StageCommand kStore{
    "store",
    "at_once|late|fails|offline: how it answers purchases; renews|runs_out|over: the membership, "
    "as the game learns when it returns from the background",
    [](Stage&, const Stage::Words& words) {
        // No word is in both maps, so it alone says which setting is meant. Keep it so when adding
        // one: a word in both would be taken as an answer.
        const auto answer = kAnswers.find(words.at(1));
        const auto membership = kMemberships.find(words.at(1));
        if (answer != kAnswers.end()) {
            platform::LocalPurchases().SetAnswer(answer->second);
        } else if (membership != kMemberships.end()) {
            platform::LocalPurchases().SetMembership(membership->second);
        } else {
            throw StageFailure("the store knows no \"" + words.at(1) + '"');
        }
    }};

}   // namespace
