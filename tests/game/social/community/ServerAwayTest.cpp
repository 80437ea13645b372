#include "engine/objects/Log.h"
#include "engine/ui/InputField.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/social/teams/Teams.h"

// Only the game's server can't be reached, or it is slow. The game must not treat data as missing that it couldn't
// load, and a button that fails must not cost anything.

namespace {

constexpr char kOwn[] = "700";
constexpr char kOther[] = "701";

void PlantTeams(Game& game, bool isMember) {
  Teams::Plant(game, kOwn, {{"61"}, {isMember ? "57" : "62", Social::kLevel}, {"64"}, {"65"}, {"66"}, {"67"}});
  Teams::Plant(game, kOther, {{"63"}});
}

void FillForm() {
  CreateTeamPanel::THIS->TeamName->SetText("Jam Tarts");
  CreateTeamPanel::THIS->TeamDescription->SetText("Help and have fun!");
  CreateTeamPanel::THIS->SetChangeTeamIcon(3);
}

TEST(ServerAway, MemberKeepsTheTeamAndCannotFoundAnother) {
  for (const bool isSlow : {false, true}) {
    SCOPED_TRACE(isSlow);
    Play({.data = Social::Member().Coins(9000)}, [&](Game& game) {
      isSlow ? game.Cloud().SetDelay(1.5) : game.Cloud().GoOffline();
      LevelRoad::GoHome(game);
      PlantTeams(game, true);
      Social::OpenCommunity(game);
      if (CreateTeamPanel::THIS) {
        FillForm();
        CreateTeamPanel::THIS->CreateBtnClick();
        game.Advance(2);
      }
      EXPECT_EQ(Chat::Coins(game), 9000);
      EXPECT_EQ(game.Shows(Terms::Get("cloud.away")), !isSlow);

      game.Cloud().SetDelay(0).GoOnline();
      if (!isSlow) {
        // The player's record hasn't arrived yet when they try to join another team.
        game.Open("AboutJoinTeamPopup");
        AboutJoinTeamPopup::THIS->SetData(AllTeams::ToRecord(Teams::Stored(game, kOther)));
        AboutJoinTeamPopup::THIS->AboutJoinClick();
        AboutJoinTeamPopup::THIS->CloseClick();
      }
      game.Until("his team's chat", [] { return Teams::OpenTab() == CommunityTabController::kChatTab; }, 6);
      EXPECT_EQ(game.Prefs().GetText("CurrentUser_TeamID"), kOwn);
      EXPECT_EQ(Teams::TeamOf(game, "57"), kOwn);
      game.Until("all teams", [] { return AllTeams::GetTeamDetail(kOther) != nullptr; });
      Teams::Open(game, kOther);
      game.Tap("join");
      game.UntilPopup("ChangeTeamPopup");
    });
  }
}

TEST(ServerAway, TeamButtonsSaySoAndCostNothing) {
  const struct {
    const char* what;
    bool isMember;
    std::function<void(Game&)> prepare;
    std::function<void(Game&)> press;
  } buttons[] = {
      {"founding a team", false, [](Game&) { FillForm(); }, [](Game& game) { game.Tap("create/create"); }},
      {"joining one", false, [](Game& game) { Teams::Open(game, kOther); }, [](Game& game) { game.Tap("join"); }},
      {"leaving it", true, [](Game&) {}, [](Game&) { LBPopupManager::THIS->LeaveTeam(nullptr); }},
      {"asking it for lives", true, [](Game&) {}, [](Game& game) { game.Tap("ask"); }},
      {"talking to it", true, [](Game&) {}, [](Game& game) { Chat::Write(game, "Hello"); }}};
  for (const bool isMember : {false, true}) {
    Play({.data = Social::Member().Coins(9000)}, [&](Game& game) {
      PlantTeams(game, isMember);
      Social::Arrive(game);
      Social::OpenCommunity(game);
      Chat::UntilLoaded(game);
      for (const auto& button : buttons) {
        if (button.isMember != isMember) continue;
        SCOPED_TRACE(button.what);
        button.prepare(game);
        game.Cloud().GoOffline();
        button.press(game);
        Teams::ExpectToast(game, "cloud.away");
        game.Cloud().GoOnline();
        EXPECT_EQ(Chat::Coins(game), 9000);
        EXPECT_EQ(CurrentUser::User()->TeamID, isMember ? kOwn : "");
        EXPECT_FALSE(game.Find("restTime"));
        if (isMember) continue;
        button.press(game);
        game.Until(button.what, [] { return !CurrentUser::User()->TeamID.empty(); });
        EXPECT_EQ(Chat::Coins(game), 9000 - (button.what == buttons[0].what ? Social::kCoins : 0));
        return;
      }
    });
  }
}

TEST(ServerAway, TeamEventsWaitInsteadOfLookingEnded) {
  const struct {
    const char* event;
    int day;
    const char* button;
    const char* popup;
  } cases[] = {{"TeamTournamentEvent", 5, "tournamentButton/face", "TeamTournamentInfoPopUp"},
               {"TeamTreasureEvent", 1, "treasureButton/face", "TeamTreasureInfoPopUp"},
               {"TeamQuestEvent", 2, "teamQuestButton/face", "TeamQuestEventInfoPopUp"}};
  for (const auto& event : cases) {
    SCOPED_TRACE(event.event);
    Play({.data = Social::Member().Level(60)}, [&](Game& game) {
      game.Cloud().GoOffline();
      TeamEventPlay::ComeHome(game, event.event, InMarch(event.day));
      PlantTeams(game, true);
      game.Tap(event.button);
      Teams::ExpectToast(game, "cloud.away");
      EXPECT_TRUE(PopupManager::Instance->OpenPopups().empty());
      game.Cloud().GoOnline();
      game.Until("his record", &CurrentUser::IsCurrentUserLoaded, 6);
      game.Advance(2);
      game.Tap(event.button);
      game.UntilPopup(event.popup);
      EXPECT_FALSE(game.Shows(Terms::Get("event.ended")));
    });
  }
}

TEST(ServerAway, AnEmptyWindowSaysWhyAndFillsAsSoonAsItIsBack) {
  // A new player has no team chat. For all others, opening it also loads the players.
  Play({.data = Player().Level(3)}, [](Game& game) {
    game.Cloud().GoOffline();
    LevelRoad::GoHome(game);
    Social::OpenCommunity(game);
    game.Tap("playersTab");
    game.UntilShows(Terms::Get("cloud.away"), 4);
    game.Advance(5);
    game.Cloud().GoOnline();
    game.Until("the best players", [&] { return !game.Shows(Terms::Get("cloud.away")); }, 6);
  });
  Play({.data = Social::Member()}, [](Game& game) {
    game.Cloud().GoOffline();
    LevelRoad::GoHome(game);
    PlantTeams(game, true);
    Social::OpenCommunity(game);
    for (const char* const tab : {"friendsTab", "playersTab", "teamsTab"}) {
      game.Tap(tab);
      game.UntilShows(Terms::Get("cloud.away"), 4);
      EXPECT_FALSE(game.Shows(Terms::Get("teams.nothing")));
    }
    int complaints = 0;
    Log::OnLine.Add(Forever(), [&](LogKind kind, const std::string&) { complaints += kind >= LogKind::Warning; });
    game.Advance(20);
    EXPECT_EQ(complaints, 0) << "a long absence fills no log";
    game.Cloud().GoOnline();
    game.Until("the best teams", [&] { return !game.Shows(Terms::Get("cloud.away")); }, 6);
    game.Advance(1);
    EXPECT_TRUE(game.Find("teamsPanel/cake"));
    EXPECT_TRUE(game.Find("chatTab")) << "his team is known too";
    EXPECT_FALSE(game.Shows(Terms::Get("teams.nothing")));
  });
  Play({.data = Social::Member().With(DBKeys::InboxLivesKey, 1)}, [](Game& game) {
    game.Cloud().GoOffline();
    LevelRoad::GoHome(game);
    game.Cloud().SeedText(R"({"FBLeaderBoardNew/LeaderBoard/LBLivesData/57": {"500": "61:Ann"}})");
    TeamChatGenerator::instance->MailBoxPanelOn();
    game.UntilShows(Terms::Get("cloud.away"));
    EXPECT_EQ(game.Text("total"), "1");
    game.Cloud().GoOnline();
    game.UntilShows("Ann", 6);
    EXPECT_EQ(game.Text("total"), "1");
  });
}

}  // namespace
