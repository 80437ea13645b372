#include <gmock/gmock.h>

#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureMainPopUp.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/social/Social.h"

namespace {

constexpr char kTournament[] = "TeamTournamentEvent";
constexpr char kTreasure[] = "TeamTreasureEvent";
constexpr char kTournamentScreen[] = "TeamTournamentMainPopUp";
constexpr char kTreasureScreen[] = "TeamTreasureMainPopUp";

TeamTournamentController& TheTournament() { return *TeamTournamentController::instance; }
TeamTreasureController& TheTreasure() { return *TeamTreasureController::Instance; }

int TeamEventCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

void UntilSetUp(Game& game, const std::string& screen) {
  game.UntilPopup(screen);
  game.Until("its rows", [&] { return game.Find(screen + "/score"); });
  game.Advance(1);
}

void CloseTeamEvent(Game& game, const std::string& screen) {
  game.Tap(screen + "/close");
  game.Advance(1);
}

void ForEachMate(const std::function<void(LBUserDetail&)>& change) {
  for (const UserPtr& mate : AllTeams::GetTeamMembers(TeamEventPlay::kTeam)) {
    if (mate->ID != "57") change(*mate);
  }
}

TEST(TeamTournament, StartsScoresFromALevelPaysOnceAndBeginsAfresh) {
  const DataFolder data = Player().Level(50);
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(4));
    game.Prefs().Set("TeamTournamentScore", 99);
    game.Tap("tournamentButton/face");
    game.UntilPopup("TeamTournamentInfoPopUp");
    game.Advance(0.6);
    const Vec2 start = game.PointOf("TeamTournamentInfoPopUp/start");
    game.TapAt(start);
    game.TapAt(start);
    UntilSetUp(game, kTournamentScreen);
    const auto teams = TheTournament().teamTournamentUsersClass->GetSortedParticipantTeams();
    ASSERT_EQ(teams.size(), 11u);
    EXPECT_EQ(teams[0].Gain(), 196) << "a rival's score is that of all its members";
    EXPECT_EQ(TheTournament().teamTournamentUsersClass->TotalGain(), 173);
    game.Tap("membersTab");
    EXPECT_TRUE(game.Find("board/members") && !game.Find("board/teams"));
    CloseTeamEvent(game, kTournamentScreen);

    game.Prefs().Set("TeamTournamentScore", 22);
    EventPlay::WinLevel(game);
    EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))["TrmScrore"].Int(), 23);
    EXPECT_EQ(TheTournament().GetTeamRank(TeamEventPlay::kTeam), 0);
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Team_Tournament));
  });
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::ComeHome(game, "none", InMarch(9));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    EXPECT_TRUE(game.Find("tournamentButton/mark"));
    game.Tap("tournamentButton/face");
    UntilSetUp(game, kTournamentScreen);
    EXPECT_EQ(game.Text("reward/coins"), "10000");
    game.Tap("board/claim");
    EXPECT_EQ(TeamEventCoins(game), 200);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::ComeHome(game, kTournament, InMarch(11));
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Team_Tournament));
    game.Tap("tournamentButton/face");
    game.Tap("TeamTournamentInfoPopUp/start");
    UntilSetUp(game, kTournamentScreen);
    EXPECT_EQ(TheTournament().teamTournamentUsersClass->TotalGain(), 173);
    CloseTeamEvent(game, kTournamentScreen);
    EXPECT_EQ(TeamEventCoins(game), 200);
  });
}

TEST(TeamTournament, TheClaimNeedsTenPointsAPrizePlaceAndTheEnd) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(4));
    ForEachMate([](LBUserDetail& mate) { mate.TeamTournamentScore = 9; });
    TheTournament().ActivateTeamTournament();
    const std::string running = game.Prefs().GetText("TeamTournamentDataKey");
    game.Prefs().Set("TeamTournamentScore", 10);
    TheTournament().UpdatedMembersAndTeams();
    EXPECT_FALSE(TheTournament().HasClaimAvailable("57"));

    game.SetUtc(InMarch(7));
    for (const auto& [points, hasClaim, items] : {std::tuple(9, false, 1u), {10, true, 1u}, {11, true, 2u}}) {
      game.Prefs().Set("TeamTournamentDataKey", running);
      game.Prefs().Set("TeamTournamentScore", points);
      TheTournament().ActivateTeamTournament();
      EXPECT_EQ(TheTournament().HasClaimAvailable("57"), hasClaim) << points;
      EXPECT_EQ(TheTournament().Rewards().size(), items) << points;
    }
    for (int rival = 1; rival <= 3; ++rival)
      TheTournament().teamTournamentUsersClass->eventGrpTeams[rival].ReachScore = 999;
    TheTournament().SaveDataKey();
    EXPECT_FALSE(TheTournament().HasClaimAvailable("57"));

    const int coins = TeamEventCoins(game);
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    CloseTeamEvent(game, kTournamentScreen);
    EXPECT_EQ(TeamEventCoins(game), coins);
    EXPECT_FALSE(game.Prefs().Has("TeamTournamentDataKey") || game.Prefs().Has("TeamTournamentScore"));
  });
}

