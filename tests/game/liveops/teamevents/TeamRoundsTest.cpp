#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/deeds/FriendDeeds.h"
#include "game/deeds/TeamDeeds.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentStartCheck.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureEventStartCheck.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/players/UserManager.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/driver/TeamQuestPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/social/Social.h"

namespace {

// A team event that takes two days, and begins again a week later.
struct TeamContest {
  AllEvents id;
  const char* event;
  const char* button;
  const char* screen;
  int firstDay;
  // What each member gets if the points of all three players count.
  int coins;
};

const TeamContest kContests[] = {
    {AllEvents::Team_Tournament, "TeamTournamentEvent", "tournamentButton", "TeamTournamentMainPopUp", 5, 200},
    {AllEvents::Team_Treasure, "TeamTreasureEvent", "treasureButton", "TeamTreasureMainPopUp", 7, 430}};

// How many levels Anna wins, and how many each of the other two. All three are needed: without one of them the team has
// 194 points in the tournament, where it needs 196, and 297 in the treasure, where it needs 300.
constexpr int kAnnasWins = 11;
constexpr int kWins = 10;

void JoinTeam(Game& game) {
  ASSERT_TRUE(Village::LoadAll(game));
  if (CurrentUser::User()->TeamID.empty()) TeamMembership::Move(TeamEventPlay::kTeam);
  game.Until("his team", [] { return CurrentUser::User()->TeamID == TeamEventPlay::kTeam; });
  game.Advance(1);
}

// Runs the event's start check, as the main scene does when the player comes home from a level.
void ComeHomeTo(Game& game, const TeamContest& contest) {
  contest.id == AllEvents::Team_Treasure ? TeamTreasureEventStartCheck::instance->StartThisEvent()
                                         : TeamTournamentStartCheck::instance->StartThisEvent();
  game.Advance(2);
}

void Win(Game& game, const TeamContest& contest, int levels) {
  while (levels-- > 0) EventPlay::CountWin();
  UserManager::UpdatedUserIfRequire();
  ComeHomeTo(game, contest);
}

int CoinsIn(const std::vector<ItemAmountPair>& items) {
  int coins = 0;
  for (const ItemAmountPair& item : items) coins += item.itemType == RewardableItemEnum::Coin ? item.amount : 0;
  return coins;
}

// Returns how many coins the player could claim now.
int Waiting(const TeamContest& contest) {
  if (contest.id == AllEvents::Team_Tournament) {
    TeamTournamentController& tournament = *TeamTournamentController::instance;
    return tournament.HasNewsFeedClaim() ? CoinsIn(tournament.Rewards()) : 0;
  }
  TeamTreasureController& treasure = *TeamTreasureController::Instance;
  int coins = 0;
  if (!treasure.HasDataKey() || treasure.IsNewRecord()) return 0;
  for (const int chest : treasure.WaitingChests()) coins += CoinsIn(treasure.chests[chest].ContainsRewards.items);
  return coins;
}

int Coins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

// Claims the event's prizes by its button on the main screen. Returns how many coins that has paid.
int Collect(Game& game, const TeamContest& contest) {
  const int before = Coins(game);
  if (!Scenes::Find(Concat(contest.button, "/mark"))) return 0;
  game.Tap(Concat(contest.button, "/face"));
  game.Advance(3);
  if (!game.IsPopupOpen(contest.screen)) return 0;
  game.Back();
  game.Advance(0.5);
  if (Coins(game) != before) EventPlay::CollectReward(game);
  return Coins(game) - before;
}

TEST(TeamRounds, ThreeMatesAreEachPaidInFullWhoeverClaimsLeavesOrStaysAway) {
  for (const TeamContest& contest : kContests) {
    SCOPED_TRACE(contest.event);
    const SharedCloud cloud;
    const DataFolder anna = Social::Member().Level(52);
    const DataFolder ben = Social::Member("58", "Ben").Level(52);
    const DataFolder carl = Social::Member("59", "Carl").Level(52);
    const auto on = [&](const char* device, const DataFolder& data, int day, const std::function<void(Game&)>& body) {
      Play(cloud.On(device, data), [&](Game& game) {
        TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
        game.Advance(3);
        for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
        game.Advance(1);
        body(game);
        game.Advance(2);
      });
    };
    const auto playRound = [&](const char* device, const DataFolder& data, int day, int levels) {
      on(device, data, day, [&](Game& game) {
        JoinTeam(game);
        Win(game, contest, levels);
      });
    };
    playRound("b", ben, 0, kWins);
    playRound("c", carl, 0, 1);
    playRound("a", anna, 0, kAnnasWins);
    playRound("c", carl, 1, kWins - 1);

    on("b", ben, 2, [&](Game& game) { EXPECT_EQ(Collect(game, contest), contest.coins) << "Ben claims"; });
    on("c", carl, 2, [&](Game& game) {
      const int before = Coins(game);
      TeamMembership::Move("");
      game.Advance(2);
      EXPECT_EQ(Coins(game) - before, contest.coins) << "Carl leaves";
    });
    // Anna looks every day, but claims only on the last day on which she can. The others are in the next round by then.
    on("a", anna, 2, [&](Game& game) {
      for (int day = 2; day < 7; ++day) {
        game.SetUtc(InMarch(contest.firstDay + day));
        ComeHomeTo(game, contest);
        EXPECT_EQ(Waiting(contest), contest.coins) << "day " << day;
      }
    });
    playRound("b", ben, 7, kWins);
    playRound("c", carl, 7, kWins);
    on("a", anna, 8, [&](Game& game) {
      EXPECT_EQ(Collect(game, contest), contest.coins) << "Anna is late";
      Win(game, contest, kAnnasWins);
      EXPECT_EQ(Collect(game, contest), 0) << "the next round runs";
    });

    on("c", carl, 9, [&](Game& game) { EXPECT_EQ(Collect(game, contest), contest.coins) << "Carl is back"; });
    on("a", anna, 10, [&](Game& game) {
      EXPECT_EQ(Collect(game, contest), contest.coins);
      ComeHomeTo(game, contest);
      EXPECT_EQ(Collect(game, contest), 0) << "once";
    });
    on("b", ben, 15, [&](Game& game) { EXPECT_EQ(Collect(game, contest), contest.coins) << "Ben is late"; });
  }
}

TEST(TeamRounds, WhatIsWonWithoutANetworkCountsAlsoWhileTheLastRoundsRecordStands) {
  for (const TeamContest& contest : kContests) {
    // What is still to be paid for the round before: two chests of the treasure, and nothing in the tournament.
    const int lastPrize = contest.id == AllEvents::Team_Treasure ? 180 : 0;
    for (const int points : {1, kAnnasWins}) {
      SCOPED_TRACE(Concat(contest.event, " ", points));
      const DataFolder data = Player();
      Play({.data = data}, [&](Game& game) {
        TeamEventPlay::Arrive(game, contest.event, InMarch(contest.firstDay));
        Win(game, contest, points);
        game.Advance(3);
        game.Prefs().Set(DBKeys::CoinStorage, 0);
      });
      Play({.data = data}, [&](Game& game) {
        game.SetOnline(false);
        TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + 7));
        for (int level = 0; level < 6; ++level) Win(game, contest, 1);
        game.SetOnline(true);
        game.Advance(8);
        const std::string score = contest.id == AllEvents::Team_Treasure ? "TeamTrmScore" : "TrmScrore";
        EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))[score].Int(), 6);
        EXPECT_GE(Coins(game), lastPrize);
        if (contest.id == AllEvents::Team_Treasure) {
          EXPECT_EQ(TeamTreasureController::Instance->teamTreasureUsersClass->GainOf("57"), 6);
        } else {
          EXPECT_EQ(TeamTournamentController::instance->teamTournamentUsersClass->GainOf("57"), 6);
        }
      });
    }
  }
}

