/*
 * Runs the teams dialog on a made-up clock: its tabs for chat, joining and the player's own team,
 * the page of a single team, and the form for a team's details. Tests on TeamChat have a second
 * player, Bob, whose calls change the team behind the dialog's back; the others open the dialog or
 * the form on a bare stage. They press, type and wait as a player would, then read the labels,
 * rows and places that are shown. Time passes only through the stage, so what is still on its way
 * can be looked at before it arrives.
 */
#include "game/teams/teams_dialog.h"

#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/input/keyboard.h"
#include "engine/program.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/text_field.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/teams/dialogs/team_info_dialog.h"
#include "game/teams/rows/team_facts.h"
#include "game/teams/rows/team_form.h"
#include "game/teams/rows/team_item.h"
#include "game/teams/rows/team_logwork_item.h"
#include "game/teams/tabs/chat_tab.h"
#include "game/teams/tabs/join_tabs.h"
#include "game/teams/tabs/team_tabs.h"
#include "game/ui/feature_button.h"
#include "game/ui/guides/guide_veil.h"
#include "tests/teams/team_game.h"

namespace {

// Needs the player and the realtime db to be set up already. The frames after loading let home
// come up before its DialogController is used.
void ShowTeams(TestStage& stage) {
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Frames(2);
    DialogController::instance->ShowDialog(DialogType::TeamsDialog, DialogShow::REPLACE_CURRENT);
    stage.Step(1);
}

// For tests without the TeamGame fixture, whose constructor sets the level and starts the db
// itself.
void OpenTeams(TestStage& stage) {
    ConfigController::SetLevelMaxReached(60);
    RealtimeDBController::InitRealtimeDB();
    ShowTeams(stage);
}

// The dialog is not open at first, so that a test can prepare the team before it calls Open().
class TeamChat : public TeamGame {
protected:
    void Open() {
        ShowTeams(stage);
        stage.Step(1);
    }
    // Looks the tab up anew on each call, so that it is the right one after the dialog was closed
    // and opened again. It must be open, as instance is followed unchecked.
    TeamChatTab& Chat() {
        return static_cast<TeamChatTab&>(*TeamsDialog::instance->tabs[TeamsDialog::Chat]);
    }
    void Type(const std::string& text) {
        Chat().chatInput->SetText(text);
        // Called by hand after SetText(), so that whoever listens to the field hears of the text
        // as well.
        Chat().chatInput->changed(text);
    }
    void Say(const std::string& text) {
        Type(text);
        Chat().SendChatMessage();
    }
    // "Ann: Hello", from the upper end.
    std::vector<std::string> Rows() {
        std::vector<std::string> rows;
        for (int i = 0; i < Chat().log->Count(); ++i) {
            const auto* row = static_cast<TeamLogworkItem*>(Chat().log->RowAt(i));
            // RowAt() may give nothing for an index, and not every row has both labels. The result
            // can therefore be shorter than Count().
            if (row && row->userName && row->message)
                rows.push_back(row->userName->ShownText() + ": " + row->message->ShownText());
        }
        return rows;
    }
    void BobSays(const std::string& text) {
        bob.teams.ChatTeam(bob.teams.Words(text), [](const auto& entry) { EXPECT_TRUE(entry); });
        stage.Step(1);
    }
};

using Rows = std::vector<std::string>;

}   // namespace

TEST(TeamsDialog, KeepsWhatIsTypedAboveTheKeyboard) {
    const NoPrompts quiet;
    TestStage stage;
    OpenTeams(stage);
    const auto& panel = *TeamsDialog::instance->panel;
    const Rect before = panel.WorldArea();

    // The keyboard asks for this variable by reference, so that a later assignment moves it.
    float height = 480;   // Pixels.
    Keyboard::askVisible = [&] { return height > 0; };
    Keyboard::askHeight = [&] { return height; };
    stage.Frames(2);
    const float edge = Screen::FromPixels({0, Screen::Pixels().y - height}).y;
    // The lower edge stands 16 above the keyboard while the upper one, y + height, stays where it
    // was: the panel gets shorter rather than moving up.
    EXPECT_NEAR(panel.WorldArea().y, edge + 16, 1);
    EXPECT_NEAR(panel.WorldArea().y + panel.WorldArea().height, before.y + before.height, 1);
    // A new team's form would stick out.
    TeamsDialog::instance->Open(TeamsDialog::Create);
    stage.Frames(2);
    const auto* form = TeamsDialog::instance->GetInChildren<TeamForm>().front();
    EXPECT_LT(panel.WorldArea().y, form->txtTypeValue->WorldArea().y);
    TeamsDialog::instance->Open(TeamsDialog::Join);
    height = 0;
    stage.Frames(2);
    EXPECT_NEAR(panel.WorldArea().y, before.y, 1);
    // Both hooks are global and refer to the local height, so they must be gone before it is.
    Keyboard::askVisible = nullptr;
    Keyboard::askHeight = nullptr;
    Program::onEnd();
}

