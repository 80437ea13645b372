#include <gmock/gmock.h>

#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/TeamDeeds.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/panel/EventPanel.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/driver/TeamQuestPlay.h"
#include "tests/game/liveops/teamevents/TeamQuestStage.h"
#include "tests/game/social/Social.h"

namespace {

using namespace TeamQuestStage;
using TeamQuestPlay::Record;
using testing::ElementsAre;

TEST(TeamQuestJourney, IsChosenScoresInALevelPaysOnceAfterTheEndAndBeginsAfresh) {
  const DataFolder data = Player().Level(60);
  Play({.data = data}, [](Game& game) {
    // Together, these team mates have 18 stars.
    TeamQuestPlay::PlantTeam(game, {Record({12, 11}), Record({10, 2}), "", ""});
    TeamQuestPlay::Arrive(game);
    game.Tap(kQuestButton);
    game.Tap(Concat(kQuestStart, "/start"));
    game.Tap("TeamQuest_1");
    game.UntilShows("Collect 30 red sweets");
    game.TapText("Choose");
    game.UntilShows("0/35");
    game.Tap(Concat(kQuestBoard, "/close"));

    EventPlay::WinLevel(game, [&] {
      Signal(EventGoalTarget::RedCandy, 29);
      Signal(EventGoalTarget::Propeller, 2);
      InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::RedColor);
      EXPECT_THAT(QuestRecordInCloud(game).myActiveTaskProgress, ElementsAre(30, 2));
      for (int i = 0; i < 4; ++i) InGameEventsHandler::Instance->SingleBoosterUseCall(DropItemType::Propeller);
    });
    EXPECT_THAT(QuestRecordInCloud(game).myRewardsToCollectIds, ElementsAre("TeamQuest_1"));
    EXPECT_TRUE(game.Find("teamQuestButton/mark"));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
  });
  // On Sunday the event is over. The player can still enter, because the finished quest is not paid yet. The board pays
  // it. The team has enough stars for the first chest, which only players with a finished quest can claim.
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::Arrive(game, 7);
    game.Tap(kQuestButton);
    game.UntilPopup(kQuestBoard);
    game.Advance(3);
    EXPECT_EQ(QuestCoins(game), 50);
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "20");
    // The chest is claimed offline, and the game is killed before the cloud can learn of it.
    game.SetOnline(false);
    game.Tap("chest1/claim");
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::Arrive(game, 7);
    EXPECT_EQ(QuestCoins(game), 150);
    EXPECT_FALSE(QuestEvent().IsAnyRewardCollectionPending());
    EXPECT_TRUE(QuestRecordInCloud(game).IsCollected("TeamQuest_Chest_1"));
    EXPECT_EQ(QuestEvent().currentTeamQuestEventState(), TeamQuestEventState::EVENT_FINISHED);
    game.Get<EventPanel>()->TeamQuest();
    game.UntilShows("Team Quest has ended. Come back next week!");
  });
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::Arrive(game, 9);
    game.Tap(kQuestButton);
    game.Tap(Concat(kQuestStart, "/start"));
    game.UntilPopup(kQuestBoard);
    game.Advance(1);
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "0");
    EXPECT_TRUE(QuestRecordInCloud(game).myDoneTasks.empty());
  });
}

TEST(TeamQuestJourney, ARedCandyThatHeMatchesReachesHisDocument) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    TakeQuest(1);
    Signal(EventGoalTarget::RedCandy, 29);
    Signal(EventGoalTarget::Propeller, 2);
    EXPECT_THAT(QuestRecordInCloud(game).myActiveTaskProgress, ElementsAre(29, 2));
    EventPlay::EnterLevel(game);
    Board board(game, LevelPicture("r r g r y P b"));
    game.Advance(2);
    board.Swap({3, 0}, {2, 0});
    board.Settle();
    EXPECT_THAT(QuestRecordInCloud(game).myActiveTaskProgress, ElementsAre(30, 2));
    board.Swap({5, 0}, {6, 0});
    board.Settle();
    // In a level, the next change is written to the cloud only after a while.
    game.Advance(60);
    EXPECT_THAT(QuestRecordInCloud(game).myActiveTaskProgress, ElementsAre(30, 3));
  });
}

