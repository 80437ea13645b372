#include <gmock/gmock.h>

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Toggle.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/TeamDeeds.h"
#include "game/liveops/panel/EventPanel.h"
#include "game/liveops/shelf/TeamQuestUISupportTempScript.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/quest/screens/SingleTeamQuestInfoUI.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestAnimations.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/driver/TeamQuestPlay.h"
#include "tests/game/liveops/teamevents/TeamQuestStage.h"
#include "tests/game/social/Social.h"
#include "tools/driver/Story.h"

namespace {

using namespace TeamQuestStage;
using TeamQuestPlay::Record;
using testing::ElementsAre;

TEST(TeamQuestRules, GoalsAreCountedWithinTheirLimitsAlsoOfflineAndNotAfterTheEnd) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    TakeQuest(1);
    Signal(EventGoalTarget::Propeller, -3);
    Signal(EventGoalTarget::BlueCandy, 9);
    Signal(EventGoalTarget::RedCandy, 28);
    game.SetOnline(false);
    game.Advance(3);
    Signal(EventGoalTarget::RedCandy, 9);
    const TeamQuestProgressAnimationData step = QuestEvent().OnProgressAnimationFetched().value();
    EXPECT_EQ(std::tuple(step.previousScoreValue, step.totalAddedProgress, step.totalTargetProgress),
              std::tuple(28, 2, 35));
    game.Advance(3);
    game.SetOnline(true);
    game.Advance(3);
    // An older version of the player's document arrives from the cloud. It must not take back any progress.
    game.Cloud()
        .Other("57")
        .At(Village::PathOf("57"))
        .Update({{"TeamQuestPrefsDatastring", Record({}, 1)}, {"LastUpdateTime", Clock::Utc().Unix() + 60}});
    game.Advance(1);
    EXPECT_THAT(QuestRecordInCloud(game).myActiveTaskProgress, ElementsAre(30, 0));

    game.SetUtc(TeamQuestPlay::Day(6));
    Signal(EventGoalTarget::Propeller, 5);
    EXPECT_THAT(QuestCounters(), ElementsAre(30, 0));
  });
}

TEST(TeamQuestRules, OfTheQuestsOnTwoDevicesTheOneHoldsThatWasChosenLast) {
  const auto record = [](int active, int counter, const std::vector<int>& done = {}) {
    TeamQuestPlayerPrefs made = *TeamQuestUtilities::ConvertPrefs(Record(done, active));
    if (active > 0) made.myActiveTaskProgress = {counter};
    return made;
  };
  const struct {
    TeamQuestPlayerPrefs own, theirs;
    std::optional<TeamQuestPlayerPrefs> before;
    TeamQuestPlayerPrefs joined;
  } cases[] = {{record(4, 70), record(4, 90), record(4, 50), record(4, 90)},
               {record(4, 70), record(6, 90), record(4, 50), record(6, 90)},
               {record(4, 70), record(6, 90), record(2, 50), record(4, 70)},
               {record(4, 70), record(6, 90), std::nullopt, record(4, 70)},
               {record(4, 70), record(0, 0, {2}), record(4, 50), record(4, 70, {2})},
               {record(4, 70), record(6, 90, {4}), std::nullopt, record(6, 90, {4})},
               {record(0, 0, {6}), record(6, 90), record(6, 80), record(0, 0, {6})}};
  for (const auto& [own, theirs, before, joined] : cases)
    EXPECT_EQ(Json::Write(TeamQuestUtilities::Merge(own, theirs, before)), Json::Write(joined)) << Json::Write(own);
}