// One line would else push all others out of sight.
TEST(TeamsDialog, MeasuresWhatOthersSayAsItStands) {
    const NoPrompts quiet;
    TestStage stage;
    OpenTeams(stage);
    const auto& chat = static_cast<TeamChatTab&>(*TeamsDialog::instance->tabs[TeamsDialog::Chat]);
    const auto heightOf = [&](const char* message) {
        return TeamLogworkItem::HeightOf({.typeLog = TypeTeamLogWork::CHAT, .message = message},
                                         *chat.ruler);
    };
    // Both texts have the same number of characters, but only the first looks like a tag. If it
    // were obeyed, its line would be measured at size 900 and the heights would differ.
    EXPECT_EQ(heightOf("<size=900>Hello"), heightOf("(size=900)Hello"));
    Program::onEnd();
}

TEST_F(TeamChat, LosesNothingThatIsTyped) {
    Open();
    Say("One");
    EXPECT_EQ(Chat().chatInput->GetText(), "");
    // The leading :: picks the alias, since Rows alone is the fixture's method here. The outer
    // parentheses keep commas between the braces from splitting the macro's arguments.
    EXPECT_EQ(Rows(), (::Rows{"On its way…: One"}));
    Type("Two");   // Before the first one has arrived.
    stage.Step(1);
    EXPECT_EQ(Rows(), (::Rows{"Ann: One"}));
    EXPECT_EQ(Chat().chatInput->GetText(), "Two");

    // The dialog is closed, and what was still on its way doesn't arrive.
    Http::offline = true;
    // "Two" is sent in vain, while "Thr" is only typed. Both have to outlive the dialog: one as a
    // row that can be sent again, the other in the field.
    Say("Two");
    Type("Thr");
    DialogController::instance->CloseCurrentDialog();
    stage.Step(1);
    Http::offline = false;
    Open();
    EXPECT_EQ(Chat().chatInput->GetText(), "Thr");
    EXPECT_EQ(Rows(), (::Rows{"Ann: One", "Not sent. Try again?: Two"}));
    // The failed line is the last row. Sending it again has to turn that row into a sent one, not
    // add another.
    static_cast<TeamLogworkItem*>(Chat().log->RowAt(Chat().log->Count() - 1))->SendAgain();
    stage.Step(1);
    EXPECT_EQ(Rows(), (::Rows{"Ann: One", "Ann: Two"}));
    // Read through Bob's client, so that it proves the line's arrival and not just its display.
    EXPECT_EQ(Log().back().message, "Two");
}

