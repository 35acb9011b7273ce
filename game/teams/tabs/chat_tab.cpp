/*
 * Keeps a live view of a team's log and lets the player write or ask for a hint. Entries come from
 * the fetch in Enter and from the subscription started there. Both end up in entries_, then
 * ReadUnknown loads the authors it lacks, and ShowLog picks what goes into shown_, adds the
 * outbox's unsent lines and lets FindPlace settle the scroll position. The list asks for rows by
 * index, so its count has to match shown_ and unsent_ together. While a finger drags the log or
 * the guide is open, the rows stay as they are.
 */
#include "game/teams/tabs/chat_tab.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/input/keyboard.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/text_field.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller.h"
#include "game/state/prefs_online.h"
#include "game/teams/badge_item.h"
#include "game/teams/dialogs/team_info_dialog.h"
#include "game/teams/rows/team_logwork_item.h"
#include "game/teams/team_client.h"
#include "game/teams/team_help.h"
#include "game/teams/teams_dialog.h"
#include "game/ui/guides/guide_veil.h"
#include "game/ui/show_name.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamChatTab, Component, hasMainButton, badgeItemMyTeam, textNameMyTeam,
            textMembersMyTeam, log, ruler, chatInput, buttonRequestActive, buttonRequestInActive,
            textTimeRequestWating, OnShowMyTeam, SendChatMessage, RequestHintClick)

namespace {

// How many of the newest are shown, counted apart. Hint requests count towards neither.
constexpr int kMostNotices = 21, kMostWords = 51;
// With no more than this below the view, the log still counts as being at its end.
constexpr float kAtEnd = 60;
// How far the guide's message stands from the button it explains.
constexpr float kClear = 170;
constexpr float kLooksAgain = 10;   // Seconds: lines grow old, and members go.

}   // namespace

void TeamChatTab::OnStart() {
    // Rows first run through shown_, then through unsent_: with 30 shown, row 31 is unsent_[1].
    // The reference points into those vectors, so it holds only until ShowLog fills them anew.
    const auto entryAt = [this](int row) -> const TeamLogworkModel& {
        const int sent = static_cast<int>(shown_.size());
        return row < sent ? shown_[row] : unsent_[row - sent].words;
    };
    log->layoutOf = [entryAt](int row) { return TeamLogworkItem::LayoutOf(entryAt(row)); };
    log->heightOf = [this, entryAt](int row) {
        return TeamLogworkItem::HeightOf(entryAt(row), *ruler);
    };
    log->fillRow = [this, entryAt](Component& row, int index) {
        const TeamLogworkModel& entry = entryAt(index);
        // The same measure that heightOf gives the list, so row and gap agree.
        row.size.y = TeamLogworkItem::HeightOf(entry, *ruler);
        auto& item = static_cast<TeamLogworkItem&>(row);
        item.onAnswered = [this] { Enter(); };
        const int unsent = index - static_cast<int>(shown_.size());
        // ShowLog lets in only entries whose owner is in users_, so the lookup finds a user and
        // doesn't insert an empty one.
        unsent < 0 ? item.Init(entry, users_[entry.ownerId])
                   : item.InitUnsent(entry, unsent_[unsent].isOnWay);
    };
    chatInput->SetText(TeamOutbox::Draft);
    Listen(chatInput->changed, [](const std::string& text) { TeamOutbox::Draft = text; });
    Listen(chatInput->submitted, [this](const std::string&) { SendChatMessage(); });
    Listen(TeamOutbox::onSent, [this](const TeamLogworkModel& entry) { Add(entry); });
    Listen(TeamOutbox::onFailed, [this] { ShowLog(); });
    // ShowLog puts off its work during a drag and notes that in isOld_. Here it catches up.
    Listen(log->dragEnd, [this] {
        if (isOld_) ShowLog();
    });
    CallEvery("ShowWait", 0, 1, [this] { ShowWait(); });
    CallEvery("LookAgain", kLooksAgain, kLooksAgain, [this] { LookAgain(); });
}

// Home has told that the request is full.
void TeamChatTab::OnEnable() {
    // The next ShowLog goes to the player's own filled request, or to the end if there is none.
    place_ = Place::FullRequest;
}

