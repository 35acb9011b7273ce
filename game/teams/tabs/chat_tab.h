#pragma once

#include <map>

#include "game/online/user_model.h"
#include "game/teams/tabs/team_tab.h"
#include "game/teams/team_logwork_model.h"
#include "game/teams/team_outbox.h"
#include "platform/hosted_db.h"

class BadgeItem;
class GuideVeil;
class Plate;

// The team's log: who came and left, what was said, and who needs a hint. Lines stand in it as soon
// as they are written, by whomever.
class TeamChatTab : public TeamTab {
public:
    Ref<BadgeItem> badgeItemMyTeam;
    Ref<Label> textNameMyTeam;
    Ref<Label> textMembersMyTeam;
    Ref<RecycleList> log;
    Ref<Label> ruler;   // Measures what is said.
    Ref<TextField> chatInput;
    Ref<Button> buttonRequestActive;
    Ref<Component> buttonRequestInActive;
    Ref<Plate> textTimeRequestWating;

    void OnStart() override;
    void OnEnable() override;
    void OnFrame() override;
    void Enter() override;

    void OnShowMyTeam();
    void SendChatMessage();
    void RequestHintClick();

private:
    void LookAgain();
    void ShowHeader();
    void ShowLog();
    float Below() const;
    // A line, and how far its upper edge lies below the log's.
    struct Seen {
        std::string id;
        float place;
    };
    std::vector<Seen> LinesInSight() const;
    void FindPlace(bool isAbove, const std::vector<Seen>& seen);
    void Add(const TeamLogworkModel& entry);
    void Remove(const std::string& id);
    void ReadUnknown();
    void ShowWait();
    bool IsGuiding() const;
    void GuideHelp();   // Once: what the button of a hint request is for.

    std::vector<TeamLogworkModel> entries_;   // Oldest first,
    std::vector<TeamLogworkModel> shown_;     // and those that the log has now.
    std::vector<TeamOutbox::Line> unsent_;    // Below them.
    std::map<std::string, UserModel> users_;
    std::vector<std::string> members_;
    bool hasNotice_ = false;   // Somebody came or left since the team was read.
    platform::HostedDb::Subscription following_;
    enum class Place { Kept, End, FullRequest };
    Place place_ = Place::End;   // Where the log is shown next.
    bool isOld_ = false;         // More has come while a finger held it.
    bool isTyping_ = false;
    float height_ = 0;   // The log's, in the last frame.
    Ref<GuideVeil> guide_;
};