TEST(TeamRounds, PointsInThePublicRecordAndALateSaveCountOnce) {
  const TeamContest& contest = kContests[0];
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
  const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
  struct Turn {
    const PlayOptions& device;
    int day;
    int wins;
    int points;
  };
  // In the second round, the game on the phone is killed before it has written the cloud save.
  for (const auto& [device, day, wins, points] :
       {Turn{phone, 0, 2, 2}, {tablet, 0, 0, 2}, {phone, 7, 6, 6}, {tablet, 7, 4, 10}, {phone, 7, 0, 10}}) {
    Play(device, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
      game.Advance(4);
      JoinTeam(game);
      Win(game, contest, wins);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::TeamTournamentScore), points) << "day " << day;
      if (points == 6) game.Kill();
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(3);
    });
  }
}

TEST(TeamRounds, OfflinePointsForTheOldTeamDoNotCountForTheNewOne) {
  constexpr char kNewTeam[] = "80000002";
  for (const TeamContest& contest : kContests) {
    SCOPED_TRACE(contest.event);
    const TeamPoints& points = contest.id == AllEvents::Team_Treasure ? TeamPoints::Treasure : TeamPoints::Tournament;
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
    const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
    const auto on = [&](const PlayOptions& device, int day, bool isOnline, const std::function<void(Game&)>& body) {
      Play(device, [&](Game& game) {
        game.SetOnline(isOnline);
        TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
        game.Advance(5);
        body(game);
        game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
        game.Advance(3);
      });
    };
    for (const PlayOptions& device : {phone, tablet}) on(device, 0, true, JoinTeam);
    // For the treasure, the tablet has begun the new round's record before it goes offline.
    const bool hasRecord = contest.id == AllEvents::Team_Treasure;
    on(tablet, 7, hasRecord, [&](Game& game) {
      if (hasRecord) Win(game, contest, 1);
      EXPECT_EQ(SPrefs::HasKey(points.recordKey), hasRecord);
      game.SetOnline(false);
      Win(game, contest, kWins);
    });
    on(phone, 7, true, [&](Game& game) {
      ASSERT_TRUE(Village::LoadAll(game));
      TeamMembership::Move(kNewTeam);
      game.Until("the new team", [&] { return CurrentUser::User()->TeamID == kNewTeam; });
      game.Advance(1);
      Win(game, contest, 1);
    });
    for (const auto& [device, won] : {std::pair(tablet, 1), {phone, 2}, {tablet, 3}}) {
      on(device, 7, true, [&, won = won](Game& game) {
        ASSERT_TRUE(Village::LoadAll(game));
        const int64_t now = GameUtilities::Now().Ticks();
        EXPECT_EQ(points.Own(kNewTeam, now), won);
        Win(game, contest, 1);
        EXPECT_EQ(game.Prefs().GetInt(points.scoreKey), won + 1);
        EXPECT_EQ(points.Of(*CurrentUser::User(), kNewTeam, now), won + 1);
      });
    }
  }
}

