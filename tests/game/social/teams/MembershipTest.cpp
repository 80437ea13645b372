#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "game/deeds/DeedPaths.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/leaderboards/TopPlayers_LBUserDetail.h"
#include "game/social/teams/AboutUserPopup.h"
#include "game/social/teams/LeaderActions.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"
#include "tests/game/social/teams/Teams.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<Teams::Mate> Crowd(int count) {
  std::vector<Teams::Mate> mates;
  for (int number = 0; number < count; ++number) mates.push_back({Concat(100 + number), 100 - number});
  return mates;
}

void LeaveByThePopups(Game& game) {
  game.Tap("teamInfo");
  game.Tap("leave");
  game.Tap("yes");
  game.Advance(2);
}

void TapMember(Game& game, const std::string& id) { game.TapText("P" + id); }

TEST(Leaving, TheTeamNamesThoseWhoHaveLeftInTheLastMonthUntilTheyComeBack) {
  Play({.data = Player()}, [](Game& game) {
    std::vector<std::string> former;
    Fields notes;
    for (int id = 100; id < 150; ++id) {
      former.push_back(Concat(id));
      notes["Came_" + former.back()] = Clock::Utc().AddDays(id == 149 ? -31 : -29).Unix();
    }
    Teams::Plant(game, "7", {{"57"}, {"61"}, {"62"}}, {{"FormerUserIDs", Strings::Join(former, ",")}});
    Chat::Plant(game, DeedPaths::TeamNotes("7"), notes);
    EXPECT_TRUE(game.Cloud().Other("57").DoNow(TeamDeeds::Remove("61")).IsDone());
    EXPECT_TRUE(game.Cloud().Other("62").DoNow(TeamDeeds::Move("")).IsDone());
    EXPECT_TRUE(game.Cloud().Other("61").DoNow(TeamDeeds::Move("7")).IsDone());
    // The list holds fifty former members, so the first one is dropped. The last one left more than a month ago.
    former.erase(former.begin());
    former.back() = "62";
    EXPECT_EQ(Teams::Stored(game, "7")["FormerUserIDs"], Strings::Join(former, ","));
  });
}

TEST(Leaving, ALeaderHandsOverAndTakesOnlyHimselfAway) {
  struct Case {
    Fields team;
    std::string heir, ids;
    int score;
  };
  const Case cases[] = {{{{"CoLeader", "61"}}, "61", "61,62", 110},
                        {{}, "62", "61,62", 110},
                        // The records of these members can't be read.
                        {{{"TeamUserIDs", "57,98,99"}}, "98", "98,99", 0}};
  for (const Case& each : cases) {
    Play({.data = Social::Member().Level(40)}, [&](Game& game) {
      Teams::Plant(game, "7", {{"57", 40}, {"61", 20}, {"62", 90}}, each.team);
      Chat::Open(game);
      // An earlier version of the game has stored these scores without the team's name. They must be deleted, or they
      // would count for the player's next team.
      const char* const keys[] = {"TeamTournamentEvent_IsOpenOnce", "TeamTournamentEvent_Rank", "TeamTreasureScore",
                                  "TeamTreasureEvent_IsOpenOnce",   "TeamTreasureEvent_Rank",   "TeamTournamentScore",
                                  "TeamTournamentDataKey",          "TeamTreasureDataKey"};
      for (const char* key : keys) game.Prefs().Set(key, 1);
      // Doesn't open the team's own window, because that would count the team's score again.
      LBPopupManager::THIS->TeamIconClick();
      game.Tap("leave");
      game.UntilShows("Your team will miss you!");
      game.Tap("yes");
      game.Advance(2);
      const Document team = Teams::Stored(game, "7");
      EXPECT_EQ(team["Leader"], each.heir);
      EXPECT_EQ(team["TeamUserIDs"], each.ids);
      EXPECT_EQ(team["Member"], 2);
      EXPECT_EQ(team["TeamScore"], each.score);
      for (const char* key : keys) EXPECT_FALSE(game.Prefs().Has(key)) << key;
      EXPECT_FALSE(game.Prefs().Has("CurrentUser_TeamID"));
      EXPECT_EQ(Teams::TeamOf(game, "57"), "");
      EXPECT_THAT(Teams::Notices(game, "7", "57"), ElementsAre("LeaveType"));
      EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("CommunityPopupCotroller"));
    });
  }
}