// The device's keyboard takes room from below. What one answers stays in sight.
void TeamChatTab::OnFrame() {
    const bool isTyping = Keyboard::Visible() && Keyboard::Height() > 0;
    // True only in the frame in which the keyboard appears, as the exchange yields the state of
    // the frame before.
    const bool begins = !std::exchange(isTyping_, isTyping) && isTyping;
    const float height = log->Size().y, lost = std::exchange(height_, height) - height;
    // Taking lost away gives what lay below before the height changed. From 900 to 500, lost is
    // 400. If 420 lies below now, it was 20, within kAtEnd, so the log goes back to its end.
    if (begins || (lost != 0 && Below() - lost <= kAtEnd)) log->SetScrollPosition({0, 0});
}

// How much of the log lies below what is seen.
float TeamChatTab::Below() const {
    // The place after the last row is that row's lower edge, measured from the log's upper one.
    return log->PlaceOf(log->Count()) - log->Size().y;
}

void TeamChatTab::Enter() {
    // New rows would pull away the one whose button the guide explains.
    if (IsGuiding()) return;
    TeamClient& me = TeamClient::Own();
    ShowHeader();
    following_ = me.Follow(IfAlive([this](const TeamLogworkModel& entry) { Add(entry); }),
                           IfAlive([this](const std::string& id) { Remove(id); }));
    me.FetchMyTeam(IfAlive([this, &me](const std::optional<TeamModel>& team) {
        if (!team && me.HasTeam()) return;   // It can't be read. `LookAgain` tries it again.
        if (!team) return Host().Open(TeamsDialog::Join);   // Removed meanwhile.
        ShowHeader();
        // LookAgain compares against this to tell whether anybody has come or gone.
        members_ = team->userIds;
        // Runs side by side with the reading of the log. Whichever answers first, ReadUnknown asks
        // for the authors still lacking in users_.
        me.GetListUserModel(team->userIds, IfAlive([this, &me](const TeamClient::Users& users) {
                                for (const UserModel& user : users)
                                    users_[user.id] = user;
                                me.UpdateScoreTeam(users);
                            }));
        me.GetTeamLogWork(IfAlive([this](const std::optional<TeamClient::Log>& entries) {
            Host().HideLoading();
            if (!entries) return;
            // Has to be sorted by id, since Add finds the place of a new entry by binary search.
            entries_ = *entries;
            TeamOutbox::Settle(entries_);
            ReadUnknown();
        }));
    }));
}

// The log comes by itself: only the team is read, a small record.
void TeamChatTab::LookAgain() {
    if (!Active() || IsGuiding()) return;
    TeamClient::Own().FetchMyTeam(IfAlive([this](const std::optional<TeamModel>& team) {
        // Asked once more, as the player may have turned to another tab while the answer was on
        // its way.
        if (!Active()) return;
        // A changed member list needs users and log read anew. Otherwise filtering again is enough
        // to drop lines that have grown too old.
        if (!team || team->userIds != members_) return Enter();
        ShowHeader();
        ShowLog();
    }));
}

void TeamChatTab::ShowHeader() {
    const auto& team = TeamClient::Own().Team();
    // Works on the team that the client holds, so Enter can fill the header before its fetch
    // answers.
    if (!team) return;
    badgeItemMyTeam->Init(team->avata, false);
    textNameMyTeam->SetText(ShownName(team->name, "team"));
    textMembersMyTeam->SetText(
        DataMultiLanguage::Get("teams_dialog_members", team->GetNumUser(), team->maxMember));
}

// Who has left is no member any more.
void TeamChatTab::ReadUnknown() {
    std::vector<std::string> unknown;
    for (const TeamLogworkModel& entry : entries_)
        if (!users_.contains(entry.ownerId) &&
            std::ranges::find(unknown, entry.ownerId) == unknown.end())
            unknown.push_back(entry.ownerId);
    // Called even if nobody is unknown, because ShowLog hangs on the answer. An owner who isn't
    // found stays out of users_, and their entries stay hidden.
    TeamClient::Own().GetListUserModel(unknown, IfAlive([this](const TeamClient::Users& users) {
                                           for (const UserModel& user : users)
                                               users_[user.id] = user;
                                           ShowLog();
                                       }));
}