TEST(TeamRounds, WhoIsRemovedWhileAwayIsPaidTheChestsThatHisTeamHadReached) {
  const TeamContest& contest = kContests[1];
  constexpr int kDailyTask = 80;
  // On day 0 the event is running. The player goes on offline, and learns only later that they were removed. On day 2
  // the event is over, and the player is online.
  for (const auto& [day, coins] : {std::pair(0, contest.coins), {2, contest.coins + kDailyTask}}) {
    SCOPED_TRACE(day);
    const DataFolder data = Social::Member().Level(52);
    Play({.data = data}, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay));
      JoinTeam(game);
      Win(game, contest, kAnnasWins);
      game.Advance(2);
      // With these points of a team mate, the team reaches the last chest.
      game.Cloud().Other(Village::kNeighbour).At(Village::PathOf(Village::kNeighbour)).Update({{"TeamTrmScore", 40}});
    });
    Play({.data = data}, [&](Game& game) {
      const int before = Coins(game);
      const Document team = game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", TeamEventPlay::kTeam));
      game.Cloud().Other(team["Leader"].Text()).DoNow(TeamDeeds::Remove("57"));
      game.SetOnline(day != 0);
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
      if (day == 0) Win(game, contest, 1);
      game.SetOnline(true);
      for (int look = 0; look < 2; ++look) {
        game.Advance(8);
        EXPECT_EQ(Coins(game) - before, coins);
        ComeHomeTo(game, contest);
      }
    });
  }
}

TEST(TeamRounds, WhoReturnsToHisTeamGoesOnFromWhatHeHasWonForIt) {
  for (const TeamContest& contest : kContests) {
    SCOPED_TRACE(contest.event);
    const TeamPoints& points = contest.id == AllEvents::Team_Treasure ? TeamPoints::Treasure : TeamPoints::Tournament;
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
    const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
    const auto on = [&](const PlayOptions& device, bool isOnline, const std::function<void(Game&)>& body) {
      Play(device, [&](Game& game) {
        game.SetOnline(isOnline);
        TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay, 14));
        if (isOnline) JoinTeam(game);
        game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
        game.Advance(3);
        body(game);
      });
    };
    on(phone, true, [&](Game& game) {
      Win(game, contest, 4);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(3);
    });
    on(tablet, true, [&](Game& game) {
      game.SetOnline(false);
      Win(game, contest, 3);
    });
    on(phone, true, [&](Game& game) {
      TeamMembership::Move("");
      game.Until("no team", [] { return CurrentUser::User()->TeamID.empty(); });
      JoinTeam(game);
    });
    on(phone, false, [&](Game& game) { Win(game, contest, 2); });
    on(tablet, true, [](Game&) {});
    on(phone, true, [&](Game& game) {
      EXPECT_EQ(game.Prefs().GetInt(points.scoreKey), 4 + 3 + 2);
      EXPECT_EQ(points.Of(*CurrentUser::User(), TeamEventPlay::kTeam, GameUtilities::Now().Ticks()), 4 + 3 + 2);
      for (const char* const team : {"80000002", TeamEventPlay::kTeam}) {
        TeamMembership::Move(team);
        game.Until("the move", [&] { return CurrentUser::User()->TeamID == team; });
        game.Advance(1);
        Win(game, contest, 1);
        EXPECT_EQ(game.Prefs().GetInt(points.scoreKey), team == TeamEventPlay::kTeam ? 4 + 3 + 2 + 1 : 1);
      }
    });
  }
}