TEST(Leaving, TheLastMemberTakesTheTeamWithHimUnlessTheDatabaseFails) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57"}});
    Chat::Open(game);
    game.Tap("teamInfo");
    game.Tap("leave");
    game.UntilShows("the team will close");
    game.Cloud().FailNext("Do");
    game.Tap("yes");
    Teams::ExpectToast(game, "Server Error, Please Modify After sometimes!");
    EXPECT_EQ(CurrentUser::User()->TeamID, "7");
    EXPECT_FALSE(APIHandler::THIS->isFetching());

    game.Tap("yes");
    LBPopupManager::THIS->LeaveTeam(nullptr);
    game.Advance(2);
    EXPECT_FALSE(Teams::Stored(game, "7").IsFound());
    EXPECT_FALSE(AllTeams::GetTeamDetail("7"));
    EXPECT_THAT(Teams::Notices(game, "7", "57"), IsEmpty());
    EXPECT_TRUE(game.Find("create"));
  });
}

TEST(Leaving, ASwitchChangesBothTeamsOrNeither) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57", 25}}, {{"CoLeader", "57"}});
    Teams::Plant(game, "8", {{"62"}});
    Chat::Open(game);
    Teams::Open(game, "8");
    game.Tap("join");
    game.UntilPopup("ChangeTeamPopup");
    const DocumentRef wanted = Village::Operator().At(Teams::PathOf("8"));
    std::vector<std::string> crowd = {"62"};
    while (crowd.size() < 30) crowd.push_back(Concat(200 + crowd.size()));
    wanted.Update({{"TeamUserIDs", Strings::Join(crowd, ",")}});
    game.Tap("yes");
    Teams::ExpectToast(game, "Team is full!");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamUserIDs"], "61,57");

    wanted.Update({{"TeamUserIDs", "62"}});
    game.Tap("yes");
    game.Advance(3);
    EXPECT_EQ(Teams::Stored(game, "7")["TeamUserIDs"], "61");
    EXPECT_EQ(Teams::Stored(game, "7")["CoLeader"], "57") << "the office waits for him";
    EXPECT_THAT(Teams::Notices(game, "7", "57"), ElementsAre("LeaveType"));
    EXPECT_EQ(Teams::Stored(game, "8")["Member"], 2);
    EXPECT_EQ(Teams::Stored(game, "8")["TeamScore"], 45);
    EXPECT_THAT(Teams::Notices(game, "8", "57"), ElementsAre("JoinedTeamType"));
    EXPECT_EQ(CurrentTeam_ChatManager::previousTeamChatID(), "8");
    EXPECT_EQ(Teams::OpenTab(), CommunityTabController::kChatTab);
    EXPECT_EQ(game.Text("teamCard/teamName"), "Team 8");
  });
}

TEST(Leaving, WhoIsRemovedMeanwhileIsNoLongerAskedAndJoinsAtOnce) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57", 25}});
    Teams::Plant(game, "8", {{"62"}});
    Chat::Open(game);
    LBPopupManager::THIS->TeamIconClick();
    game.Tap("leave");
    game.UntilPopup("LeaveTeamPopup");
    Teams::Open(game, "8");
    game.Tap("join");
    game.UntilPopup("ChangeTeamPopup");
    game.Cloud().Other("61").DoNow(TeamDeeds::Remove("57"));
    game.Advance(2);
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("CommunityPopupCotroller", "AboutJoinTeamPopup"));
    game.Tap("join");
    game.Advance(3);
    EXPECT_EQ(Teams::TeamOf(game, "57"), "8");
  });
}