TEST(TeamQuestJourney, WhoLeavesHisTeamAndReturnsIsPaidOnce) {
  InQuestTeam({Record({12, 11, 10}), "", "", ""}, [](Game& game) {
    const auto play = [&] {
      game.Prefs().Set(DBKeys::CurrentWinStreak, 3);
      TakeQuest(3);
      QuestEvent().InitializeBasicEvent();
      FinishBlueQuest();
      TakeQuest(1);
      TeamQuestController::Instance->UpdateChests();
    };
    const auto moveTo = [&](const std::string& team) {
      TeamMembership::Move(team);
      game.Until("the move", [&] { return CurrentUser::User()->TeamID == team; });
      QuestEvent().CheckForTeamChange();
      game.Advance(1);
    };
    play();
    moveTo("");
    EXPECT_EQ(QuestCoins(game), 100 + 40 + 100) << "two quests and the first chest";
    for (const char* const team : {TeamEventPlay::kTeam, TeamQuestPlay::kTeam}) {
      moveTo(team);
      play();
      EXPECT_EQ(QuestEvent().GetActiveTaskID(), "TeamQuest_1") << "what is done is not taken again";
      EXPECT_EQ(QuestRecordInCloud(game).currentTeamID, team);
      EXPECT_THAT(QuestRecordInCloud(game).myDoneTasks, ElementsAre("TeamQuest_3", "TeamQuest_2"));
      const std::string own = CurrentUser::User()->TeamID;
      EXPECT_EQ(QuestEvent().StarsOf(*QuestEvent().teamQuestPlayerPrefs), own == TeamQuestPlay::kTeam ? 3 + 2 : 0)
          << own;
    }
    // The player's record gets lost, but nothing may be paid again.
    CurrentUser::User()->TeamQuestPrefsDatastring = "{\"myDone";
    play();
    moveTo("");
    EXPECT_EQ(QuestCoins(game), 100 + 40 + 100 + 200) << "the other team has reached two chests without him";
  });
}

// Takes and finishes these quests one after the other. Each is paid on the board.
void FinishQuests(Game& game, const std::vector<int>& quests) {
  for (const int quest : quests) {
    TakeQuest(quest);
    for (const auto& goal : QuestEvent().GetActiveTask()->taskSingleQuestGoalDatas)
      Signal(goal.taskTarget, goal.requiredAmount);
    TeamQuestPlay::OpenBoard(game);
    game.Advance(5);
    game.Tap(Concat(kQuestBoard, "/close"));
    game.Advance(2);
  }
}

// Removes a member from the documents of the team and of the player, as the server does when somebody leaves. `others`
// are the members who stay.
void LeaveQuestTeam(const std::string& member, const std::string& others) {
  const std::string team = Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", TeamQuestPlay::kTeam);
  Village::Operator().At(team).Update({{"TeamUserIDs", others}, {"Member", FieldValue::Increment(-1)}});
  Village::Operator().At(Village::PathOf(member)).Update({{"TeamID", ""}});
}