TEST(TeamRounds, ReturningMemberIsPaidThoughTheEventEndsBeforeTheNextVisit) {
  enum Return { JoinsAgain, IsAdmittedAtHome, IsAdmittedWhileAway };
  for (const TeamContest& contest : kContests) {
    for (const Return way : {JoinsAgain, IsAdmittedAtHome, IsAdmittedWhileAway}) {
      SCOPED_TRACE(Concat(contest.event, " ", int(way)));
      const DataFolder data = Social::Member().Level(52);
      const auto update = [](std::string_view player, const Fields& fields) {
        Village::Operator().At(Village::PathOf(player)).Update(fields);
      };
      const auto comeHome = [&](Game& game, int day) {
        TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
        game.Advance(5);
      };
      Play({.data = data}, [&](Game& game) {
        comeHome(game, 0);
        JoinTeam(game);
        Win(game, contest, kAnnasWins);
        const Document team = game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", TeamEventPlay::kTeam));
        way == JoinsAgain ? void(TeamMembership::Move(""))
                          : void(game.Cloud().Other(team["Leader"].Text()).DoNow(TeamDeeds::Remove("57")));
        game.Until("no team", [] { return CurrentUser::User()->TeamID.empty(); });
        ComeHomeTo(game, contest);
        if (way == JoinsAgain) JoinTeam(game);
        if (way == IsAdmittedAtHome) Social::PutIntoTeam(game, TeamEventPlay::kTeam);
        game.Advance(1);
      });
      if (way == IsAdmittedWhileAway) {
        Play({.data = data}, [&](Game& game) {
          update("57", {{"TeamID", TeamEventPlay::kTeam}});
          comeHome(game, 1);
        });
      }
      Play({.data = data}, [&](Game& game) {
        // With these points the team wins a prize.
        update(Village::kNeighbour, {{"TeamTrmScore", 40}, {"TrmScrore", 40}});
        comeHome(game, 2);
        EXPECT_GT(Collect(game, contest), 0);
      });
    }
  }
}

TEST(TeamRounds, ReturningMemberIsPaidThoughTheEventEndsDuringTheLevel) {
  for (const TeamContest& contest : kContests) {
    SCOPED_TRACE(contest.event);
    const DataFolder data = Social::Member().Level(52);
    Play({.data = data}, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + 1, 23));
      JoinTeam(game);
      Win(game, contest, kAnnasWins);
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
      EventPlay::EnterLevel(game);
      for (const char* const team : {"", TeamEventPlay::kTeam}) {
        TeamMembership::Move(team);
        game.Until("the move", [&] { return CurrentUser::User()->TeamID == team; });
        game.Advance(1);
      }
      game.Kill();
    });
    Play({.data = data}, [&](Game& game) {
      // With these points the team wins a prize.
      Village::Operator().At(Village::PathOf(Village::kNeighbour)).Update({{"TeamTrmScore", 40}, {"TrmScrore", 40}});
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + 2));
      game.Advance(5);
      EXPECT_GT(Collect(game, contest), 0);
    });
  }
}

TEST(TeamRounds, ReturningToATeamKeepsPointsDespiteAnOfflineDevice) {
  const TeamContest& contest = kContests[0];
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
  const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
  const auto on = [&](const PlayOptions& device, const std::function<void(Game&)>& body) {
    Play(device, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay, 14));
      JoinTeam(game);
      body(game);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(3);
    });
  };
  on(phone, [&](Game& game) { Win(game, contest, 9); });
  on(tablet, [&](Game& game) {
    game.SetOnline(false);
    Win(game, contest, 1);
  });
  on(phone, [&](Game& game) {
    for (const char* const team : {"80000002", TeamEventPlay::kTeam}) {
      TeamMembership::Move(team);
      game.Until("the move", [&] { return CurrentUser::User()->TeamID == team; });
      game.Advance(1);
      Win(game, contest, 2);
    }
  });
  for (const PlayOptions& device : {tablet, phone}) {
    on(device, [](Game& game) { EXPECT_GE(game.Prefs().GetInt(TeamPoints::Tournament.scoreKey), 9 + 2); });
  }
}