TEST(Leaving, ANetworkCutInMidSwitchOnlyDelaysTheNoticesAndTheChat) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57", 25}});
    Teams::Plant(game, "8", {{"62"}});
    Chat::Open(game);
    LBPopupManager::THIS->LeaveTeam(AllTeams::GetTeamDetail("8"));
    game.Until("the write", [&] { return Teams::TeamOf(game, "57") == "8"; });
    game.SetOnline(false);
    game.Advance(3);
    EXPECT_EQ(Chat::Rows(game), 0);
    game.SetOnline(true);
    game.Advance(3);
    EXPECT_THAT(Teams::Notices(game, "7", "57"), ElementsAre("LeaveType"));
    EXPECT_THAT(Teams::Notices(game, "8", "57"), ElementsAre("JoinedTeamType"));
    EXPECT_EQ(Chat::Rows(game), 1);
  });
}

TEST(TeamChatTab, OpenedWithoutANetworkItFillsWhenThatIsBack) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Chat::Plant(game, Chat::PathOf("61"), {{"1000", "ChatType:Hello"}});
    Chat::Open(game, 1);
    CurrentTeam_ChatManager::FlusOldChatPanel();
    game.SetOnline(false);
    game.Tap("chatTab");
    game.Advance(2);
    game.SetOnline(true);
    game.UntilShows("Hello");
  });
}

TEST(TeamScore, GrowsWithAWonLevelAndWithWhatMatesHaveWonUnseen) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61", 20}, {"57", 25}});
    LevelRoad::GoHome(game);
    game.Cloud().Other("61").At(Village::PathOf("61")).Update({{"ReachLevel", 30}});
    LevelRoad::OpenDoor(game);
    game.Tap("play");
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("continue");
    game.Until("the new score", [&] { return Teams::Stored(game, "7")["TeamScore"] == 56; });
  });
}

TEST(TeamScore, IsCountedFromTheMembersThatTheDatabaseHasNow) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61", 20}, {"57", 25}}, {{"TeamScore", 1}});
    Chat::AddPlayer(game, "62", "Ben", "7");
    Social::Arrive(game);
    game.Cloud().SetDelay(1);
    Village::Operator().At(Teams::PathOf("7")).Update({{"TeamUserIDs", "61,57,62,98"}, {"TeamScore", 21}});
    TeamManager::Repair("7");
    game.Advance(3);
    EXPECT_EQ(Teams::Stored(game, "7")["TeamScore"], 65);
    EXPECT_EQ(Teams::Stored(game, "7")["TeamUserIDs"], "61,57,62");
  });
}

TEST(Leaving, ADeletedAccountLeavesItsTeamWithoutAnyScreen) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57"}, {"61"}});
    Social::Arrive(game);
    EXPECT_TRUE(Village::AnswerOf(game, [](Callback<bool> done) { UserManager::DeleteUserRecord("57", done); }));
    EXPECT_EQ(Teams::Stored(game, "7")["Leader"], "61");
    EXPECT_FALSE(game.IsPopupOpen("CommunityPopupCotroller"));
  });
}

TEST(Joining, IsRefusedOrAskedForAndAFailureLeavesNothingBehind) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "1", Crowd(30));
    Teams::Plant(game, "2", {{"61"}}, {{"RequiredLevel", 26}});
    Teams::Plant(game, "3", {{"62"}}, {{"RequiredLevel", 25}});
    Teams::Plant(game, "4", {{"63"}}, {{"TeamType", "Private"}});
    Social::Arrive(game);
    Social::OpenCommunity(game);
    for (const auto& [id, refusal] : {std::pair("1", "Team is full!"),
                                      {"2", "Your level is not enough for this team!"},
                                      {"3", "Server Error, Please Modify After sometimes!"}}) {
      Teams::Open(game, id);
      game.Cloud().FailNext("Do");
      game.Tap("join");
      Teams::ExpectToast(game, refusal);
      game.Cloud().FailNoMore();
      game.Back();
      game.Advance(0.5);
    }
    EXPECT_EQ(CurrentUser::User()->TeamID, "");
    EXPECT_EQ(AllTeams::GetTeamDetail("3")->Member, 1);

    // The team has become private, but this device doesn't know that yet.
    TeamMembership::Move("4").Then(Forever(), [](TeamMembership::Outcome why) { TeamMembership::Explain(why); });
    Teams::ExpectToast(game, "teams.privateHint");

    // The player may ask although the team's chat can't be read.
    game.Cloud().FailNext("Get", 9);
    Teams::Open(game, "4");
    game.Cloud().FailNoMore();
    game.Tap("join");
    game.Back();
    game.Advance(0.5);
    Teams::Open(game, "4");
    EXPECT_TRUE(game.Find("requested"));
    EXPECT_FALSE(game.Find("AboutJoinTeamPopup/join"));
    EXPECT_THAT(Teams::Notices(game, "4", "57"), ElementsAre("RequestToJoinTeamType"));
  });
}

