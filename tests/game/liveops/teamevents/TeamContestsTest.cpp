#include <gmock/gmock.h>

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/web/FakeWeb.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/deeds/TeamDeeds.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/common/RankingList.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/shelf/TeamTreasure_InfoPopupScript.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentMainPopUp.h"
#include "game/liveops/teamevents/tournament/TeamTournamentStartCheck.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureEventStartCheck.h"
#include "game/liveops/teamevents/treasure/TeamTreasureMainPopUp.h"
#include "game/liveops/teamevents/treasure/TeamTreasureViews.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/payouts/Payouts.h"
#include "game/startup/loading/QuitHelper.h"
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
  const DataFolder data = Player().Level(52);
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5));
    game.Prefs().Set("TeamTournamentScore", 99);
    EventPlay::WinLevel(game);
    game.Until("his record", [&] { return game.Prefs().Has("TeamTournamentDataKey"); });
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
    EXPECT_EQ(TheTournament().teamTournamentUsersClass->TotalGain(), 174) << "with the level won before his first look";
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
    EXPECT_TRUE(Scenes::Find("tournamentButton/mark"));
    game.Tap("tournamentButton/face");
    UntilSetUp(game, kTournamentScreen);
    EXPECT_EQ(game.Text("reward/coins"), "10,000");
    game.Tap("board/claim");
    EXPECT_EQ(TeamEventCoins(game), 200);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::ComeHome(game, kTournament, InMarch(12));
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
  Play({.data = Player().Level(52)}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5));
    ForEachMate([](LBUserDetail& mate) { mate.TeamTournamentScore = 9; });
    TheTournament().ActivateTeamTournament();
    const std::string running = game.Prefs().GetText("TeamTournamentDataKey");
    game.Prefs().Set("TeamTournamentScore", 9);
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    EXPECT_EQ(game.Text("stage/place"), "Rank 1");
    EXPECT_EQ(game.Text("stage/reward"), "10,000");
    CloseTeamEvent(game, kTournamentScreen);
    game.Prefs().Set("TeamTournamentScore", 10);
    TheTournament().UpdatedMembersAndTeams();
    EXPECT_FALSE(TheTournament().HasClaimAvailable("57"));
    game.SetUtc(InMarch(5).AddDays(-14));
    EXPECT_FALSE(TheTournament().HasClaimAvailable("57")) << "a clock that was ahead has begun it";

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
    EXPECT_FALSE(game.Find("stage/place"));
    EXPECT_EQ(game.Text("stage/reward"), "----");
    CloseTeamEvent(game, kTournamentScreen);
    EXPECT_EQ(TeamEventCoins(game), coins);
    EXPECT_FALSE(game.Prefs().Has("TeamTournamentDataKey"));
  });
}

TEST(TeamTournament, AMemberJustTakenInSeesHisTeamAndItsRowsLeadOn) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5), "");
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
    game.TapText("10,000");
    game.UntilShows("The prize is shared: each member gets 1/50");
    game.Advance(3);
    game.TapText("Early Birds");
    game.Advance(0.4);
    game.Tap("viewTeamButton");
    game.UntilPopup("AboutJoinTeamPopup");
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::ElementsAre("AboutJoinTeamPopup"));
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
    EXPECT_EQ(totalWith(2, InMarch(8)), 48);
    game.SetUtc(InMarch(10));
    EXPECT_EQ(totalWith(3, InMarch(8)), 72) << "points of the last hour";
    EXPECT_EQ(totalWith(0, InMarch(8)), 72) << "the others have claimed";
    game.SetUtc(InMarch(15, 18));
    EXPECT_EQ(totalWith(9, InMarch(15)), 72) << "the next hunt's";

    game.SetUtc(InMarch(19));
    CheckEventActivateDeActivate::SetActivateFirstNextTime(kTournament);
    totalWith(20, InMarch(19));
    TheTournament().ActivateTeamTournament();
    game.SetUtc(InMarch(21));
    totalWith(0, InMarch(19));
    AllUsers::GetUserDetail(Village::kNeighbour)->TeamID = "";
    TheTournament().ActivateTeamTournament();
    EXPECT_EQ(TheTournament().teamTournamentUsersClass->eventGrpTeams[0].Gain(), 480);
  });
}