TEST(TeamRounds, LevelWonAfterTheEndCostsNoPrize) {
  const TeamContest& contest = kContests[0];
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
  const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
  const auto on = [&](const PlayOptions& device, DateTime utc, const std::function<void(Game&)>& body) {
    Play(device, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, utc);
      JoinTeam(game);
      body(game);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(3);
    });
  };
  on(tablet, InMarch(contest.firstDay), [&](Game& game) {
    // With these points the team wins a prize.
    Village::Operator().At(Village::PathOf(Village::kNeighbour)).Update({{"TeamTrmScore", 40}, {"TrmScrore", 40}});
    Win(game, contest, 1);
  });
  on(phone, InMarch(contest.firstDay + 1, 22), [&](Game& game) {
    Win(game, contest, kAnnasWins);
    // The phone sleeps during the level.
    EventPlay::EnterLevel(game);
    game.SetUtc(InMarch(contest.firstDay + 2, 9));
    EventPlay::WinAndGoHome(game);
  });
  on(tablet, InMarch(contest.firstDay + 2, 10), [](Game& game) { game.Advance(5); });
  on(phone, InMarch(contest.firstDay + 2, 12), [&](Game& game) {
    game.Advance(5);
    EXPECT_GT(Collect(game, contest), 0);
  });
}

TEST(TeamRounds, PrizeIsPaidOnceWhicheverDeviceIsOpenedFirst) {
  const TeamContest& contest = kContests[1];
  constexpr int kTwoChests = 180;
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
  const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
  for (const PlayOptions& device : {phone, tablet, phone}) {
    Play(device, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay));
      JoinTeam(game);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(2);
    });
  }
  Play(tablet, [&](Game& game) {
    TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay));
    EventPlay::WinLevel(game);
    game.Advance(5);
  });
  for (const auto& [device, coins] : {std::pair(phone, kTwoChests), {tablet, 0}, {phone, 0}}) {
    Play(device, [&, coins = coins](Game& game) {
      TeamEventPlay::ComeHome(game, "none", InMarch(contest.firstDay + 2));
      game.Advance(5);
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
      EXPECT_EQ(Collect(game, contest), coins) << game.Prefs().GetInt(DBKeys::CoinStorage);
      game.Advance(3);
    });
  }
}

TEST(TeamRounds, PrizeComesFromTheTeamPlayedForLast) {
  const TeamContest& contest = kContests[0];
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Social::Member().Level(52));
  const PlayOptions tablet = cloud.On("tablet", Social::Member().Level(52));
  const auto on = [&](const PlayOptions& device, int day, const std::function<void(Game&)>& body) {
    Play(device, [&](Game& game) {
      TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
      game.Advance(5);
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
      body(game);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(3);
    });
  };
  on(phone, 0, [&](Game& game) {
    JoinTeam(game);
    // The team doesn't win a prize, but the player would get one for their place in it.
    Win(game, contest, kAnnasWins + 1);
  });
  on(tablet, 0, [](Game& game) { EXPECT_TRUE(Village::LoadAll(game)); });
  on(phone, 1, [&](Game& game) {
    ASSERT_TRUE(Village::LoadAll(game));
    TeamMembership::Move("80000002");
    game.Until("the new team", [] { return CurrentUser::User()->TeamID == "80000002"; });
    game.Advance(1);
    Win(game, contest, kAnnasWins);
  });
  on(tablet, 2, [](Game& game) { game.Advance(5); });
  on(phone, 2, [&](Game& game) { EXPECT_EQ(Collect(game, contest), contest.coins); });
}

// A team event, with everything that the following tests need. On the days 0 and 1 it is running, on day 2 it is over.
struct Played {
  const char* name;
  const char* screen;
  std::string team;
  std::string leader;
  std::vector<std::string> goers;
  // The points of everybody who has played, except the member who has deleted the account.
  int total;
  // The points of the members who stay, and whose records have no impossible values.
  int ofOthers;
  int coins;
  DateTime round;
  std::function<void(Game&)> plant;
  std::function<void(Game&, int day)> arrive;
  std::function<void(Game&)> play;
  // Returns what the public record of a leaving member says. `mate` is the member's index in `goers`. `since` is the
  // team for which the member has played after that, or empty.
  std::function<Fields(int mate, const std::string& since)> won;
  std::function<int()> sum;
  std::function<int(Game&)> collect;
};

Played ContestOfTeam(const TeamContest& contest, int total, int ofOthers) {
  const bool isTreasure = contest.id == AllEvents::Team_Treasure;
  return {.name = contest.event,
          .screen = contest.screen,
          .team = TeamEventPlay::kTeam,
          .leader = "90000229",
          .goers = {"90000245", "90000240", "90000256", "90000234", "90000035"},
          .total = total,
          .ofOthers = ofOthers,
          .coins = contest.coins,
          .round = InMarch(contest.firstDay),
          .plant = [](Game&) {},
          .arrive =
              [&contest](Game& game, int day) {
                TeamEventPlay::ComeHome(game, contest.event, InMarch(contest.firstDay + day));
                game.Advance(3);
                for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
                game.Advance(1);
              },
          .play =
              [&contest](Game& game) {
                JoinTeam(game);
                Win(game, contest, kAnnasWins);
              },
          .won =
              [&contest, isTreasure](int mate, const std::string& since) {
                const auto round = [&](const std::string& team, int points) {
                  return Concat("{\"date\":", InMarch(contest.firstDay).Ticks(), ",\"team\":\"", team,
                                "\",\"score\":", points, "}");
                };
                const std::string further = since.empty() ? "" : "," + round(since, 7);
                return Fields{{isTreasure ? "TeamTrmScoreRounds" : "TrmScoreRounds",
                               Concat("[", round(TeamEventPlay::kTeam, 20 + mate), further, "]")}};
              },
          .sum =
              [isTreasure] {
                return isTreasure ? TeamTreasureController::Instance->teamTreasureUsersClass.value().TotalGain()
                                  : TeamTournamentController::instance->teamTournamentUsersClass.value().TotalGain();
              },
          .collect = [&contest](Game& game) { return Collect(game, contest); }};
}