TEST(TeamQuestJourney, ThreeMembersPlayTwoRoundsAndWhoLooksInLateGetsTheirChest) {
  const SharedCloud cloud;
  const DataFolder poppy = Player().Level(60).Coins(0);
  const DataFolder annabel = Player().Level(60).Coins(0);
  const DataFolder benedikt = Player().Level(60).Coins(0);
  Play(cloud.On("Poppy's", poppy), [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game, 3);
    FinishQuests(game, {2});
    EXPECT_EQ(QuestCoins(game), 40);
  });
  Play(cloud.On("Annabel's", annabel), [](Game& game) {
    TeamQuestPlay::Arrive(game, 4, "61");
    FinishQuests(game, {12});
  });
  Play(cloud.On("Benedikt's", benedikt), [](Game& game) {
    TeamQuestPlay::Arrive(game, 4, "62");
    FinishQuests(game, {10});
    TakeQuest(9);
    Signal(EventGoalTarget::BombRocket, 99);
    game.Advance(2);
  });
  // The three have 13 stars, and 4 more for a quest that Benedikt has finished but not claimed. Benedikt has left the
  // team since. Annabel is the first who comes home.
  Play(cloud.On("Annabel's", annabel), [](Game& game) {
    LeaveQuestTeam("62", "57,61,63,64");
    const int before = QuestCoins(game);
    TeamQuestPlay::Arrive(game, 9, "61");
    EXPECT_EQ(QuestCoins(game), before + 100);
    EXPECT_TRUE(QuestEvent().teamQuestPlayerPrefs->myDoneTasks.empty());
    EXPECT_GT(QuestEvent().teamQuestPlayerPrefs->LastStars, 0) << "where a mate's earlier game looks";
    game.Advance(2);
  });
  Play(cloud.On("Poppy's", poppy), [](Game& game) {
    game.Cloud().GoOffline();
    TeamQuestPlay::ComeHome(game, 9);
    game.Advance(5);
    EXPECT_EQ(QuestCoins(game), 40);
    game.Cloud().GoOnline();
    game.Until("her share of the chest", [&] { return QuestCoins(game) == 40 + 100; }, 60);
    game.UntilShows("Kept for you!");
    EXPECT_EQ(QuestEvent().currentTeamQuestEventState(), TeamQuestEventState::ACTIVE_AND_RUNNING);
    EXPECT_TRUE(QuestEvent().teamQuestPlayerPrefs->myDoneTasks.empty());
    TakeQuest(2);
    game.Advance(2);
  });
  Play(cloud.On("Poppy's", poppy), [](Game& game) {
    TeamQuestPlay::Arrive(game, 10);
    FinishQuests(game, {2});
    EXPECT_EQ(QuestCoins(game), 40 + 100 + 40) << "the same quest pays in each round";
  });
}

TEST(TeamQuestJourney, WhatTwoPhonesHaveDoneCountsAndIsPaidOnce) {
  const SharedCloud cloud;
  const DataFolder phone = Player().Level(60).Coins(0);
  const DataFolder tablet = Player().Level(60).Coins(0);
  Play(cloud.On("phone", phone), [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game);
    TakeQuest(1);
    Signal(EventGoalTarget::RedCandy, 10);
    game.Advance(3);
    game.SetOnline(false);
    Signal(EventGoalTarget::RedCandy, 1);
  });
  Play(cloud.On("phone", phone), [](Game& game) {
    game.Cloud().GoOffline();
    TeamQuestPlay::ComeHome(game, 3);
    EventPlay::WinLevel(game, [] { Signal(EventGoalTarget::RedCandy, 14); });
    EXPECT_GE(QuestCounters().at(0), 25) << "the server is away";
  });
  Play(cloud.On("tablet", tablet), [](Game& game) {
    TeamQuestPlay::Arrive(game, 3);
    EXPECT_THAT(QuestCounters(), ElementsAre(10, 0));
    FinishQuests(game, {2});
    EXPECT_EQ(QuestCoins(game), 40);
    game.Advance(5);
  });
  Play(cloud.On("phone", phone), [](Game& game) {
    const int wonInLevel = QuestCoins(game);
    TeamQuestPlay::Arrive(game, 3);
    EXPECT_THAT(QuestRecordInCloud(game).myDoneTasks, ElementsAre("TeamQuest_2"));
    EXPECT_GE(QuestRecordInCloud(game).myActiveTaskProgress.at(0), 25);
    TakeQuest(2);
    EXPECT_EQ(QuestEvent().GetActiveTaskID(), "TeamQuest_1");
    FinishQuests(game, {1});
    EXPECT_EQ(QuestCoins(game), wonInLevel + 40 + 50);
  });
}