TEST(TeamContests, WhoHasNoTeamOrASmallOneIsToldSo) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5), "");
    game.Tap("tournamentButton/face");
    game.Tap("TeamTournamentInfoPopUp/findTeam");
    game.UntilPopup("AboutJoinTeamPopup");
    game.Advance(0.6);
    game.Back();
    game.Advance(1);
    game.Tap("tournamentButton/face");
    game.UntilPopup("TeamTournamentInfoPopUp");
    game.Back();
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty()) << "the back key leads out";
    game.Tap("tournamentButton/face");
    game.Tap("TeamTournamentInfoPopUp/start");
    game.UntilShows("Please join a team first!");
    game.UntilPopup("CommunityPopupCotroller");
  });
  for (const auto& [event, day, button, name] :
       {std::tuple(kTournament, 5, "tournamentButton", "Tournament"), {kTreasure, 1, "treasureButton", "Treasure"}}) {
    Play({.data = Player()}, [&](Game& game) {
      TeamEventPlay::Arrive(game, event, InMarch(day));
      AllTeams::GetTeamDetail(TeamEventPlay::kTeam)->Member = 9;
      const auto begin = [&] {
        game.Tap(Concat(button, "/face"));
        game.Tap(Concat("Team", name, "InfoPopUp/start"));
        game.UntilShows(Concat("Your team needs at least 10 members for the Team ", name, "!"));
      };
      begin();
      for (size_t open = GameSteps::OpenPopups().size(); open > 0; --open) {
        game.Back();
        game.Advance(1);
      }
      EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty()) << "the back key leads out";
      begin();
      game.TapText("OK");
      game.Advance(1);
      EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty());

      AllTeams::GetTeamDetail(TeamEventPlay::kTeam)->Member = 10;
      game.Tap(Concat(button, "/face"));
      if (event == kTreasure) game.Tap("TeamTreasureInfoPopUp/start");
      UntilSetUp(game, Concat("Team", name, "MainPopUp"));
    });
  }
}