TEST(TeamTournament, AMemberJustTakenInSeesHisTeamAndItsRowsLeadOn) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(4), "");
    Social::PutIntoTeam(game);
    game.Tap("tournamentButton/face");
    game.Tap("TeamTournamentInfoPopUp/start");
    UntilSetUp(game, kTournamentScreen);
    ASSERT_TRUE(TheTournament().HasDataKey());
    EXPECT_EQ(TheTournament().teamTournamentUsersClass->TotalGain(), 173);

    game.Tap("membersTab");
    game.TapText("TeaAtFour");
    game.UntilPopup("NewAboutProfilePopup");
    game.Advance(0.6);
    game.Back();
    game.Advance(1);
    game.Tap("teamsTab");
    game.TapText("10000");
    game.UntilShows("The prize is shared: each member gets 1/50");
    game.Advance(3);
    game.TapText("Early Birds");
    game.Advance(0.4);
    game.Tap("viewTeamButton");
    game.UntilPopup("AboutJoinTeamPopup");
    game.Advance(1);
    EXPECT_THAT(Manor::OpenPopups(), testing::ElementsAre("AboutJoinTeamPopup"));
  });
}

TEST(TeamContests, PointsCountByTheirDateAndNeverFallAfterTheEnd) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(8));
    const auto totalWith = [](int points, DateTime date) {
      ForEachMate([&](LBUserDetail& mate) {
        mate.TeamTreasureScore = mate.TeamTournamentScore = points;
        mate.TeamTreasureScore_Date = mate.TeamTournamentScore_Date = date.Ticks();
      });
      TheTreasure().ActivateTeamTreasure();
      return TheTreasure().GetTeamScore();
    };
    EXPECT_EQ(totalWith(5, InMarch(1)), 0) << "last week's";
    EXPECT_EQ(CurrentUser::User()->TeamTreasureScore_Date, TheTreasure().teamTreasureUsersClass->StartDate);
    EXPECT_EQ(totalWith(50, InMarch(8)), 300) << "the last goal is the most";
    EXPECT_EQ(totalWith(2, InMarch(8)), 48);
    game.SetUtc(InMarch(11));
    EXPECT_EQ(totalWith(3, InMarch(8)), 72) << "points of the last hour";
    EXPECT_EQ(totalWith(0, InMarch(8)), 72) << "the others have claimed";
    game.SetUtc(InMarch(15, 18));
    EXPECT_EQ(totalWith(9, InMarch(15)), 72) << "the next hunt's";

    game.SetUtc(InMarch(18));
    CheckEventActivateDeActivate::SetActivateFirstNextTime(kTournament);
    totalWith(20, InMarch(18));
    TheTournament().ActivateTeamTournament();
    game.SetUtc(InMarch(21));
    totalWith(0, InMarch(18));
    AllUsers::GetUserDetail(Village::kNeighbour)->TeamID = "";
    TheTournament().ActivateTeamTournament();
    EXPECT_EQ(TheTournament().teamTournamentUsersClass->eventGrpTeams[0].Gain(), 480);
  });
}

TEST(TeamContests, WhoHasNoTeamOrASmallOneIsToldSo) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(4), "");
    game.Tap("tournamentButton/face");
    game.Tap("TeamTournamentInfoPopUp/findTeam");
    game.UntilPopup("AboutJoinTeamPopup");
    game.Advance(0.6);
    game.Back();
    game.Advance(1);
    game.Tap("tournamentButton/face");
    game.Tap("TeamTournamentInfoPopUp/start");
    game.UntilShows("Please join a team first!");
    game.UntilPopup("CommunityPopupCotroller");
  });
  for (const auto& [event, day, button, name] :
       {std::tuple(kTournament, 4, "tournamentButton", "Tournament"), {kTreasure, 1, "treasureButton", "Treasure"}}) {
    Play({.data = Player()}, [&](Game& game) {
      TeamEventPlay::Arrive(game, event, InMarch(day));
      AllTeams::GetTeamDetail(TeamEventPlay::kTeam)->Member = 9;
      game.Tap(Concat(button, "/face"));
      game.Tap(Concat("Team", name, "InfoPopUp/start"));
      game.UntilShows(Concat("Your team must have at least 10 members to participate in the Team ", name, "!"));
      game.TapText("OK");
      game.Advance(1);
      EXPECT_THAT(Manor::OpenPopups(), testing::IsEmpty());

      AllTeams::GetTeamDetail(TeamEventPlay::kTeam)->Member = 10;
      game.Tap(Concat(button, "/face"));
      if (event == kTreasure) game.Tap("TeamTreasureInfoPopUp/start");
      UntilSetUp(game, Concat("Team", name, "MainPopUp"));
    });
  }
}