TEST(TeamQuestJourney, AQuestFromThePhoneGoesOnOnATabletWhereTheEventWaitsForItsTurn) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(60)), [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game);
    TakeQuest(1);
    Signal(EventGoalTarget::RedCandy, 10);
    game.Advance(3);
  });
  Play(cloud.On("tablet", Player().Level(60)), [](Game& game) {
    TeamQuestPlay::ArriveBeforeItsTurn(game, 3);
    Signal(EventGoalTarget::RedCandy, 5);
    EXPECT_THAT(QuestCounters(), ElementsAre(15, 0));
  });
}

TEST(TeamQuestJourney, ABoardLeftOpenUntilTheNextRoundDoesNotEndIt) {
  const DataFolder data = Player().Level(60);
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game);
    FinishBlueQuest();
    game.Advance(3);
  });
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::ArriveBeforeItsTurn(game, 8);
    TeamQuestPlay::OpenBoard(game);
    game.SetUtc(TeamQuestPlay::Day(9));
    game.Advance(5);
    QuestEvent().OnCheckForEventOver();
    EXPECT_TRUE(QuestEvent().teamQuestPlayerPrefs->myDoneTasks.empty()) << "the next round has begun";
    EXPECT_NE(QuestEvent().currentTeamQuestEventState(), TeamQuestEventState::EVENT_FINISHED);
  });
}

TEST(TeamQuestJourney, AVisitAfterTheEndDoesNotCostThePrizeForTheRank) {
  const DataFolder data = Player().Level(60);
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game, 4);
    FinishQuests(game, {12});
    // A team mate opens all chests, and leaves the player the second place.
    const std::string all = Record({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12});
    Village::Operator().At(Village::PathOf("61")).Update({{"TeamQuestPrefsDatastring", all}});
  });
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::Arrive(game, 7);
    EXPECT_TRUE(QuestEvent().IsAnyRewardCollectionPending()) << "but the player doesn't open the board";
  });
  Play({.data = data}, [](Game& game) {
    const int mallets = DataStoreManager::GetAmount(Match3BoosterType::Mallet);
    TeamQuestPlay::Arrive(game, 9);
    game.Advance(5);
    EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), mallets + 1);
  });
}

TEST(TeamQuestJourney, AChestThatHisMatesReachedSinceHisLastLookWaitsAfterTheEnd) {
  const DataFolder data = Player().Level(60).Coins(0);
  Play({.data = data}, [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game, 4);
    TeamQuestPlay::OpenBoard(game);
    TakeQuest(2);
    Signal(EventGoalTarget::BlueCandy, 150);
    game.Tap("TeamQuest_2");
    game.Advance(1);
    game.Tap(Concat(kQuestBoard, "/close"));
    game.Advance(2);
    game.Cloud().Other("61").At(Village::PathOf("61")).Update({{"TeamQuestPrefsDatastring", Record({12, 11, 10, 9})}});
    game.Advance(1);
  });
  Play({.data = data}, [](Game& game) {
    LeaveQuestTeam("61", "57,62,63,64");
    // The game starts offline, and gets a network while the player is on the main screen.
    game.SetOnline(false);
    EventPlay::Arrive(game, "TeamQuestEvent", TeamQuestPlay::Day(7));
    EXPECT_FALSE(Scenes::Find("teamQuestButton/mark"));
    game.SetOnline(true);
    game.Until("the mark", [&] { return bool(Scenes::Find("teamQuestButton/mark")); });
    game.Tap(kQuestButton);
    game.Tap("chest1/claim");
    EventPlay::CollectReward(game);
    EXPECT_EQ(QuestCoins(game), 40 + 100);
    game.Tap(Concat(kQuestBoard, "/close"));
    game.Advance(1);
    EXPECT_FALSE(game.Find("teamQuestButton/face")) << "it leads nowhere any more";
  });
}