TEST(TeamQuestRules, WhatHeFinishedHereIsPaidThoughHisOtherDeviceHasTakenAnotherQuest) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    TakeQuest(2);
    game.Advance(3);
    game.SetOnline(false);
    Signal(EventGoalTarget::BlueCandy, 150);
    game.Cloud().Other("57").At(Village::PathOf("57")).Update({{"TeamQuestPrefsDatastring", Record({}, 6)}});
    game.Advance(1);
    EXPECT_EQ(QuestCoins(game), 0);
    game.SetOnline(true);
    game.Advance(10);
    EXPECT_EQ(QuestCoins(game), 40);
    EXPECT_EQ(QuestRecordInCloud(game).myActiveTask, "TeamQuest_6");
    EXPECT_THAT(QuestRecordInCloud(game).myDoneTasks, ElementsAre("TeamQuest_2"));
  });
}

TEST(TeamQuestRules, AWinRunFollowsTheStreakAndBecomesClaimable) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    game.Prefs().Set(DBKeys::CurrentWinStreak, 7);
    TakeQuest(12);
    game.Advance(2);
    EXPECT_THAT(QuestCounters(), ElementsAre(0)) << "a new quest has nothing yet";
    for (const auto& [streak, counter] : {std::pair(7, 7), {0, 0}, {2, 2}, {1, 0}, {7, 7}}) {
      game.Prefs().Set(DBKeys::CurrentWinStreak, streak);
      QuestEvent().InitializeBasicEvent();
      EXPECT_THAT(QuestCounters(), ElementsAre(counter));
    }
    EventPlay::EnterLevel(game);
    LevelRoad::Win(game);
    EXPECT_TRUE(QuestEvent().IsRewardCollectionPending("TeamQuest_12"));
    TakeQuest(3);
    QuestEvent().InitializeBasicEvent();
    EXPECT_THAT(QuestCounters(), ElementsAre(8)) << "with the run that he is on";
  });
}

TEST(TeamQuestRules, AnOwnRecordThatIsBrokenOrOfAnotherPeriodIsReplaced) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    const auto shifted = [](int hours) {
      TeamQuestPlayerPrefs record = *TeamQuestUtilities::ConvertPrefs(Record({2}));
      record.EventStartDate += TimeSpan(hours, 0, 0).Ticks();
      return Json::Write(record);
    };
    const std::pair<std::string, bool> cases[] = {
        {shifted(25), true}, {shifted(-27), false}, {"{\"myDone", false}, {Record({2}, 0, 2, "71"), true}};
    for (const auto& [text, isKept] : cases) {
      game.Advance(2);
      CurrentUser::User()->TeamQuestPrefsDatastring = text;
      QuestEvent().InitializeBasicEvent();
      QuestEvent().CheckForTeamChange();
      EXPECT_EQ(QuestEvent().teamQuestPlayerPrefs->IsDone("TeamQuest_2"), isKept) << text;
      EXPECT_EQ(QuestEvent().teamQuestPlayerPrefs->currentTeamID, TeamQuestPlay::kTeam);
    }
  });
}

TEST(TeamQuestBoard, CountsOnlyThisPeriodAndTeamAndKeepsAFullQuestShut) {
  const std::vector<std::string> mates = {Record({2}),   Record({2}), Record({2}, 3),      Record({}, 2),
                                          Record({}, 2), "[broken",   Record({12}, 3, -5), Record({12}, 3, 2, "71")};
  InQuestTeam(mates, [](Game& game) {
    TeamQuestPlay::OpenBoard(game);
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "6");
    EXPECT_EQ(game.Text("TeamQuest_3/taken"), "1/5");
    EXPECT_NEAR(TeamQuestMainPopUp::Instance->FillOf(30), 0.66, 0.001);
    EXPECT_EQ(TeamQuestMainPopUp::Instance->FillOf(70), 1);
    game.Tap("TeamQuest_2");
    game.UntilShows("Elif");
    EXPECT_FALSE(game.Find("select"));
    game.Back();

    game.Tap("TeamQuest_1");
    game.TapText("Choose");
    Signal(EventGoalTarget::RedCandy, 12);
    game.Tap("TeamQuest_3");
    game.TapText("Switch");
    game.Tap("ConfirmationPopUp/yes");
    game.UntilShows("0/3");
    game.Tap("TeamQuest_3");
    game.Tap("leave");
    game.Tap("ConfirmationPopUp/yes");
    EXPECT_EQ(QuestRecordInCloud(game).myActiveTask, "");

    game.Tap("chest1/show");
    game.UntilShows("Collect 15 stars");
    game.Tap("membersTab");
    game.UntilShows("Finish a quest to share the chests");
    EXPECT_FALSE(game.Find("pinned"));
    game.Find("memberList")->Get<Scroll>()->SetVertical(0);
    game.Step();
    EXPECT_EQ(game.Text("pinned/name"), "Poppy");
  });
}