void TeamChatTab::ShowLog() {
    isOld_ = log->Dragged();   // A finger holds the lines where they are.
    if (IsGuiding() || isOld_) return;
    // Has to come before shown_ is cleared: the places belong to the old rows.
    const std::vector<Seen> seen = LinesInSight();
    const bool isAbove = log->Count() > 0 && Below() > kAtEnd;
    shown_.clear();
    int notices = 0, words = 0;
    // From the newest back, so that the limits cut off the oldest. The order is turned round again
    // below.
    for (const TeamLogworkModel& entry : std::views::reverse(entries_)) {
        if (!users_.contains(entry.ownerId) || !TeamLogworkItem::IsShown(entry)) continue;
        // Chat lines count as words, and the 52nd from the end is left out. A hint request stops
        // at the comparison before notices is raised, so it is never cut. Hidden entries were
        // skipped above and use up nothing.
        if (entry.typeLog == TypeTeamLogWork::CHAT
                ? ++words > kMostWords
                : entry.typeLog != TypeTeamLogWork::REQUEST_HINT && ++notices > kMostNotices)
            continue;
        shown_.push_back(entry);
    }
    std::ranges::reverse(shown_);
    unsent_ = TeamOutbox::Lines();
    log->SetCount(static_cast<int>(shown_.size() + unsent_.size()));
    FindPlace(isAbove, seen);
    // GuideHelp sets this once it has really shown itself. Until then each new showing of the log
    // tries again.
    if (!Prefs::IsShowShowHelpRequestHint) GuideHelp();
}

// The lowest one first.
std::vector<TeamChatTab::Seen> TeamChatTab::LinesInSight() const {
    std::vector<Seen> seen;
    for (int row = static_cast<int>(shown_.size()) - 1; row >= 0; --row) {
        const float place = log->PlaceOf(row);
        // A row that is only partly visible counts, too: it begins above the lower edge, and the
        // next one begins below the upper edge.
        if (place < log->Size().y && log->PlaceOf(row + 1) > 0)
            seen.push_back({shown_[row].id, place});
    }
    return seen;
}

// Who reads above isn't torn away by what others say, nor by the oldest lines, which go.
void TeamChatTab::FindPlace(bool isAbove, const std::vector<Seen>& seen) {
    // A wish for a place serves one showing. After that the log keeps where it is.
    const Place place = std::exchange(place_, Place::Kept);
    const auto full = std::ranges::find_if(shown_, [](const TeamLogworkModel& entry) {
        return entry.ownerId == TeamClient::Own().User().id && entry.IsDoneHelpHint();
    });
    if (place == Place::FullRequest && full != shown_.end())
        return log->JumpTo(static_cast<int>(full - shown_.begin()));
    // Whoever was at the end follows new lines, and a wish for the end wins over reading above.
    if (place != Place::Kept || !isAbove) return log->SetScrollPosition({0, 0});
    // The lowest line that still exists goes back to where it stood. If it was row 40 at 300 and
    // five older ones have gone, it is row 35 now and is put at 300 again. If none is left, the
    // scroll position isn't touched.
    for (const Seen& line : seen) {
        const auto found = std::ranges::find(shown_, line.id, &TeamLogworkModel::id);
        if (found == shown_.end()) continue;
        const Vec2 velocity = log->velocity;
        log->JumpTo(static_cast<int>(found - shown_.begin()), 0, line.place);
        log->velocity = velocity;   // It glides on.
        return;
    }
}

// The guide has lifted a row.
bool TeamChatTab::IsGuiding() const {
    return guide_ && guide_->IsOpen();
}