TEST(Joining, IsRefusedBeforeTeamsUnlock) {
  Play({.data = Social::Member().Level(10)}, [](Game& game) {
    Teams::Plant(game, "4", {{"61"}, {"62"}});
    Social::Arrive(game);
    LBPopupManager::GetOrCreate();
    Teams::Open(game, "4");
    game.Tap("join");
    game.UntilShows("Teams open at level 11!");
    game.Advance(1);
    EXPECT_EQ(Teams::TeamOf(game, "57"), "");
  });
}

TEST(Joining, WhomATeamDeclinesHearsOfItOnceAlsoWhenHeWasAway) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "4", {{"63"}}, {{"TeamType", "Private"}});
    Social::Arrive(game);
    const std::string request = "FBLeaderBoardNew/LeaderBoard/LBChat/4/Messages/57";
    const auto ask = [&] {
      Social::OpenCommunity(game);
      Teams::Open(game, "4");
      game.Tap("join");
      game.Advance(1);
      EXPECT_THAT(Teams::Notices(game, "4", "57"), ElementsAre("RequestToJoinTeamType"));
      game.Back();
      game.Advance(0.5);
      game.Back();
      game.Advance(1);
    };
    const auto decline = [&] {
      for (const auto& [field, text] : game.Cloud().Peek(request).GetFields())
        Village::Operator().At(request).Update({{field, FieldValue::DeleteField()}});
    };
    const char* const told = "Team 4 said no this time.";
    ask();
    game.Cloud().FailNext("Get", 2).FailNext("Listen", 2);
    decline();
    game.UntilShows(told, 10);
    game.Until("the toast's end", [&] { return !game.Shows(told); });

    Social::OpenCommunity(game);
    Teams::Open(game, "4");
    game.Tap("join");
    game.Advance(1);
    EXPECT_FALSE(game.Find("join"));
    decline();
    game.UntilShows(told, 10);
    game.Advance(2);
    EXPECT_TRUE(game.Find("join")) << "he may ask again";
    game.Back();
    game.Advance(0.5);
    game.Back();
    game.Advance(1);

    ask();
    game.Kill();
    game.Step();
    decline();
    Social::Arrive(game);
    game.UntilShows(told, 10);
    game.Kill();
    Social::Arrive(game);
    const auto isTold = [&] {
      bool shown = false;
      for (int step = 0; step < 20; ++step, game.Advance(0.2)) shown |= game.Shows(told);
      return shown;
    };
    EXPECT_FALSE(isTold());

    // A player who is accepted must not be told that the team has declined.
    ask();
    Social::PutIntoTeam(game, "4");
    decline();
    EXPECT_FALSE(isTold());
  });
}

TEST(Joining, ANetworkCutRightAfterTheWriteOnlyDelaysTheNotice) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}});
    Social::Arrive(game);
    Social::OpenCommunity(game);
    Teams::Open(game, "7");
    AboutJoinTeamPopup::THIS->AboutJoinClick();
    game.Until("the write", [&] { return Teams::TeamOf(game, "57") == "7"; });
    game.SetOnline(false);
    game.Advance(3);
    game.SetOnline(true);
    game.Advance(3);
    EXPECT_THAT(Teams::Notices(game, "7", "57"), ElementsAre("JoinedTeamType"));
    EXPECT_EQ(Chat::Rows(game), 1);
  });
}

TEST(Joining, AWriteOfTheOwnRecordDoesNotUndoAnAdmission) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Village::Operator().At(Village::PathOf("57")).Update({{"TeamID", "7"}});
    UserManager::UpdateUserToServer(CurrentUser::User());
    game.Step(4);
    EXPECT_EQ(Teams::TeamOf(game, "57"), "7");
  });
}

