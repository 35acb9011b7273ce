/*
 * Draws one entry of the team's log: chat, a request for hints, or a notice that someone joined or
 * left. IsShown, LayoutOf and HeightOf judge an entry without touching the row's parts, and Init
 * fills those parts. All four sort entries by type in the same way and have to agree, or a row
 * gets the wrong layout or height. Messages not yet sent go through InitUnsent, which builds on
 * Init. Help and claim go to TeamHelp and end in Answered.
 */
#include "game/teams/rows/team_logwork_item.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/locale/data_multi_language.h"
#include "game/online/leader_board_controller.h"
#include "game/teams/team_client.h"
#include "game/teams/team_help.h"
#include "game/teams/team_outbox.h"
#include "game/ui/colors.h"
#include "game/ui/show_name.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamLogworkItem, Component, paper, avatar, userName, crown, textTime, message, again,
            requestHintText, textMoreHint, progress, txtProgressHelp, btnHelp, claimButton,
            SendAgain, OnHelpClick, OnClaimHintClick)

namespace {

using enum TypeTeamLogWork;

constexpr int kDaysOfNotices = 4, kDaysOfWords = 16;
// Heights of the rows. For chat, kAroundWords is added to the measured text: 40 of text make a row
// of 102.
constexpr float kNotice = 34, kHint = 122, kAroundWords = 62;
constexpr float kWidest = 330;   // Of what is said.
constexpr float kNarrowest = 190;
constexpr float kAtSides = 25;
constexpr float kNoticesGap = 14;   // Between what happened and when.
constexpr Color kOnWay = Colors::Soft;
constexpr Color kNotSent = Color::Hex(0xC4312B);

// The clock on the first day, then days.
std::string FormatDayAgo(const TeamLogworkModel& entry) {
    const double days = TeamClient::Own().DaysSince(entry);
    if (days < 1) return Clock::ToLocal(TeamLogworkModel::TimeOf(entry.id)).Text("HH:mm");
    // Rounded up, so 1.2 days read as 2, and exactly one day as 1.
    return DataMultiLanguage::Get("teamLogWork_day_ago", static_cast<int>(std::ceil(days)));
}

bool IsOwn(const TeamLogworkModel& entry) {
    return entry.ownerId == TeamClient::Own().User().id;
}

}   // namespace

bool TeamLogworkItem::IsShown(const TeamLogworkModel& entry) {
    const TeamClient& me = TeamClient::Own();
    if (!me.Team()) return false;
    if (entry.typeLog == CHAT) return me.DaysSince(entry) < kDaysOfWords;
    if (entry.typeLog != REQUEST_HINT) return me.DaysSince(entry) < kDaysOfNotices;
    // Requests don't expire by age. They go when their owner has left the team or has claimed. The
    // owner sees a request until then, the others only while help is still needed and they haven't
    // given theirs.
    const RequestHintModel& request = entry.requestHint;
    if (!me.Team()->ExistUser(entry.ownerId) || request.isClaim) return false;
    const bool hasHelped =
        std::ranges::find(request.userSupport, me.User().id) != request.userSupport.end();
    return IsOwn(entry) || (!entry.IsDoneHelpHint() && !hasHelped);
}

std::string_view TeamLogworkItem::LayoutOf(const TeamLogworkModel& entry) {
    if (entry.typeLog == REQUEST_HINT) return "team_hint";
    if (entry.typeLog != CHAT) return "team_notice";
    return IsOwn(entry) ? "team_said_by_me" : "team_said";
}

float TeamLogworkItem::HeightOf(const TeamLogworkModel& entry, Label& ruler) {
    if (entry.typeLog == REQUEST_HINT) return kHint;
    if (entry.typeLog != CHAT) return kNotice;
    ruler.SetText(entry.message);
    // Measured at kWidest, the same limit FitPaper uses, so the height fits the lines as they
    // break on the paper. The ruler has to be styled like the message label for that.
    return ruler.PreferredSize(kWidest).y + kAroundWords;
}