TEST(TeamContests, AnOpenWindowShowsWhatMatesWinWhileThePhoneSleeps) {
  const std::tuple<const char*, int, const char*, const char*, const char*, const char*> windows[] = {
      {kTournament, 5, kTournamentScreen, "TrmScrore", "stage/reward", "10,000"},
      {kTreasure, 1, kTreasureScreen, "TeamTrmScore", "own/total", "300/300"}};
  for (const auto& [event, day, screen, points, result, won] : windows) {
    SCOPED_TRACE(event);
    Play({.data = Player()}, [&](Game& game) {
      TeamEventPlay::Arrive(game, event, InMarch(day));
      game.Open(screen);
      UntilSetUp(game, screen);
      EXPECT_NE(game.Text(result), won);
      // An update about a stranger is on its way when the phone falls asleep.
      game.Cloud().SetDelay(0.4f);
      Village::Operator().At(Village::PathOf("90000100")).Update({{"LastUpdateTime", Clock::Utc().Unix()}});
      game.Advance(0.2);
      game.SetInBackground(true);
      Village::Operator()
          .At(Village::PathOf(Village::kNeighbour))
          .Update({{points, 90}, {"LastUpdateTime", Clock::Utc().AddHours(3).Unix()}});
      game.SetUtc(Clock::Utc().AddHours(4));
      game.SetInBackground(false);
      game.Advance(10);
      EXPECT_EQ(game.Text(result), won);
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
    // The record has one member twice, and another one who doesn't exist. UpdatedMembers removes both rows, and claims
    // must still be stored after that.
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
  const DataFolder data = Player().Level(52);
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
    game.Tap("chest1/closed");
    game.UntilShows("It takes more than 10 pearls of your own to open a chest early");
    CloseTeamEvent(game, kTreasureScreen);
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Team_Treasure));

    EventPlay::WinLevel(game);
    EXPECT_TRUE(Scenes::Find("treasureButton/mark"));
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
    EXPECT_TRUE(Scenes::Find("treasureButton/mark"));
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
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1, 23, 50));
    TheTreasure().ActivateTeamTreasure();
    game.Prefs().Set("TeamTreasureScore", 80);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("treasureButton/face");
    game.Tap("TeamTreasureInfoPopUp/start");
    UntilSetUp(game, kTreasureScreen);
    const auto* const screen = PopupManager::Instance->GetActivePopup<TeamTreasureMainPopUp>();
    for (const auto& [score, fill] :
         {std::pair(0, 0.f), {1, 0.05f}, {60, 0.25f}, {120, 0.4f}, {150, 0.63f}, {300, 1.f}}) {
      EXPECT_FLOAT_EQ(screen->FillOf(score), fill) << score;
    }
    game.Tap(Concat(kTreasureScreen, "/close"));
    game.UntilShows("430");
    EventPlay::CollectReward(game);
    EXPECT_EQ(TeamEventCoins(game), 430);
    EXPECT_FALSE(game.IsPopupOpen(kTreasureScreen) || RewardClaimManger::IsClaimAvailable(AllEvents::Team_Treasure));

    // Without a network, the treasure's window opens neither by itself nor by its button.
    game.SetOnline(false);
    game.SetUtc(InMarch(2, 0, 5));
    game.Advance(4);
    Scenes::Find("treasureButton")->Get<WeekMonthlyEventTimer>()->UnlockButtonClickEvent.Raise();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen(kTreasureScreen));
    game.SetOnline(true);
    game.Advance(6);
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_EQ(TheTreasure().WaitingRankReward(), ItemAmountPair(RewardableItemEnum::MultiColorBooster, 2));
    game.Back();
    EventPlay::CollectReward(game);
    EXPECT_EQ(TeamEventCoins(game), 430);
    EXPECT_FALSE(game.Prefs().Has("TeamTreasureDataKey") || Scenes::Find("treasureButton/mark"));
  });
}

TEST(TeamTreasure, ATeamThatHasReachedNoChestHasNoPrizesForPlaces) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    TheTreasure().ActivateTeamTreasure();
    game.Prefs().Set("TeamTreasureScore", 100);
    TheTreasure().UpdatedMembers();
    game.SetUtc(InMarch(1).AddDays(-14));
    EXPECT_FALSE(TheTreasure().WaitingRankReward()) << "a clock that was ahead has begun it";
    EXPECT_TRUE(TheTreasure().PrizeOfRank(2)) << "the team can still reach more chests";
    game.SetUtc(InMarch(2));
    EXPECT_TRUE(TheTreasure().WaitingRankReward());
    TheTreasure().chests[0].GoalScore = 400;
    TheTreasure().chests[1].GoalScore = 500;
    TheTreasure().chests[2].GoalScore = 600;
    EXPECT_FALSE(TheTreasure().WaitingRankReward() || TheTreasure().CanCollectReward());
    EXPECT_FALSE(TheTreasure().PrizeOfRank(0)) << "the list shows only prizes that are paid";

    TeamTreasureEventStartCheck::instance->UpdateButton();
    game.Advance(3);
    EXPECT_FALSE(game.Find("treasureButton/face")) << "it leads to chests only";

    // The player's other device has paid the prizes while the screen is open here.
    TheTreasure().chests[0].GoalScore = 60;
    TheTreasure().ClearDataKey();
    TheTreasure().ActivateTeamTreasure();
    EXPECT_FALSE(TheTreasure().CanCollectReward()) << "the next hunt has yet to begin";
  });
}