TEST(TeamQuestBoard, OffersNoStepsInTheStoryToPlayersWhoHaveFinishedIt) {
  for (const int task : {38, 999}) {
    Play({.data = Player().Coins(0).Prepare([task] { Story::StartAt(task); })}, [&](Game& game) {
      TeamQuestPlay::PlantTeam(game, {Record({}, 8), "", "", ""});
      TeamQuestPlay::Arrive(game);
      TeamQuestPlay::OpenBoard(game);
      game.Find("quests")->Get<Scroll>()->SetVertical(0);
      game.Step();
      const bool isStoryOver = task == 999;
      EXPECT_EQ(game.Find("TeamQuest_8/shut") != nullptr, isStoryOver);
      game.Tap("TeamQuest_8");
      game.UntilShows("Taking part");
      EXPECT_EQ(game.Find("select") == nullptr, isStoryOver);
    });
  }
}

TEST(TeamQuestBoard, ClosingPaysTheServedChestsAndTheRankButOnlyToAContributor) {
  // These team mates have 48 stars. The player adds 13 more.
  InQuestTeam({Record({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}), Record({1}), Record({1}), Record({1})}, [](Game& game) {
    ASSERT_TRUE(TeamQuestEvent::ABTestingData());
    TeamQuestData& builtIn = *QuestEvent().teamQuestData;
    for (TeamQuestCheckPointRewardData& chest : builtIn.teamQuestCheckPointRewardDatas) {
      EXPECT_EQ(std::exchange(chest.rewardsOfChest, {}), chest.RewardsOfChest());
    }
    EXPECT_EQ(std::exchange(builtIn.firstRankRewards, {}), builtIn.FirstRankRewards());
    TeamQuestPlay::OpenBoard(game);
    EXPECT_FALSE(QuestEvent().IsAnyRewardCollectionPending());
    game.Tap("chest1/show");
    game.UntilShows("Collect 15 stars to win rewards! Each member gets 1/50.");
    EXPECT_TRUE(game.Shows("5,000"));

    // The quest is paid when the animation of its last step has ended.
    QuestEvent().teamQuestPlayerPrefs->myDoneTasks = {"TeamQuest_11", "TeamQuest_12"};
    FinishBlueQuest();
    const auto& animation = TeamQuestMainPopUp::Instance->teamQuestMainPopUpUIAnimation;
    animation->OnPlayProgressAnimation(QuestEvent().OnProgressAnimationFetched().value());
    game.Advance(5);
    EXPECT_EQ(QuestCoins(game), 40);
    EXPECT_EQ(QuestEvent().GetMyRank(), 2);

    const int mallets = DataStoreManager::GetAmount(Match3BoosterType::Mallet);
    game.Tap("chest2/claim");
    EventPlay::CollectReward(game);
    EXPECT_TRUE(game.Find("chest2/claimed"));
    game.Back();
    game.UntilShows("500");
    EventPlay::CollectReward(game);
    EXPECT_FALSE(game.IsPopupOpen(kQuestBoard));
    EXPECT_EQ(QuestCoins(game), 40 + 100 + 200 + 400);
    EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), mallets + 1);
    EXPECT_THAT(EventPlay::Reported(game, "Team Quest", "Target"),
                ElementsAre("TargetQuest_2", "TargetChest_2", "TargetChest_1", "TargetChest_3"));
  });
}