TEST(Joining, AnAdmissionAndARemovalFromOutsideReachTheTeamsEvents) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::PutIntoTeam(game);
    EXPECT_EQ(game.Prefs().GetText("CurrentUser_TeamID"), Village::kTeam);
    Village::Operator()
        .At(Village::PathOf("57"))
        .Update({{"TeamID", ""}, {"LastUpdateTime", Clock::Utc().Unix() + 90}});
    game.Until("he is out", [] { return CurrentUser::User()->TeamID.empty(); });
    EXPECT_FALSE(game.Prefs().Has("CurrentUser_TeamID"));
  });
}

TEST(TeamRepair, WaitsUntilAllMembersAreRead) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61", 1}, {"62", 1}}, {{"Leader", "99"}, {"TeamUserIDs", "99,61,62"}, {"Member", 3}});
    Teams::Plant(game, "8", {{"63", 1}}, {{"TeamUserIDs", "98"}});
    Teams::Plant(game, "9", Crowd(52));
    Social::Arrive(game);
    Social::OpenCommunity(game);
    AllUsers::Users().erase("61");
    game.Cloud().FailNext("Get", 100).FailNext("Listen", 100);
    Teams::Open(game, "7");
    EXPECT_EQ(game.Text("summary/members"), "3/30");
    EXPECT_EQ(Teams::Stored(game, "7")["Leader"], "99");
    EXPECT_FALSE(game.Shows("P61"));
    game.Cloud().FailNoMore();
    game.UntilShows("P61");
    game.Advance(1);
    EXPECT_EQ(game.Text("summary/members"), "2/30");
    EXPECT_THAT(Teams::Stored(game, "7")["Leader"].Text(), testing::AnyOf("61", "62"));

    Teams::Open(game, "9");
    EXPECT_EQ(game.Text("summary/members"), "50/50");
    EXPECT_EQ(Teams::TeamOf(game, "149"), "9");
    EXPECT_EQ(Teams::TeamOf(game, "150"), "");

    AboutJoinTeamPopup::OpenFor(AllTeams::GetTeamDetail("8"));
    Teams::ExpectToast(game, "Team has been deleted by Leader!");
    EXPECT_FALSE(game.IsPopupOpen("AboutJoinTeamPopup"));
  });
}

TEST(MemberCard, MasksTheIdAndLeavesAnUnknownTeamInTheRecord) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    const auto stranger =
        std::make_shared<LBUserDetail>("12345678", "Ann", "", false, "", 5, 1, "gone", -7, 999, 0, 0, true);
    LBPopupManager::THIS->SetDataAboutUserPopup(stranger);
    game.Advance(0.5);
    EXPECT_EQ(game.Text("id/value"), "12345*******");
    EXPECT_EQ(game.Text("teamId/value"), "---");
    EXPECT_EQ(stranger->TeamID, "gone");
  });
}

TEST(LeaderActions, PromoteDemoteAndRemove) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57", 25}, {"61", 90}, {"62", 20}}, {{"CoLeader", "62"}, {"TeamScore", 100}});
    Chat::Open(game);
    game.Tap("teamInfo");
    TapMember(game, "61");
    game.Tap("promote");
    Teams::ExpectToast(game, "User has been promoted by you");
    EXPECT_EQ(Teams::Stored(game, "7")["CoLeader"], "61");
    EXPECT_THAT(Teams::Notices(game, "7", "62"), ElementsAre("DemoteType"));
    TapMember(game, "61");
    game.Tap("demote");
    Teams::ExpectToast(game, "User has been demoted");
    EXPECT_EQ(Teams::Stored(game, "7")["CoLeader"], "");

    // This device doesn't know the member's new level yet, and must not write the old one back.
    game.Cloud().Other("61").At(Village::PathOf("61")).Update({{"ReachLevel", 91}});
    TapMember(game, "61");
    game.Tap("kick");
    game.UntilShows(Concat("Remove ", AllUsers::GetUserDetail("61")->DisplayName, " from the team?"));
    game.Tap("ConfirmationPopUp/yes");
    Teams::ExpectToast(game, "User has been removed");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamUserIDs"], "57,62");
    EXPECT_EQ(Teams::Stored(game, "7")["TeamScore"], 45);
    EXPECT_EQ(Teams::TeamOf(game, "61"), "");
    EXPECT_EQ(game.Cloud().Peek(Village::PathOf("61"))["ReachLevel"], 91);
    EXPECT_THAT(Teams::Notices(game, "7", "61"), ElementsAre("PromoteType", "DemoteType", "LeaveType"));
    EXPECT_EQ(game.Text("summary/members"), "2/30");

    game.Back();
    game.Advance(1);
    EXPECT_TRUE(game.Shows("was removed from the team"));
    AllUsers::GetUserDetail("62")->ReachLevel = 40;
    LeaderActions::Kick(AllUsers::GetUserDetail("62"));
    game.Advance(1);
    EXPECT_EQ(Teams::Stored(game, "7")["TeamScore"], 25) << "never below the leader's own level";
  });
}