const Played kTournament = ContestOfTeam(kContests[0], 244, 147 + kAnnasWins);
const Played kTreasure = ContestOfTeam(kContests[1], 320, 223 + kAnnasWins);
const Played kQuest = {
    .name = "TeamQuestEvent",
    .screen = "TeamQuestMainPopUp",
    .team = TeamQuestPlay::kTeam,
    .leader = "69",
    .goers = {"61", "62", "63", "64", "65"},
    .total = 2 + 3 + 4 + 5 + 5,
    .ofOthers = 2,
    .coins = 100,
    .round = InMarch(2, 0),
    .plant = [](Game& game) { TeamQuestPlay::PlantTeam(game, std::vector<std::string>(9)); },
    .arrive =
        [](Game& game, int day) {
          TeamQuestPlay::Arrive(game, day < 2 ? 2 + day : 7);
          TeamQuestController::Instance->InitializeTeamQuestEventCalculationData();
        },
    .play =
        [](Game& game) {
          TeamQuestEvent::Instance->OnChooseQuest(TeamQuestEvent::Instance->teamQuestData->teamSingleQuestDatas[1]);
          EventsStarterController::RaiseOnGameEventTargetRaise(EventGoalTarget::BlueCandy, 150);
          TeamQuestEvent::Instance->OnQuestEventDataClaim("TeamQuest_2");
          game.Advance(3);
        },
    .won =
        [](int mate, const std::string& since) {
          TeamQuestPlayerPrefs record = *TeamQuestUtilities::ConvertPrefs(TeamQuestPlay::Record({8 + mate}));
          if (!since.empty()) {
            record.Note({record.EventStartDate, record.currentTeamID, 5});
            record.currentTeamID = since;
            record.AddDoneTask("TeamQuest_1");
          }
          return Fields{{"TeamQuestPrefsDatastring", Json::Write(record)}};
        },
    .sum = [] { return TeamQuestController::Instance->teamQuestEventCalculationData.totalStarsCollected; },
    .collect =
        [](Game& game) {
          const int before = Coins(game);
          TeamQuestPlay::OpenBoard(game);
          game.Tap("TeamQuestMainPopUp/close");
          EventPlay::CollectReward(game);
          return Coins(game) - before;
        }};

// Five members go, each in a different way: one leaves, one is removed, one goes on in another team, one comes back,
// and one deletes the account.
void FiveMatesGo(Game& game, const Played& event) {
  constexpr char kOtherTeam[] = "80000002";
  const auto as = [&](const std::string& player, DeedCall deed) {
    EXPECT_TRUE(game.Cloud().Other(player).DoNow(std::move(deed)).IsDone()) << player;
  };
  as(event.goers[0], TeamDeeds::Move(""));
  as(event.leader, TeamDeeds::Remove(event.goers[1]));
  as(event.goers[2], TeamDeeds::Move(kOtherTeam));
  Village::Operator().At(Village::PathOf(event.goers[2])).Update(event.won(2, kOtherTeam));
  for (const std::string& team : {std::string(), event.team}) as(event.goers[3], TeamDeeds::Move(team));
  as(event.goers[4], TeamDeeds::Move(""));
  as(event.goers[4], FriendDeeds::DeletePlayer(event.team));
}