TEST(TeamQuestBoard, TheSeededMatesHaveDoneTheirShareInEveryPeriod) {
  Play({.data = Player()}, [](Game& game) {
    TeamEventPlay::Arrive(game, "TeamQuestEvent", TeamQuestPlay::Day(9));
    const TeamQuestEventCalculationData standings(QuestEvent(), AllTeams::GetTeamMembers(TeamEventPlay::kTeam));
    const int lastGoal = QuestEvent().teamQuestData->teamQuestCheckPointRewardDatas.back().goalToReach;
    EXPECT_EQ(standings.totalStarsCollected, 42);
    EXPECT_LT(standings.totalStarsCollected, lastGoal);
    for (const auto& quest : standings.teamQuestSinglQuestCalculationDatas) EXPECT_TRUE(quest.CanTakeQuest());
  });
}

TEST(TeamQuestBoard, AQuestThatHeHasJustFinishedIsCelebratedAndPaidWhenHeLooks) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    FinishBlueQuest();
    TeamQuestPlay::OpenBoard(game);
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "0");
    game.Until("the coins", [&] { return QuestCoins(game) == 40; });
    game.Advance(2);
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "2");
  });
}

TEST(TeamQuestBoard, WhenItEndsWhileHeReadsTheMembersTheQuestsComeBackUnderTheirTab) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    TeamQuestPlay::OpenBoard(game);
    game.Tap("membersTab");
    EXPECT_FALSE(game.Find("TeamQuest_1"));
    game.SetUtc(TeamQuestPlay::Day(6));
    game.Advance(3);
    EXPECT_TRUE(game.Find("TeamQuest_1"));
    EXPECT_TRUE(game.Find("questsTab")->Get<Toggle>()->IsOn());
  });
}

TEST(TeamQuestBoard, AFinishedQuestIsPaidBeforeHeTakesAnotherOrLeavesIt) {
  for (const bool leaves : {false, true}) {
    InQuestTeam({"", "", "", ""}, [&](Game& game) {
      FinishBlueQuest();
      leaves ? QuestEvent().OnLeaveQuest(QuestEvent().teamQuestData->teamSingleQuestDatas[1]) : TakeQuest(1);
      EXPECT_EQ(QuestCoins(game), 40);
      EXPECT_EQ(QuestEvent().DoIHaveAnyActiveTask(), !leaves);
      game.UntilShows("Kept for you!");
      EventPlay::CollectReward(game);
      TeamQuestPlay::OpenBoard(game);
      game.Advance(3);
      EXPECT_EQ(QuestCoins(game), 40);
      EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "2");
    });
  }
}

TEST(TeamQuestRules, MergeCombinesMatesUnlessThePlayerHasLeftThem) {
  using Mates = std::optional<TeamQuestPlayerPrefs::Ids>;
  const Mates none, parted{{}}, met{{"1", "2"}}, further{{"1", "3"}}, other{{"2", "4"}};
  struct Case {
    Mates own, theirs, before, joined;
  };
  for (const auto& [own, theirs, before, joined] : {Case{met, further, met, further},
                                                    {further, met, met, further},
                                                    {further, other, met, Mates{{"2", "4", "1", "3"}}},
                                                    {parted, other, met, parted},
                                                    {further, parted, met, parted},
                                                    {met, parted, parted, met},
                                                    {parted, met, parted, met},
                                                    {none, met, none, met},
                                                    {met, none, met, met},
                                                    {parted, none, parted, parted}}) {
    const TeamQuestPlayerPrefs last{.mates = before};
    EXPECT_EQ(TeamQuestUtilities::Merge({.mates = own}, {.mates = theirs}, last).mates, joined);
  }
}