TEST(LeaderActions, WhoHasJustLeftIsNeitherPromotedNorRemoved) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57", 25}, {"61", 90}, {"62", 20}});
    Chat::Open(game);
    const UserPtr member = AllUsers::GetUserDetail("62");
    game.Cloud().Other("62").DoNow(TeamDeeds::Move(""));
    LeaderActions::Promote(member);
    game.Advance(0.5);
    EXPECT_EQ(game.Text("Toast/message"), "P62 left the team");
    EXPECT_EQ(Teams::Stored(game, "7")["CoLeader"], "");
    LeaderActions::Kick(member);
    game.Advance(1);
    EXPECT_THAT(Teams::Notices(game, "7", "62"), ElementsAre("LeaveType"));
    EXPECT_EQ(Teams::Stored(game, "7")["Member"], 2);
  });
}

TEST(LeaderActions, WhoHasLostHisOfficeReadsSoWhetherHisDeviceKnewOrNot) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61", 90}, {"57", 25}, {"62", 20}}, {{"CoLeader", "57"}});
    Chat::Open(game);
    game.Cloud().Other("61").DoNow(TeamDeeds::Appoint(""));
    for (int press = 0; press < 2; ++press) {
      LeaderActions::Kick(AllUsers::GetUserDetail("62"));
      Teams::ExpectToast(game, "teams.leadsNoMore");
    }
    EXPECT_EQ(Teams::TeamOf(game, "62"), "7");
  });
}

TEST(TeamMembers, ChangesByOthersDoNotShowAMemberAsOnline) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"57", 25}, {"61", 90}, {"62", 20}});
    Chat::Open(game);
    game.Cloud().Other("62").At(Village::PathOf("62")).Update(UserManager::Stamped({{"Slogan", "here"}}));
    game.Advance(1);
    for (const std::string id : {"61", "62"}) {
      LeaderActions::Kick(AllUsers::GetUserDetail(id));
      game.Advance(1);
      EXPECT_EQ(AllUsers::GetUserDetail(id)->TeamID, "");
      EXPECT_EQ(AllUsers::IsUserOnline(id), id == "62") << id;
    }
  });
}

TEST(LeaderActions, ACoLeaderMayOnlyRemoveAndAMemberNothing) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57"}, {"62"}}, {{"CoLeader", "57"}});
    Chat::Open(game, 1);
    const auto offers = [&](const std::string& id) {
      TapMember(game, id);
      game.Advance(0.5);
      const std::pair found(game.Find("kick") != nullptr, game.Find("promote") != nullptr);
      EXPECT_FALSE(game.Find("addFriend"));
      game.Advance(3);
      return found;
    };
    EXPECT_EQ(offers("62"), std::pair(true, false));
    EXPECT_EQ(offers("61"), std::pair(false, false));
    Village::Operator().At(Teams::PathOf("7")).Update({{"CoLeader", ""}});
    game.Advance(0.5);
    EXPECT_EQ(offers("62"), std::pair(false, false));
  });
}

constexpr int kGamesAtOnce = 8;
constexpr int kRoundsAtOnce = 3;

