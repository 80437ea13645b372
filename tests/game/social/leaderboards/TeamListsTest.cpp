#include "engine/device/System.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/teams/AllTeamsListener.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/social/leaderboards/RecyclableScroller_LBUserDetails.h"
#include "game/social/leaderboards/RecyclableScroller_TeamDetails.h"
#include "game/social/teams/FindTeamScroller.h"
#include "game/social/teams/JoinTeamScroller.h"
#include "game/social/teams/TeamManager.h"
#include "tests/game/social/teams/Teams.h"

namespace {

template <class Board>
Board& Shown() {
  return *Scenes::FindOne<Board>(false);
}

// Adds teams with higher scores than those of a new database. Every fifteenth team is full, and the one after it
// requires a higher level than the player's.
void PlantManyTeams(Game& game, int count) {
  std::vector<std::string> teams;
  for (int number = 0; number < count; ++number) {
    const Fields fields = {{"TeamID", Concat(5000 + number)},
                           {"TeamName", Concat("Club ", number)},
                           {"TeamUserIDs", "1"},
                           {"TeamScore", 90000 - number},
                           {"Member", number == 1        ? 31
                                      : number % 15 == 0 ? 30
                                                         : 1},
                           {"RequiredLevel", number % 15 == 1 ? 26 : 25}};
    teams.push_back(Concat("\"", Teams::PathOf(Concat(5000 + number)),
                           "\":", FieldJson::Write(TeamDetail(fields, "").ToDictionary()).ToText()));
  }
  game.Cloud().SeedText(Concat("{", Strings::Join(teams, ","), "}"));
}

TEST(TeamListener, CountsAsLoadedOnlyWithAllTeamsAndStartsAgainAfterAFailedStart) {
  const auto body = [](Game& game) {
    PlantManyTeams(game, 150);
    AllTeamsListener::WaitTeamListenig(1);
    game.SetOnline(false);
    game.Advance(2);
    game.SetOnline(true);
    game.Advance(2);
    EXPECT_FALSE(AllTeams::isTeamsLoaded());
    size_t held = 0;
    AllTeamsListener::WaitTeamListenig(0, {Forever(), [&] { held = AllTeams::Teams().size(); }});
    game.Until("the teams", AllTeams::isTeamsLoaded);
    EXPECT_EQ(held, 180u);
  };
  // For a player without an account, the main screen doesn't load the teams. So the test can do it.
  Village::Enter(Player().Level(3), body, true);
}

TEST(TeamListener, FollowsChangesAndKeepsATeamThatReadsAsEmpty) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57"}});
    Social::Arrive(game);
    int signals = 0;
    LeaderBoardTeamDelegates::onUpdateTeam.Add(Forever(), [&] { ++signals; });
    const DocumentRef team = Village::Operator().At(Teams::PathOf("7"));
    game.SetOnline(false);
    team.Update({{"TeamScore", 99999}});
    game.Advance(1);
    game.SetOnline(true);
    game.Until("the change", [] { return CurrentTeam::Team()->TeamScore == 99999; });
    EXPECT_EQ(AllTeams::GetTopGlobalTeam().front(), "7");
    team.Update({{"Member", 0}});
    game.Advance(0.5);
    EXPECT_EQ(AllTeams::GetTeamDetail("7")->Member, 2);
    EXPECT_EQ(signals, 1);
    team.Update({{"Member", 2}});
    game.Advance(0.5);
    team.Delete();
    game.Advance(0.5);
    EXPECT_FALSE(TeamManager::IsJoinedTheTeam());
    EXPECT_EQ(CurrentTeam::Team()->TeamID, "");
    EXPECT_EQ(CurrentUser::User()->TeamID, "7");
  });
}

TEST(TeamDocuments, AnEmptyTeamIsFetchedOnceAndNeverStored) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}}, {{"Member", 0}});
    game.Advance(0.5);
    const Promise<TeamPtr> first = TeamManager::GetTeamFromServerByTeamID("7");
    const Promise<std::vector<TeamPtr>> named = TeamManager::GetTeamsFromServerByTeamName("team 7");
    game.Step(4);
    ASSERT_TRUE(*first.Value());
    EXPECT_TRUE(named.Value()->empty());
    EXPECT_FALSE(AllTeams::GetTeamDetail("7"));
    EXPECT_TRUE(TeamManager::GetTeamFromServerByTeamID("7").IsResolved());
    game.SetOnline(false);
    game.Advance(3);
    EXPECT_FALSE(*TeamManager::GetTeamFromServerByTeamID("7").Value());
  });
}