void TeamLogworkItem::Init(const TeamLogworkModel& entry, const UserModel& user) {
    entry_ = entry;
    if (entry.typeLog == REQUEST_HINT) {
        ShowName(*userName, user.name);
        return InitHint();
    }
    // Comes before the names, because their room is what this text leaves.
    textTime->SetText(FormatDayAgo(entry));
    if (entry.typeLog != CHAT) {
        const auto say = [isJoin = entry.typeLog == JOIN_TEAM](const std::string& name) {
            return DataMultiLanguage::Get(isJoin ? "chat_message_join" : "chat_message_leave",
                                          name);
        };
        ShowName(*message, user.name, Size().x - kNoticesGap - textTime->PreferredWidth(), say);
        return;
    }
    const auto& team = TeamClient::Own().Team();
    // Has to be settled before BesideName, which keeps 60 free beside the time with a crown and 26
    // without.
    crown->SetActive(team && team->ownerId == entry.ownerId);
    ShowName(*userName, user.name, kWidest - BesideName());
    if (IsOwn(entry)) {
        userName->color = Colors::Own;
        again->SetActive(false);
    }
    LeaderBoardController::ShowAvatar(*avatar, user.avatar);
    message->SetText(entry.message);
    FitPaper();
}

// Starts as one of the player's own messages, then puts the state of sending in place of the name
// and clears crown and time. That changes the width of the head, so the paper is fitted a second
// time.
void TeamLogworkItem::InitUnsent(const TeamLogworkModel& words, bool isOnWay) {
    Init(words, TeamClient::Own().User());
    userName->SetKey(isOnWay ? "chat_team_on_way" : "chat_team_not_sent");
    userName->color = isOnWay ? kOnWay : kNotSent;
    crown->SetActive(false);
    textTime->SetText("");
    again->SetActive(!isOnWay);
    FitPaper();
}

void TeamLogworkItem::SendAgain() {
    TeamOutbox::SendAgain(entry_.id);
    // Shows the message as on its way at once, without waiting for the outbox.
    InitUnsent(entry_, true);
}

float TeamLogworkItem::BesideName() const {
    return textTime->PreferredWidth() + (crown->ActiveSelf() ? 60.0f : 26.0f);
}

// As wide as its words, or as who says it and when.
void TeamLogworkItem::FitPaper() {
    const float words = message->PreferredSize(kWidest).x;
    const float head = userName->PreferredWidth() + BesideName();
    // The limits hold for the content, and the sides are added after: words of 100 under a head of
    // 150 give 190 + 50 = 240, while content at the upper limit gives 330 + 50 = 380.
    paper->size.x = std::clamp(std::max(words, head), kNarrowest, kWidest) + 2 * kAtSides;
}

void TeamLogworkItem::InitHint() {
    const RequestHintModel& request = entry_.requestHint;
    // At least 1, so the bar never has an empty range. Helps are capped to match: five helpers
    // where three are needed show 3/3.
    const int needed = std::max(request.numMember, 1);
    const int helps = std::min(static_cast<int>(request.userSupport.size()), needed);
    progress->max = static_cast<float>(needed);
    progress->SetValue(static_cast<float>(helps));
    txtProgressHelp->SetText(Join(helps, '/', needed));
    // Only the owner of an unfinished request is told how many are missing: with 1 of 3 the text
    // gets 2.
    const bool isWaiting = IsOwn(entry_) && helps < needed;
    requestHintText->SetActive(!isWaiting);
    textMoreHint->SetActive(isWaiting);
    textMoreHint->SetText(
        DataMultiLanguage::Get("chat_message_request_hint_message", needed - helps));
    btnHelp->SetActive(!IsOwn(entry_));
    claimButton->SetActive(IsOwn(entry_) && entry_.IsDoneHelpHint());
    // Undoes the lock of an earlier click, in case the row is filled again.
    btnHelp->interactable = claimButton->interactable = true;
}

void TeamLogworkItem::OnHelpClick() {
    btnHelp->interactable = false;
    TeamHelp::Help(entry_.id, btnHelp->WorldPosition(),
                   IfAlive([this](bool ok) { Answered(ok, *btnHelp); }));
}

void TeamLogworkItem::OnClaimHintClick() {
    claimButton->interactable = false;
    TeamHelp::Claim(entry_.id, claimButton->WorldPosition(),
                    IfAlive([this](bool ok) { Answered(ok, *claimButton); }));
}

void TeamLogworkItem::Answered(bool ok, Button& button) {
    // Stays locked after success, so the same help or claim can't be sent again from this row; a
    // failure unlocks it. onAnswered runs in both cases and has to be set.
    button.interactable = !ok;
    if (!ok) Toast::ShowMessage(Text::Key("toast_request_hint_fail"));
    onAnswered();
}