// Who closes the team's page while the answer is on its way.
TEST_F(TeamChat, OpensOnceThePlayerHasJoined) {
    Me().LeaveTeam(TeamId(), [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(20);
    Open();
    // The team comes from Bob, since the player has none after leaving.
    TeamInfoDialog::Open(*bob.teams.Team());
    stage.Step(1);
    auto& info = *DialogController::instance->Current<TeamInfoDialog>();
    info.JoinTeam();
    // Closed before any frame has run, so that the answer to the join finds the page gone and
    // still has to open the chat.
    info.Close();
    stage.Step(1);
    EXPECT_TRUE(Me().HasTeam());
    EXPECT_TRUE(Chat().Active());
}

// A game that was closed meanwhile, too: home looks when it opens.
TEST_F(TeamChat, GoesOnWhenAnotherDialogHasComeAndGone) {
    Open();
    // Held from before the second dialog opens, because Chat() goes through TeamsDialog::instance,
    // and the tab in question is the first dialog's.
    TeamChatTab& chat = Chat();
    auto& dialogs = *DialogController::instance;
    dialogs.ShowDialog(DialogType::TeamsDialog, DialogShow::OVER_CURRENT);
    stage.Frames(2);
    dialogs.CloseCurrentDialog();   // Gone at once.
    stage.Frames(2);
    chat.Enter();
    stage.Step(1);
    EXPECT_TRUE(chat.Active());
}

TEST_F(TeamChat, TellsWhatOthersHaveDecided) {
    Me().LeaveTeam(TeamId(), [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(20);
    TeamModel closed = *bob.teams.Team();
    // With this type JoinTeam() answers Asked, and the player belongs to the team only once its
    // leader accepts.
    closed.joinType = 1;
    bob.teams.ChangeTeamInfor(closed, [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(5);
    Me().JoinTeam(TeamId(),
                  [](const auto& answer) { EXPECT_EQ(answer.joined, TeamClient::Joined::Asked); });
    stage.Frames(5);
    // "1" is the player's own id, as set by the fixture.
    bob.teams.AcceptJoinMyTeam("1",
                               [](auto answer) { EXPECT_EQ(answer, TeamClient::Accepted::Yes); });
    stage.Frames(5);
    const auto openHome = [this] {
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
    };
    const auto news = [] { return HomeController::instance->btnTeam->badge->Active(); };
    openHome();
    EXPECT_TRUE(news());
    EXPECT_TRUE(Me().HasTeam());

    bob.teams.KickUser("1", [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(5);
    // Home is loaded anew each time, since the badge is read from the HomeController that comes
    // with it.
    openHome();
    EXPECT_FALSE(news());
    EXPECT_FALSE(Me().HasTeam());
    Open();
    // Taking the news uses it up. Opening the dialog has done so already, and nothing is left for
    // a second time.
    EXPECT_FALSE(Me().TakeLostTeam()) << "it has been said";

    // Now the player leads a team that must be asked, so the news is another's request: a badge at
    // home, and a mark in the dialog.
    Me().CreateTeam({.name = "Foxes", .joinType = 1}, [](const auto& team) { EXPECT_TRUE(team); });
    stage.Frames(10);
    TeamGuest cid{*world, "3"};
    stage.Frames(3);
    cid.teams.JoinTeam(Me().User().teamId, [](const auto&) {});
    stage.Frames(5);
    openHome();
    EXPECT_TRUE(news());
    Open();
    EXPECT_TRUE(TeamsDialog::instance->asking->Active());
}

TEST_F(TeamChat, ShowsTheWisdomOfWhoBelongsToItNow) {
    UserModel ann = Me().User();
    ann.score = 50;
    RealtimeDBController::Player().SetUserModel(
        ann, [](bool ok) { EXPECT_TRUE(ok); }, true);
    Open();
    // Read with the player's 50 already counted. Raising that to 90 must add 40, whatever the
    // others bring along.
    const int before = Me().Team()->score;
    ann.score = 90;
    RealtimeDBController::Player().SetUserModel(
        ann, [](bool ok) { EXPECT_TRUE(ok); }, true);
    // Changing to the tab has to bring the new sum, both into the team's model and onto the label,
    // though the dialog was open all the while.
    TeamsDialog::instance->Open(TeamsDialog::MyTeam);
    stage.Step(1);
    EXPECT_EQ(Me().Team()->score, before + 40);
    const auto& tab =
        static_cast<TeamMyTeamTab&>(*TeamsDialog::instance->tabs[TeamsDialog::MyTeam]);
    EXPECT_EQ(tab.facts->teamCalmness->ShownText(), std::to_string(before + 40));
}

TEST_F(TeamChat, OpensAtAFullRequestAndStaysWhereThePlayerReads) {
    BeHelped();
    for (int i = 0; i < 20; ++i)
        BobSays(Join("Line ", i));
    Open();
    // True while a button for claiming is on show, which needs the row as well as the button to be
    // active. It stands for the place in the log: the request lies above twenty later lines, so
    // that it is out of sight at the lower end.
    const auto claims = [this] {
        const auto rows = Chat().GetInChildren<TeamLogworkItem>();
        return std::ranges::any_of(rows, [](const TeamLogworkItem* row) {
            return row->Active() && row->claimButton && row->claimButton->Active();
        });
    };
    EXPECT_TRUE(claims());
    BobSays("Another one");
    EXPECT_TRUE(claims());
    // One's own line does move the log to its end, unlike Bob's before, and the request leaves the
    // view.
    Say("My own one");
    EXPECT_FALSE(claims());
    EXPECT_EQ(Rows().back(), "On its way…: My own one");
}

TEST_F(TeamChat, ShowsWhatOneAnswersAboveTheKeyboard) {
    for (int i = 0; i < 20; ++i)
        BobSays(Join("Line ", i));
    Open();
    const auto lowest = [this] { return Rows().empty() ? "" : Rows().back(); };
    const auto isSeen = [this](int row) {
        // The place is measured along the list's height, from 0 at one edge to Size().y at the
        // other. A row outside that range is out of sight.
        const float place = Chat().log->PlaceOf(row);
        return place >= 0 && place < Chat().log->Size().y;
    };
    const int last = Chat().log->Count() - 1;
    ASSERT_TRUE(isSeen(last));
    Keyboard::askVisible = [] { return Keyboard::Height() > 0; };
    float height = 0;
    Keyboard::askHeight = [&height] { return height; };
    // Each height shortens the list again, so the last line has to be brought back into view every
    // time and not just when the keyboard first appears.
    for (const float grown : {200.0f, 480.0f, 520.0f}) {   // It slides in.
        height = grown;
        stage.Frames(2);
        EXPECT_TRUE(isSeen(last)) << grown;
    }
    BobSays("Another one");
    EXPECT_TRUE(isSeen(last + 1));
    EXPECT_EQ(lowest(), "Ann: Another one");

    // Who looks something up stays there.
    Chat().log->JumpTo(3);
    // From 520 to 480 the list changes its size once more. If it went to the end on each change,
    // row 3 would be lost.
    height = 480;
    stage.Frames(2);
    EXPECT_TRUE(isSeen(3));
    Keyboard::askVisible = nullptr;
    Keyboard::askHeight = nullptr;
}

// The oldest ones go when others come.
TEST_F(TeamChat, KeepsTheLinesInPlaceThatOneReads) {
    for (int i = 0; i < 55; ++i)
        BobSays(Join("Line ", i));
    Open();
    Chat().log->JumpTo(20);
    stage.Frames(2);
    // Finds a row by its words, because its index changes when older lines are dropped: if three
    // go, row 20 becomes row 17. The numbered lines differ from each other, so the words fit one
    // row. -1 means that none shows them.
    const auto placeOf = [this](const std::string& words) {
        for (int i = 0; i < Chat().log->Count(); ++i) {
            const auto* row = static_cast<TeamLogworkItem*>(Chat().log->RowAt(i));
            if (row && row->message && row->message->ShownText() == words)
                return Chat().log->PlaceOf(i);
        }
        return -1.0f;
    };
    const std::string read =
        static_cast<TeamLogworkItem*>(Chat().log->RowAt(20))->message->ShownText();
    const float before = placeOf(read);
    for (int i = 0; i < 3; ++i)
        BobSays("Another one");
    // Half a unit allows for rounding; a shift by a whole line would be far more.
    EXPECT_NEAR(placeOf(read), before, 0.5f);
}

TEST_F(TeamChat, LeavesNoRefusedJoinBehind) {
    Me().LeaveTeam(TeamId(), [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(20);
    Open();
    // Tells each visible team with the state of its button. A row with neither a join nor a
    // pending button counts as closed.
    const auto rows = [] {
        std::vector<std::string> rows;
        for (const auto* row : TeamsDialog::instance->GetInChildren<TeamItemInTeamDL>())
            if (row->Active())
                rows.push_back(row->teamName->ShownText() + (row->joinButton->Active() ? " join"
                                                             : row->pendingButton->Active()
                                                                 ? " pending"
                                                                 : " closed"));
        return rows;
    };
    // Opens the first team's page and joins from there. At least one row must be listed, as
    // front() is taken unchecked.
    const auto join = [this] {
        auto& row = *TeamsDialog::instance->GetInChildren<TeamItemInTeamDL>().front();
        row.OnViewTeamButtonClick();
        stage.Step(1);
        DialogController::instance->Current<TeamInfoDialog>()->JoinTeam();
        stage.Step(1);
    };
    ASSERT_EQ(rows(), ::Rows{"Owls join"});
    auto& list = static_cast<TeamJoinTab&>(*TeamsDialog::instance->tabs[TeamsDialog::Join]);
    list.ifdValueSearch->SetText(" ");
    list.SearchTeam();
    stage.Step(1);
    EXPECT_EQ(rows(), ::Rows{"Owls join"}) << "a blank looks for nothing";
    TeamModel team = *bob.teams.Team();
    // Sends team as it stands at the call, so that the edits below take effect with the next
    // change().
    const auto change = [&] {
        bob.teams.ChangeTeamInfor(team, [](bool ok) { EXPECT_TRUE(ok); });
        stage.Frames(5);
    };

    Http::offline = true;
    join();
    // Without an answer nothing has been refused, so the page stays for another try.
    EXPECT_TRUE(DialogController::instance->Current<TeamInfoDialog>()) << "it may go on";
    Http::offline = false;
    DialogController::instance->CloseCurrentDialog();
    stage.Step(1);

    // Far above the player's 60. The list still offers the team, and only the refusal tells it
    // better: the page closes and the row loses its button.
    team.requiredLevel = 2000;
    change();
    join();
    EXPECT_FALSE(DialogController::instance->Current<TeamInfoDialog>());
    EXPECT_EQ(rows(), ::Rows{"Owls closed"});

    // A request is declined while the list is open.
    team.requiredLevel = 0;
    team.joinType = 1;
    change();
    // Entering the tab again loads the list, which would otherwise still show the team as closed.
    TeamsDialog::instance->tabs[TeamsDialog::Join]->Enter();
    stage.Step(1);
    join();
    EXPECT_EQ(rows(), ::Rows{"Owls pending"});
    bob.teams.DeclineJoinMyTeam("1", [](bool ok) { EXPECT_TRUE(ok); });
    // Nobody touches the list here; within these seconds it has to notice by itself that the
    // request is gone.
    stage.Step(6);
    EXPECT_EQ(rows(), ::Rows{"Owls join"});

    // Bob is the last member, so the team ends with him. Its row is still there to be pressed, and
    // must vanish after the attempt.
    bob.teams.LeaveTeam(TeamId(), [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(20);
    join();
    EXPECT_EQ(rows(), ::Rows{});
}

// Neighbours live only in a world of one machine.
TEST_F(TeamChat, PromisesThoseWhomOneMeets) {
    EXPECT_EQ(TeamGuide::WhomOneMeets(), Text::Key("guide_team_message_0"));
    // The game has to be ended before the db is exchanged, and started again on the new one. The
    // first answer came from the fixture's hosted db, this one comes from the local one.
    Program::onEnd();
    platform::services.db = &platform::LocalDb();
    CUtils::SetIDLanguage(0);
    RealtimeDBController::InitRealtimeDB();
    Scenes::onLoaded(0);
    EXPECT_EQ(TeamGuide::WhomOneMeets(), Text::Key("guide_team_message_garden"));
}

// Else its button would lie on the portraits that who first joins chooses from.
TEST_F(TeamChat, ExplainsHelpOnceNothingLiesOverIt) {
    bob.teams.RequestHint([](bool ok) { EXPECT_TRUE(ok); });
    // The fixture sets this to true, which keeps the choice of portraits away. Here that dialog is
    // wanted, lying over the chat.
    Prefs::IsShowProfileSettingOnFirstTeamDaily = false;
    Open();
    const auto isExplained = [] {
        return !TeamsDialog::instance->GetInChildren<GuideVeil>().empty();
    };
    auto& dialogs = *DialogController::instance;
    ASSERT_TRUE(dialogs.IsDialogShowing(DialogType::ProfileSettingDialog));
    // Long enough for the chat to look again, and so to show that it holds back because of the
    // dialog and not for lack of time.
    stage.Step(12);   // The chat looks again.
    EXPECT_FALSE(isExplained());
    dialogs.CloseCurrentDialog();
    stage.Step(2);
    ASSERT_TRUE(isExplained());
    const GuideVeil& guide = *TeamsDialog::instance->GetInChildren<GuideVeil>().front();
    const Rect asked = guide.Asked()->WorldArea(), note = guide.message->WorldArea();
    // The note may not cover what it explains, yet has to stay near it: no overlap, and less than
    // 200 between their middles.
    EXPECT_TRUE(note.Cut(asked).Empty());
    EXPECT_LT(std::abs(note.Middle().y - asked.Middle().y), 200);
}

// As without a network, when it was never filled.
TEST(TeamForm, KeepsItsLevelsWithinTheirTable) {
    TestStage stage;
    auto& form = stage.Open<TeamForm>("team_form");
    form.ifdTeamNameValue->SetText("Owls");
    // Nothing has been filled in yet, so a step back starts from the lowest level and must stay at
    // 0.
    form.BackLevelClick();
    EXPECT_EQ(form.Read()->requiredLevel, 0);
    // A value beyond every step. Next leaves it alone instead of overflowing, and Back goes down
    // to 3000, not to one less.
    form.Fill({.name = "Owls", .requiredLevel = std::numeric_limits<int>::max()});
    form.NextLevelClick();
    EXPECT_EQ(form.Read()->requiredLevel, std::numeric_limits<int>::max());
    form.BackLevelClick();
    EXPECT_EQ(form.Read()->requiredLevel, 3000);
}