TEST(TeamDocuments, TeamWithAnotherTeamsStoredIdStaysSeparate) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57"}});
    Teams::Plant(game, "8", {{"62"}}, {{"TeamID", "7"}});
    Social::Arrive(game);
    EXPECT_EQ(CurrentTeam::Team()->TeamName, "Team 7");
    ASSERT_TRUE(AllTeams::GetTeamDetail("8"));
    Village::Operator().At(Teams::PathOf("8")).Delete();
    game.Advance(0.5);
    EXPECT_TRUE(AllTeams::GetTeamDetail("7") && !AllTeams::GetTeamDetail("8"));
  });
}

TEST(TeamDocuments, ADeveloperDeletesTheBrokenOnesOrAll) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "1", {{"57"}});
    Teams::Plant(game, "2", {{"57"}}, {{"TeamID", "1"}});
    Teams::Plant(game, "3", {{"57"}}, {{"Member", 0}});
    Teams::Plant(game, "4", {{"57"}}, {{"TeamID", ""}});
    System::SetDevelopmentBuild(true);
    TeamManager::DeleteNulliDTeams();
    game.Advance(1);
    for (const std::string id : {"1", "2", "3", "4"}) EXPECT_EQ(Teams::Stored(game, id).IsFound(), id == "1") << id;
    TeamManager::DeleteAllTeams();
    game.Advance(1);
    EXPECT_FALSE(Teams::Stored(game, "1").IsFound() || APIHandler::THIS->isUpdateTeams);
  });
}

TEST(TeamLists, TheListOfAllFollowsTeamsThatComeChangeAndGo) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    game.Tap("findTab");
    game.Tap("showAll");
    const std::vector<TeamPtr>& rows = JoinTeamScroller::THIS->_contactList;
    const size_t seeded = rows.size();
    Teams::Plant(game, "7", {{"61"}}, {{"TeamScore", 0}});
    game.Until("the new team", [&] { return rows.back()->TeamID == "7"; });
    const DocumentRef team = Village::Operator().At(Teams::PathOf("7"));
    team.Update({{"TeamScore", 999999}});
    game.Until("its rise", [&] { return rows.front()->TeamID == "7"; });
    team.Delete();
    game.Until("its end", [&] { return rows.size() == seeded; });
  });
}

TEST(TeamLists, ListsAreLimitedAndDropDeletedTeams) {
  Play({.data = Social::Member()}, [](Game& game) {
    PlantManyTeams(game, 150);
    Social::Arrive(game);
    Social::OpenCommunity(game);
    game.Tap("findTab");
    EXPECT_EQ(FindTeamScroller::THIS->GetItemCount(), 100);
    game.Tap("showOpen");
    const std::vector<TeamPtr> open = Shown<RecyclableScroller_TeamDetails>()._contactList;
    EXPECT_EQ(open.size(), 101u);
    for (const TeamPtr& team : open) EXPECT_TRUE(team->Member < 30 && team->RequiredLevel <= 25);

    CurrentUser::User()->TeamID = "5001";
    game.Tap("teamsTab");
    RecyclableScroller_TeamDetails& board = Shown<RecyclableScroller_TeamDetails>();
    List& list = *board.GetRecyclableScrollRect();
    EXPECT_EQ(list.Count(), 100);
    list.ShowItem(0, 0);
    game.Step(2);
    for (int index = 0; index < 4; ++index) {
      EXPECT_EQ(list.CellAt(index)->Find("medal")->IsActive(), index < 3);
      EXPECT_EQ(list.CellAt(index)->Get<ThemeChanger>()->ThemeIndex, index == 1);
    }
    EXPECT_EQ(list.CellAt(0)->Find("members")->Get<Text>()->Shown(), "30/30");
    EXPECT_EQ(list.CellAt(1)->Find("members")->Get<Text>()->Shown(), "31/50");

    list.ShowItem(99, 1);
    Village::Operator().At(Teams::PathOf("5099")).Delete();
    game.Advance(0.5);
    EXPECT_EQ(list.Count(), 99);
  });
}