TEST(TeamQuestJourney, WhoIsRemovedWhileAwayIsPaidTheChestThatHisTeamHadReached) {
  // On the 4th the event is still running, on the 9th its next round has begun.
  for (const int day : {4, 9}) {
    const DataFolder data = Player().Level(60).Coins(0);
    Play({.data = data}, [](Game& game) {
      TeamQuestPlay::PlantTeam(game, {Record({12, 11, 10, 9}), "", "", ""});
      TeamQuestPlay::Arrive(game);
      FinishBlueQuest();
      game.Advance(3);
    });
    Play({.data = data}, [&](Game& game) {
      game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
      TeamQuestPlay::Arrive(game, day);
      game.Until("the payment", [&] { return QuestCoins(game) == 40 + 100; });
      QuestEvent().InitializeBasicEvent();
      game.Advance(1);
      EXPECT_EQ(QuestCoins(game), 40 + 100);
    });
  }
}

TEST(TeamQuestJourney, WhoIsRemovedWhileHePlaysALevelIsPaidTheChestAtHome) {
  InQuestTeam({Record({12, 11, 10, 9}), "", "", ""}, [](Game& game) {
    FinishBlueQuest();
    EventPlay::EnterLevel(game);
    game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
    game.Until("his removal", [] { return CurrentUser::User()->TeamID.empty(); });
    LevelRoad::Win(game);
    const int coins = QuestCoins(game);
    LevelRoad::GoHome(game);
    game.Until("the payment", [&] { return QuestCoins(game) == coins + 40 + 100; });
  });
}

TEST(TeamQuestJourney, WhoIsRemovedIsPaidTheChestOnceThoughHisOtherPhoneHasNeverSeenThatTeam) {
  for (const int day : {4, 9}) {
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", Player().Level(60).Coins(0));
    Play(phone, [](Game& game) {
      TeamQuestPlay::PlantTeam(game, {Record({12, 11, 10, 9}), "", "", ""});
      TeamQuestPlay::Arrive(game);
      FinishBlueQuest();
      game.Advance(3);
    });
    Play(cloud.On("tablet", Player().Level(60).Coins(0)), [&](Game& game) {
      game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
      TeamQuestPlay::Arrive(game, day);
      game.Until("the payment", [&] { return QuestCoins(game) == 40 + 100; });
      game.Advance(3);
    });
    Play(phone, [&](Game& game) {
      TeamQuestPlay::Arrive(game, day);
      game.Advance(5);
      EXPECT_EQ(QuestCoins(game), 40 + 100);
    });
  }
}

TEST(TeamQuestJourney, WhoIsRemovedASecondTimeIsPaidTheChestAlsoOnHisOtherPhone) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(60).Coins(0)), [](Game& game) {
    TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
    TeamQuestPlay::Arrive(game);
    FinishBlueQuest();
    game.Advance(3);
    game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
    game.UntilShows("Kept for you!");
    EventPlay::CollectReward(game);
    TeamMembership::Move(TeamQuestPlay::kTeam);
    game.Until("his return", [] { return CurrentUser::User()->TeamID == TeamQuestPlay::kTeam; });
    game.Advance(3);
    TeamQuestPlay::OpenBoard(game);
    game.Advance(5);
  });
  Play(cloud.On("tablet", Player().Level(60).Coins(0)), [](Game& game) {
    Village::Operator().At(Village::PathOf("61")).Update({{"TeamQuestPrefsDatastring", Record({12, 11, 10, 9})}});
    game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
    TeamQuestPlay::Arrive(game, 9);
    game.Until("the payment", [&] { return QuestCoins(game) == 40 + 100; });
  });
}