TEST(TeamTreasure, WhatTheTeamHasReachedStaysReachedWhenAMateLeaves) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    TheTreasure().ActivateTeamTreasure();
    game.Prefs().Set("TeamTreasureScore", 30);
    TheTreasure().UpdatedMembers();
    EXPECT_EQ(TheTreasure().GetTeamScore(), 300) << "the last goal is the most";

    AllUsers::GetUserDetail(TheTreasure().teamTreasureUsersClass->Sorted()[1].UserID)->TeamID = "";
    TheTreasure().UpdatedMembers();
    EXPECT_LT(TheTreasure().teamTreasureUsersClass->TotalGain(), 300);
    ASSERT_TRUE(TheTreasure().HasDataKey()) << "as after a restart";
    EXPECT_EQ(TheTreasure().GetTeamScore(), 300);
    EXPECT_THAT(TheTreasure().WaitingChests(), testing::ElementsAre(0, 1, 2));
  });
}

TEST(TeamTreasure, WhoIsRemovedUnderItsOpenScreenIsPaidAndShownNoStrangersAsHisTeam) {
  Play({.data = Player().Coins(0)}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    TheTreasure().ActivateTeamTreasure();
    game.Prefs().Set("TeamTreasureScore", 12);
    game.Open(kTreasureScreen);
    UntilSetUp(game, kTreasureScreen);
    const Document team = game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", TeamEventPlay::kTeam));
    game.Cloud().Other(team["Leader"].Text()).DoNow(TeamDeeds::Remove("57"));
    game.Until("his removal", [] { return CurrentUser::User()->TeamID.empty(); });
    game.Tap("chest1/open");
    EventPlay::CollectReward(game);
    game.Advance(2);
    EXPECT_EQ(TeamEventCoins(game), 60 + 120);
    EXPECT_FALSE(game.IsPopupOpen(kTreasureScreen) || game.Prefs().Has("TeamTreasureDataKey"));
    TheTournament().ActivateTeamTournament();
    EXPECT_FALSE(game.Prefs().Has("TeamTournamentDataKey"));
  });
}

TEST(TeamContests, EqualsKeepTheirOrderSoThePlayerAndHisTeamWinATie) {
  TeamTournamentUsersClass tournament;
  for (const auto& [id, points] : {std::pair("57", 12), {"61", 3}, {"9", 12}, {"4", 30}}) {
    tournament.eventGrpUsers.emplace_back().UserID = id;
    tournament.eventGrpUsers.back().ReachScore = points;
    tournament.eventGrpTeams.emplace_back().TeamID = id;
    tournament.eventGrpTeams.back().ReachScore = points;
  }
  int place = 0;
  for (const char* const id : {"4", "57", "9", "61"}) {
    EXPECT_EQ(tournament.PositionOf(id), place);
    EXPECT_EQ(tournament.GetTeamRank(id), place++);
  }
}