TEST(TeamQuestBoard, ClosesWhenThePlayerIsRemovedAndTellsOfHisChest) {
  InQuestTeam({Record({12, 11, 10, 9}), "", "", ""}, [](Game& game) {
    FinishBlueQuest();
    TeamQuestPlay::OpenBoard(game);
    game.Tap("TeamQuest_1");
    game.UntilPopup("TeamQuestEventQuestInfoPopUp");
    game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
    game.UntilShows("Kept for you!");
    EXPECT_EQ(QuestCoins(game), 40 + 100);
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("RibbonRewardChestScreen"));
  });
}

TEST(TeamQuestBoard, StaysAwayWhenThePlayerIsRemovedWhileHisChestIsShown) {
  InQuestTeam({Record({12, 11, 10, 9}), "", "", ""}, [](Game& game) {
    FinishBlueQuest();
    TeamQuestPlay::OpenBoard(game);
    game.Tap("TeamQuest_2");
    game.Advance(2);
    game.Tap("chest1/claim");
    game.UntilPopup("RibbonRewardScreen");
    game.Cloud().Other("64").DoNow(TeamDeeds::Remove("57"));
    game.Until("his removal", [] { return CurrentUser::User()->TeamID.empty(); });
    EventPlay::CollectReward(game);
    game.Advance(2);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty());
    EXPECT_EQ(QuestCoins(game), 40 + 100);
  });
}

TEST(TeamQuestBoard, HastyFingersAreNeverPaidTwice) {
  InQuestTeam({Record({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}), "", "", ""}, [](Game& game) {
    FinishBlueQuest();
    TeamQuestPlay::OpenBoard(game);
    std::vector<Vec2> points;
    for (const char* const name : {"TeamQuest_2", "chest1", "chest2", "TeamQuest_1", "membersTab", "questsTab"}) {
      points.push_back(game.PointOf(name));
    }
    game.TapAt(points[0]);
    Random dice(3);
    for (int action = 0; action < 200; ++action) {
      const int choice = dice.Next(0, int(points.size()) + 1);
      if (game.Find("RibbonRewardScreen/done")) {
        game.TapAt(game.PointOf("RibbonRewardScreen/done"));
      } else if (!PopupManager::Instance->IsAnyPopupOpen()) {
        game.Get<EventPanel>()->TeamQuest();
      } else {
        choice < int(points.size()) ? game.TapAt(points[choice]) : game.Back();
      }
      game.Step(dice.Next(1, 20));
    }
    EXPECT_EQ(QuestCoins(game), 40 + 100 + 200);
  });
}

TEST(TeamQuestBoard, TheDevelopersButtonsAndTryoutsWork) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    TakeQuest(1);
    TeamQuestPlay::OpenBoard(game);
    game.Tap("number");
    game.Type("2");
    for (const char* const button : {"increase", "complete", "fillChest"}) game.Tap(button);
    EXPECT_THAT(QuestCounters(), ElementsAre(2, 2));
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "2");
    EXPECT_TRUE(QuestEvent().IsRewardCollectionPending("TeamQuest_Chest_2"));
    game.Tap("clear");
    EXPECT_FALSE(QuestEvent().DoIHaveAnyActiveTask());
    game.Tap("hide");
    game.Advance(1);

    const auto fake = std::make_shared<LBUserDetail>(*AllUsers::GetUserDetail("61"));
    fake->ID = "fake";
    fake->TeamQuestPrefsDatastring = Record({12});
    TeamQuestController::Instance->fakeLBUserDetails = {fake};
    TeamQuestController::Instance->AddFakeData();
    TeamQuestMainPopUpUIAnimation& animation = *TeamQuestMainPopUp::Instance->teamQuestMainPopUpUIAnimation;
    animation.Tst_PlayStartAnimation();
    game.Advance(2);
    EXPECT_EQ(game.Text(Concat(kQuestBoard, "/total")), "6");
    animation.Tst_TargetUI = 11;
    animation.Tst_ScrollAnimation();
    animation.Tst_PlayProgressAnimation();
    game.UntilShows("7/10");
    const auto note = TeamQuestMainPopUp::Instance->GetSingleQuestUIOfIndex(11)->singleQuestViewUIAnimations;
    note->Test_ProgressAnimation();
    note->Test_TaskCompleteAnimation();
    game.Advance(4);
    EXPECT_EQ(QuestCoins(game), 0);
  });
}