TEST(TeamQuestJourney, MatesStoredByAnOldVersionCountUnlessThePlayerLeft) {
  for (const bool hasParted : {false, true}) {
    Play({.data = Player().Level(60).Coins(0)}, [&](Game& game) {
      TeamQuestPlay::PlantTeam(game, {Record({12, 11, 10, 9}), "", "", ""});
      Village::Operator().At(Village::PathOf("57")).Update({{"TeamQuestPrefsDatastring", Record({2})}});
      LeaveQuestTeam("61", "57,62,63,64");
      if (hasParted) LeaveQuestTeam("57", "62,63,64");
      game.Prefs().Set("TeamQuestMates", hasParted ? "" : "57,61,62,63,64");
      TeamQuestPlay::Arrive(game, 9);
      game.Advance(5);
      EXPECT_EQ(QuestCoins(game), hasParted ? 0 : 100);
    });
  }
}

// Writes the player's record like an earlier version of the game, which doesn't know `mates` and the fields after it.
void WriteWithEarlierGame(Game& game) {
  const std::string path = Village::PathOf("57");
  const std::string text = game.Cloud().Peek(path)["TeamQuestPrefsDatastring"].Text();
  const size_t end = text.find(R"(,"mates":)");
  ASSERT_NE(end, text.npos);
  Village::Operator().At(path).Update({{"TeamQuestPrefsDatastring", text.substr(0, end) + "}"}});
}

TEST(TeamQuestJourney, OldVersionOnAnotherDeviceDoesNotChangeTheMates) {
  for (const bool hasParted : {false, true}) {
    const DataFolder data = Player().Level(60).Coins(0);
    Play({.data = data}, [&](Game& game) {
      TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
      TeamQuestPlay::Arrive(game);
      FinishBlueQuest();
      game.Advance(3);
      if (hasParted) TeamMembership::Move("");
      game.Advance(5);
    });
    Play({.data = data}, [&](Game& game) {
      WriteWithEarlierGame(game);
      Village::Operator().At(Village::PathOf("61")).Update({{"TeamQuestPrefsDatastring", Record({12, 11, 10, 9})}});
      if (!hasParted) game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
      TeamQuestPlay::Arrive(game, 9);
      game.Advance(8);
      EXPECT_EQ(QuestCoins(game), hasParted ? 40 : 40 + 100);
    });
  }
}

TEST(TeamQuestJourney, WhoHasLeftHisTeamHasNoShareInItsLaterChestsOnAnyPhone) {
  for (const int day : {3, 9}) {
    const SharedCloud cloud;
    Play(cloud.On("phone", Player().Level(60).Coins(0)), [](Game& game) {
      TeamQuestPlay::PlantTeam(game, {"", "", "", ""});
      TeamQuestPlay::Arrive(game);
      FinishBlueQuest();
      game.Advance(3);
      TeamMembership::Move("");
      game.Advance(5);
      game.Cloud()
          .Other("61")
          .At(Village::PathOf("61"))
          .Update({{"TeamQuestPrefsDatastring", Record({12, 11, 10, 9})}});
      game.Advance(1);
    });
    Play(cloud.On("tablet", Player().Level(60).Coins(0)), [&](Game& game) {
      TeamQuestPlay::Arrive(game, day);
      game.Advance(8);
      EXPECT_EQ(QuestCoins(game), 40);
    });
  }
}

TEST(TeamQuestJourney, QuestFinishedElsewhereIsPaidAfterLeavingTheTeam) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    TeamMembership::Move("");
    game.Until("no team", [] { return CurrentUser::User()->TeamID.empty(); });
    QuestEvent().CheckForTeamChange();
    game.Advance(3);
    TeamQuestPlayerPrefs told = QuestRecordInCloud(game);
    told.myActiveTask = "TeamQuest_2";
    told.AddRewardToClaim("TeamQuest_2");
    CurrentUser::User()->TeamQuestPrefsDatastring = Json::Write(told);
    QuestEvent().InitializeBasicEvent();
    EXPECT_EQ(QuestCoins(game), 40) << "without a team there is no board to collect it from";
  });
}

}  // namespace