TEST(TeamContests, ServedPrizesArePaidAndReportedButNotByADoubtfulClock) {
  Play({.data = Player()}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"), R"([
      {"SheetName": "TeamTournamnet", "Data": [{"Rank": 1, "RewardType": "Coin", "RewardAmount": 7000}]},
      {"SheetName": "TeamTreasure", "Data": [{"Rank": 1, "Target": 10, "RewardType": "Coin", "RewardAmount": 1},
                                             {"Rank": 2, "Target": 20, "RewardType": "Coin", "RewardAmount": 20},
                                             {"Rank": 3, "Target": 900, "RewardType": "Coin", "RewardAmount": 300},
                                             {"Rank": 4, "Target": 0, "RewardType": "Coin", "RewardAmount": 4000}]}])");
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    game.Until("the sheets", [] { return ABTestingEventsManager::instance->Isloaded; }, 600);
    TheTreasure().ActivateTeamTreasure();
    TheTournament().ActivateTeamTournament();
    for (const char* const key : {"TeamTreasureScore", "TeamTournamentScore"}) game.Prefs().Set(key, 100);
    game.SetUtc(InMarch(7));

    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Open(kTreasureScreen);
    UntilSetUp(game, kTreasureScreen);
    EXPECT_EQ(game.Text("own/total"), "376/900");
    game.Back();
    EventPlay::CollectReward(game);
    EXPECT_EQ(TeamEventCoins(game), 4021);
    EXPECT_THAT(EventPlay::Reported(game, "Team Treasure", "Target"),
                testing::ElementsAre("Target_CHEST_1", "Target_CHEST_2", "Target_URANK_1"));

    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    const std::string won = game.Prefs().GetText("TeamTournamentDataKey");
    game.Tap("board/claim");
    EventPlay::CollectReward(game);
    EXPECT_EQ(TeamEventCoins(game), 4021 + 7200);
    EXPECT_THAT(EventPlay::Reported(game, "Team Tournament", "Target"), testing::ElementsAre("Target_1"));

    game.Prefs().Set("TeamTournamentDataKey", won);
    EXPECT_FALSE(TheTournament().HasNewsFeedClaim()) << "no device pays it again";
    game.Prefs().Set(Payouts::Key, "");
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    EventPlay::SetClockByHand(game);
    PopupManager::Instance->GetActivePopup<TeamTournamentMainPopUp>()->ClosePopup();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen(kTournamentScreen));
    EXPECT_TRUE(TheTournament().HasNewsFeedClaim());
    EXPECT_EQ(TeamEventCoins(game), 4021 + 7200);
  });
}

TEST(TeamContests, AStartIsReportedEachTimeOrOnceAWeekAndAQuestsEndOnceOnADate) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::ComeHome(game, "none", InMarch(1));
    for (const int day : {1, 1, 2, 8}) {
      game.SetUtc(InMarch(day));
      TeamTournamentController::StartEvent();
      TeamTreasureController::StartEvent();
      TeamQuestController::StartEvent();
      TeamQuestController::CompletEvent();
    }
    EXPECT_EQ(EventPlay::Reported(game, "Team Tournament", "Event_Start").size(), 4u);
    EXPECT_EQ(EventPlay::Reported(game, "Team Treasure", "Event_Start").size(), 2u);
    EXPECT_EQ(EventPlay::Reported(game, "Team Quest", "Event_Start").size(), 2u);
    EXPECT_EQ(EventPlay::Reported(game, "Team Quest", "Event_Complete").size(), 3u);
  });
}

TEST(TeamTreasure, AChestThatAMateReachesOnHisDeviceWaitsAfterTheEnd) {
  const SharedCloud cloud;
  const DataFolder poppy = Social::Member().Level(52);
  const DataFolder basil = Social::Member("58", "Basil").Level(52);
  const auto join = [](Game& game, int hour) {
    TeamEventPlay::ComeHome(game, kTreasure, InMarch(1, hour));
    ASSERT_TRUE(Village::LoadAll(game));
    TeamMembership::Move(TeamEventPlay::kTeam);
    game.Advance(2);
    game.Tap("treasureButton/face");
    game.Tap("TeamTreasureInfoPopUp/start");
    UntilSetUp(game, kTreasureScreen);
    CloseTeamEvent(game, kTreasureScreen);
  };
  Play(cloud.On("a", poppy), [&](Game& game) {
    join(game, 10);
    for (const int chest : {0, 1}) TheTreasure().OnClaimed(chest);
  });
  Play(cloud.On("b", basil), [&](Game& game) {
    join(game, 12);
    game.Prefs().Set("TeamTreasureScore", 23);
    EventPlay::WinLevel(game);
    EXPECT_EQ(TheTreasure().GetTeamScore(), 300);
  });
  Play(cloud.On("a", poppy), [](Game& game) {
    TeamEventPlay::ComeHome(game, "none", InMarch(4));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    EXPECT_TRUE(Scenes::Find("treasureButton/mark"));
    game.Tap("treasureButton/face");
    UntilSetUp(game, kTreasureScreen);
    EXPECT_TRUE(game.Shows("Basil"));
    game.Back();
    EXPECT_EQ(TeamEventCoins(game), 250);
  });
}