TEST(TeamRounds, LeaversDoNotChangeTheResultForThoseWhoStay) {
  enum Meanwhile { StaysAway, Looks, LooksOnHisTablet, IsKilledBeforeThePayment, ComesOnlyThen };
  for (const Played& event : {std::cref(kTournament), std::cref(kTreasure), std::cref(kQuest)}) {
    for (const Meanwhile meanwhile : {StaysAway, Looks, LooksOnHisTablet, IsKilledBeforeThePayment, ComesOnlyThen}) {
      SCOPED_TRACE(Concat(event.name, " ", int(meanwhile)));
      const SharedCloud cloud;
      const PlayOptions phone = cloud.On("phone", Social::Member().Level(60));
      Play(phone, [&](Game& game) {
        game.SetUtc(event.round);
        event.plant(game);
        for (int mate = 0; mate < 5; ++mate)
          Village::Operator().At(Village::PathOf(event.goers[mate])).Update(event.won(mate, ""));
        if (meanwhile == ComesOnlyThen) FiveMatesGo(game, event);
        event.arrive(game, 0);
        event.play(game);
        // The player's tablet needs this save.
        game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
        game.Advance(3);
      });
      if (meanwhile == Looks || meanwhile == LooksOnHisTablet) {
        Play(meanwhile == Looks ? phone : cloud.On("tablet", Social::Member().Level(60)), [&](Game& game) {
          FiveMatesGo(game, event);
          event.arrive(game, 1);
          EXPECT_LT(event.sum(), event.total - 8) << "while it runs they are gone";
        });
      }
      if (meanwhile == IsKilledBeforeThePayment) {
        Play(phone, [&](Game& game) {
          FiveMatesGo(game, event);
          event.arrive(game, 2);
          game.Kill();
        });
      }
      Play(phone, [&](Game& game) {
        if (meanwhile == StaysAway) FiveMatesGo(game, event);
        event.arrive(game, 2);
        EXPECT_EQ(event.sum(), event.total);
        EXPECT_EQ(event.collect(game), event.coins);
      });
    }
  }
}

TEST(TeamRounds, WhatMatesWinWhileThePhoneSleepsCounts) {
  struct Sleep {
    const Played& event;
    int days;
    // Whether the event's screen is open meanwhile. The player then closes it before the server has answered.
    bool isOpen = false;
  };
  // After 5 days no round is running, and after 7 days the next one has begun.
  for (const auto& [event, days, isOpen] : {Sleep{kTournament, 5},
                                            {kTournament, 7},
                                            {kQuest, 7},
                                            {kTournament, 5, true},
                                            {kTreasure, 5, true},
                                            {kQuest, 5, true}}) {
    SCOPED_TRACE(Concat(event.name, " ", days, isOpen ? " open" : ""));
    Play({.data = Social::Member().Level(60)}, [&, &event = event, days = days, isOpen = isOpen](Game& game) {
      game.SetUtc(event.round);
      event.plant(game);
      event.arrive(game, 0);
      event.play(game);
      game.Advance(3);
      if (isOpen) {
        PopupManager::Instance->Show(event.screen);
        game.Advance(3);
      }
      const int before = Coins(game);
      game.SetInBackground(true);
      for (int mate = 0; mate < 5; ++mate)
        Village::Operator().At(Village::PathOf(event.goers[mate])).Update(event.won(mate, ""));
      FiveMatesGo(game, event);
      game.SetUtc(event.round.AddDays(days).AddMinutes(1));
      game.SetInBackground(false);
      if (isOpen) {
        game.Cloud().SetDelay(1);
        game.Tap(Concat(event.screen, "/close"));
      }
      game.Advance(10);
      game.Cloud().SetDelay(0);
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
      // The next quest pays the last one's chest by itself.
      EXPECT_EQ(&event == &kQuest && days == 7 ? Coins(game) - before : event.collect(game), event.coins);
    });
  }
}

TEST(TeamRounds, EndedQuestListsOnlyLeaversOfItsOwnRound) {
  Play({.data = Social::Member().Level(60)}, [](Game& game) {
    game.SetUtc(kQuest.round);
    constexpr int kAWeekBefore = 2 - 7;
    TeamQuestPlay::PlantTeam(game, {TeamQuestPlay::Record({1}, 0, kAWeekBefore), TeamQuestPlay::Record({1}), ""});
    for (const char* const mate : {"61", "62"})
      EXPECT_TRUE(game.Cloud().Other(mate).DoNow(TeamDeeds::Move("")).IsDone());
    kQuest.arrive(game, 0);
    kQuest.play(game);
    kQuest.arrive(game, 2);
    std::vector<std::string> ids;
    for (const UserPtr& member : TeamQuestEvent::GetMembersList()) ids.push_back(member->ID);
    EXPECT_THAT(ids, testing::UnorderedElementsAre("57", "62", "63"));
  });
}