TEST(TeamLists, TheOwnTeamStandsBelowTheListOnlyWhileItIsOutOfSightThere) {
  Play({.data = Social::Member()}, [](Game& game) {
    Social::Arrive(game);
    Social::PutIntoTeam(game);
    Social::OpenCommunity(game);
    game.Tap("teamsTab");
    game.Advance(1);
    RecyclableScroller_TeamDetails& board = Shown<RecyclableScroller_TeamDetails>();
    List& list = *board.GetRecyclableScrollRect();
    const auto own = std::ranges::find(board._contactList, std::string(Village::kTeam), &TeamDetail::TeamID);
    const int place = int(own - board._contactList.begin());
    ASSERT_TRUE(place > 3 && place < list.Count() - 8);
    for (const int first : {0, place, place + 3, list.Count() - 1, place - 4, place - 8}) {
      list.ShowItem(first, 0);
      game.Advance(0.2);
      for (int frame = 0; frame < 4; ++frame, game.Step()) {
        EXPECT_EQ(game.Find("ownRow") != nullptr, first != place && first != place - 4) << first << " of " << place;
      }
    }
  });
}

TEST(TeamSearch, ListsATeamOnceAndDropsASupersededAnswer) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    game.Tap("findTab");
    FindTeamScroller& search = *FindTeamScroller::THIS;
    for (const auto& [keyword, count] :
         {std::pair("80000004", 1), {"0080000004", 1}, {"JAM  ", 2}, {" jam", 2}, {"(+", 0}, {"Hot Toast", 1}}) {
      search.SearchTeam(keyword);
      game.Advance(0.3);
      EXPECT_EQ(search.GetItemCount(), count) << keyword;
    }
    game.Cloud().SetDelay(1);
    search.SearchTeam("jam");
    search.SearchTeam("Hot Toast");
    game.Advance(3);
    EXPECT_EQ(search.GetItemCount(), 1);
    search.SearchTeam(" ");
    Teams::ExpectToast(game, "Please Enter TeamName or TeamID!");
    EXPECT_EQ(search.GetItemCount(), 0);
  });
}

TEST(PlayerBoard, ShowsTheBestHundredAndThePlayerBelowThem) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    game.Tap("playersTab");
    const std::vector<UserPtr> world = Shown<RecyclableScroller_LBUserDetails>()._contactList;
    EXPECT_EQ(world.size(), 100u);
    EXPECT_TRUE(std::ranges::is_sorted(world, std::greater(), &LBUserDetail::ReachLevel));
    EXPECT_EQ(game.Text("ownRow/number"), "100+");
    game.Tap("local");
    for (const UserPtr& player : Shown<RecyclableScroller_LBUserDetails>()._contactList)
      EXPECT_EQ(player->Country, CurrentUser::User()->Country);
    game.Tap("first");
    game.UntilPopup("NewAboutProfilePopup");
  });
}

TEST(PlayerBoard, SaysSoWhereNobodyPlaysYet) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    AllUsers::Initialize();
    game.Tap("playersTab");
    game.Advance(1);
    EXPECT_TRUE(game.Shows(Terms::Get("teams.nothing")));
    EXPECT_FALSE(game.Find("loading"));
  });
}

TEST(TeamLists, AnOddRecordSpoilsNone) {
  Play({.data = Social::Member()}, [](Game& game) {
    const std::string odd = "<size=900><color=#ff0000>\n\n" + std::string(10'000, 'W');
    Teams::Plant(game, "7", {{"61"}},
                 {{"TeamName", odd},
                  {"TeamDESC", odd},
                  {"TeamIcon", 9999},
                  {"TeamScore", INT_MAX},
                  {"Member", -5},
                  {"TeamType", 3},
                  {"Help", "many"},
                  {"TeamUserIDs", "61,../x,,"}});
    Chat::Plant(game, Village::PathOf("61"),
                {{"ID", "61"},
                 {"DisplayName", odd},
                 {"Slogan", odd},
                 {"TeamID", "7"},
                 {"ReachLevel", INT_MAX},
                 {"AvtarPic", -3},
                 {"AvtarFrame", 777},
                 {"Gender", 1.5},
                 {"Help", FieldValue::List({1})}});
    Social::Arrive(game);
    Social::OpenCommunity(game);
    const auto expectHarmless = [&] {
      game.Advance(1);
      EXPECT_TRUE(game.Shows("<size=900>"));
      for (const std::string& text : game.Texts()) EXPECT_LT(text.size(), 200u);
    };
    for (const char* tab : {"findTab", "teamsTab", "playersTab"}) {
      game.Tap(tab);
      expectHarmless();
    }
    Teams::Open(game, "7");
    expectHarmless();
    game.Tap("join");
    Teams::ExpectToast(game, "You Joined the Team");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamScore"], INT_MAX);
  });
}

}  // namespace