TEST(TeamContests, WhileTheServerIsAwayAFinishedRecordWaits) {
  for (const auto& [event, day, name, coins] :
       {std::tuple(kTournament, 6, "Tournament", 200), {kTreasure, 1, "Treasure", 430}}) {
    const DataFolder data = Player();
    Play({.data = data}, [&](Game& game) {
      TeamEventPlay::Arrive(game, event, InMarch(day));
      // The team mates win their points only after the player has looked for the last time.
      ForEachMate([](LBUserDetail& mate) { mate.TeamTreasureScore = mate.TeamTournamentScore = 0; });
      event == kTreasure ? TheTreasure().ActivateTeamTreasure() : TheTournament().ActivateTeamTournament();
      game.Prefs().Set(Concat("Team", name, "Score"), 24);
      UserManager::UpdatedUserIfRequire();
      game.Advance(1);
    });
    Play({.data = data, .faults = Allow}, [&](Game& game) {
      game.SetOnline(false);
      TeamEventPlay::ComeHome(game, "none", InMarch(day + 1));
      game.Prefs().Set(DBKeys::CoinStorage, 0);
      game.SetOnline(true);
      // Loading the players fails at once, or when some of the team mates have already arrived.
      if (event == kTreasure) game.Until("the best players", [] { return AllUsers::Users().size() > 50; });
      game.Cloud().FailNext("Get", 1000);
      game.Advance(2);
      const std::string screen = Concat("Team", name, "MainPopUp");
      const auto look = [&] {
        game.Open(screen);
        game.Advance(2);
        if (game.IsPopupOpen(screen)) game.Back();
        game.Advance(1);
        if (!GameSteps::OpenPopups().empty()) EventPlay::CollectReward(game);
      };
      look();
      game.Cloud().FailNoMore();
      game.Advance(8);
      if (TeamEventCoins(game) == 0) look();
      EXPECT_EQ(TeamEventCoins(game), coins) << name;
    });
  }
}

TEST(TeamContests, TheGameMayBeginAnewWhileTheirPlayersLoad) {
  const DataFolder data = Player();
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    TheTreasure().ActivateTeamTreasure();
  });
  Play({.data = data}, [](Game& game) {
    game.SetOnline(false);
    TeamEventPlay::ComeHome(game, "none", InMarch(2));
    game.Cloud().SetDelay(2);
    game.SetOnline(true);
    game.Until("the load", [] { return APIHandler::THIS->isUserAndTeamLoading; });
    QuitHelper::RestartGame("test");
    game.Advance(10);
  });
}

TEST(TeamTournament, APrizeThatMatesWonSinceHisLastLookBringsTheButtonBack) {
  const DataFolder data = Player();
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5));
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    game.Prefs().Set("TeamTournamentScore", 10);
    // A rival team must keep its points while its members aren't loaded.
    const TeamTournamentTeam best = TheTournament().teamTournamentUsersClass->GetSortedParticipantTeams()[0];
    for (const UserPtr& rival : AllTeams::GetTeamMembers(best.TeamID)) AllUsers::Users().erase(rival->ID);
    TheTournament().UpdatedMembersAndTeams();
    EXPECT_EQ(TheTournament().GetTeamRank(TeamEventPlay::kTeam), 3);
    game.Cloud().Other(Village::kNeighbour).At(Village::PathOf(Village::kNeighbour)).Update({{"TrmScrore", 90}});
    game.Advance(1);
  });
  Play({.data = data}, [](Game& game) {
    TeamEventPlay::ComeHome(game, "none", InMarch(7));
    EXPECT_TRUE(Scenes::Find("tournamentButton/mark"));
    EXPECT_EQ(TheTournament().GetTeamRank(TeamEventPlay::kTeam), 0);
  });
}