TEST(TeamContests, ARecordOfAnotherTeamOrABrokenOneIsReplaced) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    for (const char* const text : {"{broken", R"({"CurrentUserID":"57","TeamId":"1","claims":[true,true,true]})"}) {
      game.Prefs().Set("TeamTreasureDataKey", text);
      game.Prefs().Set("TeamTournamentDataKey", text);
      EXPECT_FALSE(TheTournament().HasDataKey() || game.Prefs().Has("TeamTournamentDataKey"));
      TheTreasure().ActivateTeamTreasure();
      EXPECT_FALSE(TheTreasure().IsClaimed(0));
    }
    // Rows that the member update has to throw out keep no claim from being stored.
    std::vector<TeamTreasureUser>& members = TheTreasure().teamTreasureUsersClass->eventGrpUsers;
    members.push_back(TeamTreasureUser(members[1]));
    members.emplace_back().UserID = "gone";
    TheTreasure().UpdatedMembers();
    TheTreasure().OnClaimed(1);
    ASSERT_TRUE(TheTreasure().HasDataKey());
    EXPECT_EQ(TheTreasure().teamTreasureUsersClass->eventGrpUsers.size(), 25u);
    EXPECT_TRUE(TheTreasure().IsClaimed(1));
  });
}

TEST(TeamTreasure, StartsScoresFromALevelPaysEachChestOnceAndBeginsAfresh) {
  const DataFolder data = Player().Level(50);
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    game.Prefs().Set("TeamTreasureScore", 99);
    game.Tap("treasureButton/face");
    game.Tap("TeamTreasureInfoPopUp/start");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_EQ(game.Text("own/total"), "276/300");
    CloseTeamEvent(game, kTreasureScreen);

    game.Prefs().Set("TeamTreasureScore", 10);
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_FALSE(game.Find("chest1/open"));
    CloseTeamEvent(game, kTreasureScreen);
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Team_Treasure));

    EventPlay::WinLevel(game);
    EXPECT_TRUE(game.Find("treasureButton/mark"));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    const Vec2 open = game.PointOf("chest1/open");
    game.TapAt(open);
    game.TapAt(open);
    EXPECT_EQ(TeamEventCoins(game), 60);
    game.Prefs().Set("TeamTreasureScore", 40);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::ComeHome(game, "none", InMarch(5));
    EXPECT_TRUE(game.Find("treasureButton/mark"));
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_TRUE(game.Find("chest1/tick"));
    game.Back();
    EXPECT_EQ(TeamEventCoins(game), 60 + 120 + 250);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::ComeHome(game, kTreasure, InMarch(8));
    game.Tap("treasureButton/face");
    game.Tap("TeamTreasureInfoPopUp/start");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_EQ(game.Text("own/total"), "276/300");
    CloseTeamEvent(game, kTreasureScreen);
    EXPECT_EQ(TeamEventCoins(game), 60 + 120 + 250);
  });
}

TEST(TeamTreasure, ClosingOpensWhatIsReachedAndWhoOpenedAllStillGetsThePrizeOfHisPlace) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(3, 23, 50));
    TheTreasure().ActivateTeamTreasure();
    game.Prefs().Set("TeamTreasureScore", 80);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    const auto* const screen = PopupManager::Instance->GetActivePopup<TeamTreasureMainPopUp>();
    for (const auto& [score, fill] :
         {std::pair(0, 0.f), {1, 0.05f}, {60, 0.25f}, {120, 0.4f}, {150, 0.63f}, {300, 1.f}}) {
      EXPECT_FLOAT_EQ(screen->FillOf(score), fill) << score;
    }
    game.Tap(Concat(kTreasureScreen, "/close"));
    EventPlay::CollectReward(game);
    EXPECT_EQ(TeamEventCoins(game), 430);
    EXPECT_FALSE(game.IsPopupOpen(kTreasureScreen) || RewardClaimManger::IsClaimAvailable(AllEvents::Team_Treasure));

    game.SetUtc(InMarch(4, 0, 5));
    game.Advance(3);
    game.SetOnline(false);
    game.Advance(1);
    Scenes::Find("treasureButton")->Get<WeekMonthlyEventTimer>()->UnlockButtonClickEvent.Raise();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen(kTreasureScreen));
    game.SetOnline(true);
    game.Advance(6);
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_EQ(TheTreasure().WaitingRankReward(), ItemAmountPair(RewardableItemEnum::MultiColorBooster, 2));
    game.Tap("board/claim");
    EventPlay::CollectReward(game);
    EXPECT_EQ(TeamEventCoins(game), 430);
    EXPECT_FALSE(game.Prefs().Has("TeamTreasureDataKey") || game.Find("treasureButton/mark"));
  });
}

}  // namespace