void MeetTheOthers(const SharedCloud& cloud, std::string_view place, int number) {
  std::filesystem::create_directory(cloud.File(Concat(place, number)));
  for (int other = 0; other < kGamesAtOnce; ++other) {
    for (int tries = 0; tries < 6000 && !std::filesystem::exists(cloud.File(Concat(place, other))); ++tries)
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

void Say(Game& game, MessageType kind, const std::string& text) {
  ChatHandler::Instance->SendMessage(MessageTypesClass::From(*CurrentUser::User(), "7", kind, text));
  game.Advance(2);
}

void HelpWhoeverAsks(Game& game) {
  for (const MessagePtr& message : CurrentTeam_ChatManager::GetChatMessageData()) {
    if (message->Kind() != MessageType::RequestingHeartType || message->UserID == CurrentUser::User()->ID) continue;
    TeamChatActions::Help(*message);
    game.Advance(0.2);
  }
}

// Joins the team, asks for lives, writes, helps and leaves, several times. Players with odd numbers stay in the end.
void ComeAndGo(Game& game, int number, const SharedCloud& cloud) {
  MeetTheOthers(cloud, "ready", number);
  for (int round = 1; round <= kRoundsAtOnce; ++round) {
    Teams::Open(game, "7");
    game.Tap("join");
    game.Until("the team", [] { return CurrentUser::User()->TeamID == "7"; });
    game.Advance(2);
    Say(game, MessageType::RequestingHeartType, LifeRequest().ToText());
    if (round == 1) MeetTheOthers(cloud, "asked", number);
    Say(game, MessageType::ChatType, "Hi");
    HelpWhoeverAsks(game);
    if (round < kRoundsAtOnce || number % 2 == 0) LeaveByThePopups(game);
  }
  game.Advance(1);
  const int helps = game.Cloud().Peek(Village::PathOf(CurrentUser::User()->ID))["Help"].Int();
  EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5 * helps);
}

TEST(TeamAtOnce, EightGamesComeGoHelpAndWriteAndAllRecordsAgree) {
  const SharedCloud cloud;
  Play(cloud.On("first", Player()), [](Game& game) { Teams::Plant(game, "7", {{"61", 20}}); });
  std::vector<pid_t> games;
  for (int number = 0; number < kGamesAtOnce; ++number) {
    if (games.emplace_back(fork()) != 0) continue;
    Social::Enter(cloud.On(Concat("phone", number), Social::Member(Concat(200 + number))), [&](Game& game) {
      Social::OpenCommunity(game);
      ComeAndGo(game, number, cloud);
    });
    std::fflush(stdout);
    _exit(HasFailure());
  }
  for (const pid_t game : games) {
    int status = -1;
    waitpid(game, &status, 0);
    EXPECT_EQ(status, 0);
  }
  Play(cloud.On("last", Player()), [](Game& game) {
    const Document team = Teams::Stored(game, "7");
    EXPECT_THAT(Strings::Split(team["TeamUserIDs"].Text(), ','),
                testing::UnorderedElementsAre("61", "201", "203", "205", "207"));
    EXPECT_EQ(team["Member"], 5);
    EXPECT_EQ(team["TeamScore"], 120);
    int helps = 0;
    int lives = 0;
    for (int number = 0; number < kGamesAtOnce; ++number) {
      helps += game.Cloud().Peek(Village::PathOf(Concat(200 + number)))["Help"].Int();
      lives += game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBLivesData/", 200 + number)).GetFields().size();
      const std::vector<std::string> chat = Teams::Notices(game, "7", Concat(200 + number));
      EXPECT_EQ(Teams::TeamOf(game, Concat(200 + number)), number % 2 ? "7" : "");
      EXPECT_EQ(std::ranges::count(chat, "ChatType"), kRoundsAtOnce);
      // If a player comes and goes on one day, only the last notice stays in the chat.
      EXPECT_EQ(std::ranges::count(chat, "JoinedTeamType"), number % 2);
      EXPECT_EQ(std::ranges::count(chat, "LeaveType"), 1 - number % 2);
      EXPECT_LE(std::ranges::count(chat, "RequestingHeartType"), number % 2);
    }
    EXPECT_GT(helps, 0);
    EXPECT_EQ(lives, helps);
    EXPECT_EQ(team["Help"], helps);
  });
}

}  // namespace