TEST(TeamQuestPictures, TheIconFollowsHisQuestAndANameMakesRoom) {
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    TeamQuestPlay::OpenBoard(game);
    GameObject& icon = *GameObject::Spawn("teamquest/icon", game.Find(kQuestBoard));
    EXPECT_FALSE(icon.Find("goals")->IsActive());
    TakeQuest(2);
    EXPECT_EQ(game.Text("questIcon/one/amount"), "x150");

    auto& support = icon.Add<TeamQuestUISupportTempScript>();
    support.TargetTransform = &icon;
    support.PlayerNameLabel = icon.Find("goals");
    game.Advance(0.1);
    EXPECT_EQ(icon.LocalPosition().y, -20);
    EXPECT_THAT(QuestEvent().teamQuestData->GetInfoString(), testing::HasSubstr("\nteamQuest.blue\n"));
  });
}

TEST(TeamQuestEntry, ATeamOfFourIsSentToItsScreen) {
  InQuestTeam({"", "", ""}, [](Game& game) {
    game.Tap(kQuestButton);
    game.UntilShows("Your team needs at least 5 members for the Team Quest!");
    game.UntilPopup("CommunityPopupCotroller");
    EXPECT_FALSE(game.IsPopupOpen(kQuestStart));
    game.Back();
    game.Advance(1);

    FinishBlueQuest();
    TeamQuestController::MarkPanelShown();
    game.Tap(kQuestButton);
    game.UntilPopup(kQuestBoard);
    game.Advance(3);
    EXPECT_EQ(QuestCoins(game), 40) << "what he has earned lets him in";
  });
}

TEST(TeamQuestEntry, TheInboxLeadsAPlayerWithoutATeamToOne) {
  Play({.data = Player()}, [](Game& game) {
    TeamQuestPlay::Arrive(game);
    game.Tap("inboxButton");
    game.Tap("newsTab");
    game.Advance(1);
    GameObject& cell = *Scenes::Find("go Team_Quest");
    cell.GetAbove<Scroll>()->Show(*cell.Get<Rect>());
    game.Tap("go Team_Quest/enter");
    game.UntilPopup(kQuestStart);
    game.Advance(1);
    EXPECT_TRUE(game.Find("findTeam"));
    game.Tap(Concat(kQuestStart, "/start"));
    game.UntilShows(Terms::Get("Please join the team!"));
    game.UntilPopup("CommunityPopupCotroller");
  });
}

TEST(TeamQuestPictures, APairIsFoundInEitherOrder) {
  using enum EventGoalTarget;
  InQuestTeam({"", "", "", ""}, [](Game& game) {
    const TeamQuestData& data = *QuestEvent().teamQuestData;
    EXPECT_EQ(data.QuestImage(MultiRocket, Propeller), "event/quest/pair-propeller-bow");
    EXPECT_EQ(data.QuestImage(Mallet, MultiRocket), "event/quest/pair-other");
    TeamQuestPlay::OpenBoard(game);
    const auto shown = [&](const char* quest) {
      return Scenes::Find(quest)->Find("pair")->Get<Image>()->GetSprite()->name;
    };
    EXPECT_EQ(shown("TeamQuest_10"), "event/quest/pair-propeller-mallet");
    EXPECT_EQ(shown("TeamQuest_6"), "event/quest/pair-other");
  });
}

}  // namespace