void TeamChatTab::GuideHelp() {
    const std::string me = TeamClient::Own().User().id;
    // Searched from the back: the newest request of somebody else.
    const auto asks =
        std::ranges::find_if(shown_.rbegin(), shown_.rend(), [&](const TeamLogworkModel& entry) {
            return entry.typeLog == TypeTeamLogWork::REQUEST_HINT && entry.ownerId != me;
        });
    // Nothing else may lie over the chat: the guide would shine through.
    const bool isSeen = Host().IsIdle() && DialogController::instance->current == &Host();
    if (asks == shown_.rend() || !isSeen) return;
    // Turns the reverse position into an index: with 10 rows and a match in the last, the distance
    // is 10 and the row 9.
    const int row = static_cast<int>(shown_.rend() - asks) - 1;
    log->JumpTo(row);
    auto* request = static_cast<TeamLogworkItem*>(log->RowAt(row));
    // Without a row the guide isn't marked as shown, so a later ShowLog can try again.
    if (!request) return;
    Prefs::IsShowShowHelpRequestHint = true;
    guide_ = Host().Spawn<GuideVeil>("help_guide");
    guide_->AskFor(*request->btnHelp, Text::Key("team_guide_help"));
    // What it says stands clear of the button.
    const float place = guide_->FromWorld(request->btnHelp->WorldPosition()).y;
    // Moves towards the guide's zero line: a button at 200 puts the message at 30, one at -200
    // puts it at -30.
    guide_->message->position.y = place + (place > 0 ? -kClear : kClear);
    guide_->Listen(guide_->touchedBeside, [guide = guide_] { guide->Close(); });
}

// New, or known and changed: a hint request fills.
void TeamChatTab::Add(const TeamLogworkModel& entry) {
    TeamOutbox::Settle({entry});
    // A changed entry replaces the one with its id. A player has one hint request at most, so a
    // new one also ousts their older one under another id.
    std::erase_if(entries_, [&](const TeamLogworkModel& old) {
        return old.id == entry.id || (entry.typeLog == TypeTeamLogWork::REQUEST_HINT &&
                                      old.typeLog == entry.typeLog && old.ownerId == entry.ownerId);
    });
    // Keeps entries_ sorted by id, even if an entry comes late.
    entries_.insert(std::ranges::upper_bound(entries_, entry.id, {}, &TeamLogworkModel::id), entry);
    using enum TypeTeamLogWork;
    hasNotice_ |= entry.typeLog == JOIN_TEAM || entry.typeLog == LEAVE_TEAM;
    // The first one plans the call, and those that follow are only stored, so a burst leads to one
    // reading and one showing.
    if (HasCall("ReadUnknown")) return;   // Many come at once after a gap.
    CallLater("ReadUnknown", 0, [this] {
        ReadUnknown();
        // A join or leave makes members_ out of date. LookAgain sees the difference and enters
        // anew.
        if (std::exchange(hasNotice_, false)) LookAgain();
    });
}

// Somebody asks for a hint anew, or was forgotten.
void TeamChatTab::Remove(const std::string& id) {
    if (std::erase_if(entries_, [&](const TeamLogworkModel& entry) { return entry.id == id; }))
        ShowLog();
}

void TeamChatTab::OnShowMyTeam() {
    if (const auto& team = TeamClient::Own().Team()) TeamInfoDialog::Open(*team);
}

void TeamChatTab::SendChatMessage() {
    const std::string text(Letters::Trimmed(chatInput->GetText()));
    // Blanks alone are not sent, and stay in the field.
    if (text.empty() || !TeamClient::Own().HasTeam()) return;
    chatInput->Clear();
    TeamOutbox::Draft = "";
    TeamOutbox::Send(text);
    // Own words bring the log to its end, even for who reads above. If a finger holds it now, the
    // wish waits for the next showing.
    place_ = Place::End;
    ShowLog();
}

void TeamChatTab::RequestHintClick() {
    // Locked until the answer, so that two requests can't run at once.
    buttonRequestActive->interactable = false;
    const auto answered = [this](bool ok) {
        buttonRequestActive->interactable = true;
        if (!ok) Toast::ShowMessage(Text::Key("toast_request_hint_fail"));
        // At once, not only with the next tick of the second.
        ShowWait();
        if (!ok) return;
        place_ = Place::End;
        ShowLog();
    };
    TeamHelp::Ask(buttonRequestActive->WorldPosition(), IfAlive(answered));
}

void TeamChatTab::ShowWait() {
    const int left = TeamHelp::SecondsUntilNext();
    // The two buttons take turns: at 0 the one that asks is there, with 90 seconds left the
    // inactive one.
    buttonRequestActive->SetActive(left == 0);
    buttonRequestInActive->SetActive(left > 0);
    textTimeRequestWating->SetText(TimeText::FormatTimeEndDefaut(left));
}