TEST(TeamTournament, RivalsOfTheLastRoundAreReadThoughOthersAreTheFirstTenByNow) {
  constexpr char kRival[] = "80000012";
  const DataFolder data = Player();
  Play({.data = data}, [&](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5));
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    ASSERT_TRUE(TheTournament().teamTournamentUsersClass->IsTeamExist(kRival));
  });
  Play({.data = data}, [&](Game& game) {
    const std::string path = Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", kRival);
    Village::Operator().At(path).Update({{"TeamScore", 1}});
    TeamEventPlay::ComeHome(game, "none", InMarch(7));
    EXPECT_THAT(TeamTournamentController::GetRequiredTeam(), testing::Not(testing::Contains(kRival)));
    // In a large database, the usual load doesn't bring this player.
    const std::string member = PlayerTexts::SplitIds(game.Cloud().Peek(path)["TeamUserIDs"].Text()).front();
    AllUsers::Users().erase(member);
    game.Cloud().FailNext("Get");
    TeamTournamentStartCheck::instance->StartThisEvent();
    game.Advance(2);
    EXPECT_FALSE(AllUsers::GetUserDetail(member));
    game.Advance(5);
    EXPECT_TRUE(AllUsers::GetUserDetail(member)) << "the read is repeated";
  });
}

TEST(TeamTournament, NoPrizeIsShownBeforeTheRivalsPointsAreRead) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5));
    // The rivals win their points only after the player has looked for the last time.
    for (const std::string& team : TeamTournamentController::GetRequiredTeam()) {
      for (const UserPtr& rival : AllTeams::GetTeamMembers(team)) AllUsers::Users().erase(rival->ID);
    }
    TheTournament().ActivateTeamTournament();
    game.Prefs().Set("TeamTournamentScore", 10);
    game.SetUtc(InMarch(7));
    game.Cloud().FailNext("Get");
    game.Open(kTournamentScreen);
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen(kTournamentScreen));
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    EXPECT_EQ(TheTournament().GetTeamRank(TeamEventPlay::kTeam), 3);
  });
}

TEST(TeamContests, TheInboxLeadsToThemAndToTheirRewards) {
  const auto press = [](Game& game, const std::string& tab, const std::string& name) {
    game.Tap("inboxButton");
    game.Advance(1);
    if (!tab.empty()) game.Tap(tab);
    game.Advance(1);
    GameObject* const cell = Scenes::Find(name);
    if (!cell) throw DriverFailure("the inbox has no " + name);
    cell->GetAbove<Scroll>()->Show(*cell->Get<Rect>());
    game.Tap(name + "/enter");
  };
  for (const auto& [event, day, name, coins] :
       {std::tuple(kTournament, 6, "Tournament", 200), {kTreasure, 1, "Treasure", 430}}) {
    Play({.data = Player()}, [&](Game& game) {
      const std::string screen = Concat("Team", name, "MainPopUp");
      TeamEventPlay::Arrive(game, event, InMarch(day));
      press(game, "newsTab", Concat("go Team_", name));
      game.Tap(Concat("Team", name, "InfoPopUp/start"));
      UntilSetUp(game, screen);
      EXPECT_THAT(EventPlay::Reported(game, Concat("Team ", name), "Event_Start"), testing::ElementsAre("1"));
      CloseTeamEvent(game, screen);

      game.Prefs().Set(Concat("Team", name, "Score"), 40);
      event == kTreasure ? TheTreasure().UpdatedMembers() : TheTournament().UpdatedMembersAndTeams();
      game.SetUtc(InMarch(day + 1));
      game.Advance(2);
      game.Prefs().Set(DBKeys::CoinStorage, 0);
      press(game, "", Concat("collect Team_", name));
      UntilSetUp(game, screen);
      game.Tap(Concat(screen, "/close"));
      EXPECT_EQ(TeamEventCoins(game), coins);
    });
  }
  Play({.data = Player().Level(52)}, [&](Game& game) {
    TeamEventPlay::ComeHome(game, kTournament, InMarch(5));
    press(game, "newsTab", "go Team_Tournament");
    game.Tap("TeamTournamentInfoPopUp/signIn");
    game.UntilPopup("MiniLoginPopup");
    EXPECT_FALSE(CheckEventActivateDeActivate::CheckIsOpenOnce(kTournament));
  });
}