// Returns records with impossible values, as a manipulated game may have written them.
std::vector<Fields> AbsurdRecords(const Played& event) {
  const std::string now = Concat(event.round.Ticks());
  if (&event == &kQuest) {
    std::vector<Fields> records;
    for (const std::string& text :
         {std::string("[broken"),
          Concat(R"({"EventStartDate":1,"LastStartDate":)", now, R"(,"LastTeamID":"70","LastStars":2147483647})"),
          std::string(R"({"EventStartDate":-9223372036854775808,"currentTeamID":"70","myDoneTasks":["TeamQuest_1"]})"),
          Concat(R"({"EventStartDate":)", now, R"(,"currentTeamID":"70","myDoneTasks":["TeamQuest_9","TeamQuest_9"],)",
                 R"("brought":[{"LastStartDate":)", now, R"(,"LastTeamID":"7","LastStars":2147483647},)",
                 R"({"LastStartDate":-9223372036854775808,"LastTeamID":"70","LastStars":-2147483648}]})"),
          Concat(R"({"EventStartDate":1,"brought":[{"LastStartDate":)", now,
                 R"(,"LastTeamID":"70","LastStars":-2147483648}]})")}) {
      records.push_back({{"TeamQuestPrefsDatastring", text}});
    }
    return records;
  }
  const bool isTreasure = event.name == kContests[1].event;
  const char* const score = isTreasure ? "TeamTrmScore" : "TrmScrore";
  const char* const date = isTreasure ? "TeamTrmScoreDate" : "TrmScoreDate";
  const char* const rounds = isTreasure ? "TeamTrmScoreRounds" : "TrmScoreRounds";
  return {{{score, INT32_MIN}, {rounds, "[{"}},
          {{score, INT32_MAX}, {date, event.round.Ticks()}},
          {{score, -5}, {date, INT64_MIN}, {rounds, R"([{"date":"x","team":7,"score":"many"}])"}},
          {{score, 0}, {date, INT64_MAX}, {rounds, Concat("[{\"date\":", now, R"(,"team":"80000001","score":1e30}])")}},
          {{score, 0}, {rounds, R"([{"date":-9223372036854775808,"team":"80000001","score":-2147483648}])"}}};
}

TEST(TeamRounds, NoNumberInAMatesRecordTakesAnythingFromTheOthers) {
  for (const Played& event : {std::cref(kTournament), std::cref(kTreasure), std::cref(kQuest)}) {
    SCOPED_TRACE(event.name);
    Play({.data = Social::Member().Level(60), .faults = Allow}, [&](Game& game) {
      event.plant(game);
      const std::vector<Fields> records = AbsurdRecords(event);
      for (size_t mate = 0; mate < records.size(); ++mate)
        Village::Operator().At(Village::PathOf(event.goers[mate])).Update(records[mate]);
      event.arrive(game, 0);
      event.play(game);
      EXPECT_GE(event.sum(), event.ofOthers);
      event.arrive(game, 2);
      EXPECT_GE(event.sum(), event.ofOthers);
      EXPECT_GE(event.collect(game), event.coins);
    });
  }
}

// The treasure's chests can be opened while the event runs. The tournament's prize waits after its end.
TEST(TeamRounds, WhoIsRemovedOnTheMainScreenIsPaidAtOnce) {
  for (const Played& event : {std::cref(kTreasure), std::cref(kTournament)}) {
    SCOPED_TRACE(event.name);
    const DataFolder data = Social::Member().Level(60);
    Play({.data = data}, [&](Game& game) {
      for (int mate = 0; mate < 5; ++mate)
        Village::Operator().At(Village::PathOf(event.goers[mate])).Update(event.won(mate, ""));
      event.arrive(game, 0);
      event.play(game);
    });
    Play({.data = data}, [&](Game& game) {
      event.arrive(game, &event == &kTreasure ? 1 : 2);
      game.Advance(5);
      const int before = Coins(game);
      game.Cloud().Other(event.leader).DoNow(TeamDeeds::Remove("57"));
      game.Until("the payment", [&] { return Coins(game) - before == event.coins; });
    });
  }
}

// The player has seen the chest open. It must be paid, although the members who had helped to reach it left first.
TEST(TeamRounds, WhoIsRemovedAfterTheEndIsPaidLikeThoseWhoStay) {
  const DataFolder data = Social::Member().Level(60);
  Play({.data = data}, [](Game& game) {
    for (int mate = 0; mate < 5; ++mate)
      Village::Operator().At(Village::PathOf(kTreasure.goers[mate])).Update(kTreasure.won(mate, ""));
    kTreasure.arrive(game, 0);
    kTreasure.play(game);
  });
  Play({.data = data}, [](Game& game) {
    for (int mate = 0; mate < 4; ++mate) game.Cloud().Other(kTreasure.goers[mate]).DoNow(TeamDeeds::Move(""));
    kTreasure.arrive(game, 1);
    EXPECT_LT(kTreasure.sum(), 300);
  });
  Play({.data = data}, [](Game& game) {
    const int before = Coins(game);
    game.Cloud().Other(kTreasure.leader).DoNow(TeamDeeds::Remove("57"));
    kTreasure.arrive(game, 2);
    game.Until("his payment", [&] { return Coins(game) - before == kTreasure.coins; });
  });
}

}  // namespace