TEST(TeamContests, HelperChecksAndChestCardWork) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    TheTreasure().ActivateTeamTreasure();
    for (const int points : {9, 10}) {
      game.Prefs().Set("TeamTreasureScore", points);
      TheTreasure().UpdatedMembers();
      EXPECT_EQ(TheTreasure().HasNewsFeedClaim(), points == 10);
    }
    EXPECT_TRUE(TeamTournamentMainPopUp::CheckIsUserJoinedInCurrentMonth(InMarch(20).Ticks()));
    EXPECT_FALSE(TeamTournamentMainPopUp::CheckIsUserJoinedInCurrentMonth(InMarch(1).AddDays(-1).Ticks()));
    AllUsers::Users().erase(Village::kNeighbour);
    TeamTournamentMainPopUp::ListenTeamUsers(TeamEventPlay::kTeam);
    game.Until("the missing member", [] { return AllUsers::GetUserDetail(Village::kNeighbour) != nullptr; });

    game.Open(kTreasureScreen);
    UntilSetUp(game, kTreasureScreen);
    RankingList& list = *game.Find("board/members")->Get<RankingList>();
    TeamMemberRow::SetNotGetingRewardStripAtIndex(list, 0);
    game.Step(2);
    EXPECT_TRUE(game.Shows("pearls to open chests"));
    TeamMemberRow::SetNotGetingRewardStripAtIndex(list, 25);
    EXPECT_FALSE(game.Shows("pearls to open chests"));

    GameObject& card = *GameObject::Spawn("teamevents/chest-info", game.Find(kTreasureScreen));
    for (const int chest : {1, 3}) {
      card.Get<TeamTreasure_InfoPopupScript>()->SetData(40, 60, chest, TheTreasure().chests[2].ContainsRewards.items);
      EXPECT_EQ(card.Find("item1")->IsActive(), chest == 3);
    }
    game.UntilShows("Collect 20 more");
  });
}

TEST(TeamContests, TheDevelopersAidsActOnlyInHisBuild) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTreasure, InMarch(1));
    game.Open(kTreasureScreen);
    UntilSetUp(game, kTreasureScreen);
    for (const bool isDevelopers : {false, true}) {
      System::SetDevelopmentBuild(isDevelopers);
      PopupManager::Instance->GetActivePopup<TeamTreasureMainPopUp>()->TestAdd10Score();
      EXPECT_EQ(game.Text("own/total"), isDevelopers ? "300/300" : "276/300");
    }
  });
  Play({.data = Player().Coins(0)}, [](Game& game) {
    TeamEventPlay::Arrive(game, kTournament, InMarch(5));
    game.Open(kTournamentScreen);
    UntilSetUp(game, kTournamentScreen);
    TeamTournamentMainPopUp& screen = *PopupManager::Instance->GetActivePopup<TeamTournamentMainPopUp>();
    TheTournament().userId = Village::kNeighbour;
    TheTournament().addScoreForUser = 100;
    game.Prefs().Set("TeamTournamentScore", 9);
    for (const bool isDevelopers : {false, true}) {
      System::SetDevelopmentBuild(isDevelopers);
      TheTournament().Tst_AddScore();
      screen.TestAdd1Score();
      screen.TestFinish();
      EXPECT_EQ(TeamEventCoins(game), isDevelopers ? 200 : 0);
    }
  });
}

}  // namespace
