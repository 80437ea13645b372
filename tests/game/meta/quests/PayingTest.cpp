#include "engine/cloud/CloudServices.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/screens/TimedQuestMapIndicator.h"
#include "game/meta/quests/screens/TimedTaskPopup.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/ports/MansionPort.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/driver/ShortStory.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/Hands.h"
#include "tools/driver/SignIn.h"

namespace {

using ShortStory::At;
using ShortStory::SavedStars;
using ShortStory::SavedState;
using ShortStory::SitThrough;
using testing::ElementsAre;

constexpr int kNew = 1;
constexpr int kActive = 2;
constexpr int kFinished = 5;
constexpr int kAccepted = 6;
constexpr double kTwoFrames = 0.04;
constexpr int kHairOfTheCook = 19;

struct SpentStars : Tracked {
  SpentStars() {
    GameDelegates::onSpendStars.Add(this, [this](int stars) { raised.push_back(stars); });
  }
  std::vector<int> raised;
};

struct Goals : Tracked, TaskGoalsPort {
  Goals() { StandIn(this); }
  void CountMapTask() override { ++tasks; }
  int tasks = 0;
};

std::vector<std::string> TaskEvents(Game& game) {
  std::vector<std::string> sent;
  for (const TelemetryEntry& entry : game.Cloud().Reported()) {
    if (entry.name == "Task") sent.push_back(entry["taskno"].Text() + " " + entry.parameters[2].first);
  }
  return sent;
}

TEST(Paying, StarsLeaveTheCounterOneByOneAndTheWalletOnlyAtTheEnd) {
  ShortStory::Play({.data = At(1, 10)}, [](Game& game) {
    SpentStars spent;
    Story::OpenList(game);
    game.Tap("quest1/pay");
    const double tapped = Clock::Unscaled();
    std::vector<double> times;
    for (const char* const shown : {"9", "8", "7"}) {
      game.Until(shown, [&] { return game.Text("hud/stars/amount") == shown; }, 0.2);
      times.push_back(Clock::Unscaled());
    }
    EXPECT_NEAR(times[2] - times[1], 0.15, kTwoFrames);

    game.Back();
    game.TapAt(game.PointOf("TasksPopup/close"));
    game.TapAt(game.PointOf("quest1/pay"));
    game.Get<TasksPopup>()->Close();
    EXPECT_TRUE(game.IsPopupOpen("TasksPopup"));
    EXPECT_EQ(SavedStars(), 10);

    game.Until("the stars are taken", [] { return SavedStars() != 10; });
    EXPECT_NEAR(Clock::Unscaled() - tapped, 0.3 + 0.6 + 0.55, 0.1);
    EXPECT_EQ(SavedStars(), 7);
    EXPECT_FALSE(game.IsPopupOpen("TasksPopup"));
    EXPECT_THAT(*ShortStory::Saved().Quests->QuestsWithString.Find("1"),
                testing::HasSubstr(R"("tskId":1,"tstt":2,"isc":0,"tskc":[{"key":"Target","val":"1"}])"));
    EXPECT_THAT(spent.raised, ElementsAre(3));
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::UniqueTask), 1);

    SitThrough(game, "after-1");
    EXPECT_THAT(TaskEvents(game),
                ElementsAre("C01_T0001 Task_Interaction_Start", "C01_T0001 Start", "C01_T0001 Complete"));
  });
}

TEST(Paying, TooFewStarsLeadToTheNoStarPopupAndBack) {
  ShortStory::Play({.data = At(1, 2)}, [](Game& game) {
    SpentStars spent;
    EXPECT_FALSE(game.Find("hud/tasks/badge"));
    Story::OpenList(game);
    game.Tap("quest1/pay");
    game.UntilPopup("NoStarPopup");
    EXPECT_FALSE(game.IsPopupOpen("TasksPopup"));
    EXPECT_EQ(SavedStars(), 2);
    EXPECT_THAT(spent.raised, testing::IsEmpty());

    game.Tap("NoStarPopup/close");
    game.UntilPopup("TasksPopup");
    game.Tap("TasksPopup/close");
    DataStoreManager::SetAmount(ScoreTypeEnum::Star, 1);
    game.UntilQuiet();
    EXPECT_TRUE(game.Find("hud/tasks/badge"));
    Story::Pay(game, 1);
  });
}

TEST(StoryChain, NewQuestsStartAfterThePostSceneAndTheirPreScenesPlayInTurn) {
  ShortStory::Play({.data = At(1, 3)}, [](Game& game) {
    game.Advance(5);
    Story::Pay(game, 1);
    SitThrough(game, "after-1");
    const double ended = Clock::Unscaled();
    EXPECT_EQ(SavedState(2), kNew);
    EXPECT_EQ(OwedScenes::All().size(), 2u) << "a save at this moment must know the next scenes";
    const auto isHudAway = [] { return HudHideShowController::Instance->IsAllUIButtonHidden(); };
    game.Until("the next scene starts", [&] {
      EXPECT_TRUE(isHudAway()) << "it would only peek in";
      return OwedScenes::IsAnyRunning();
    });
    EXPECT_NEAR(Clock::Unscaled() - ended, 0.2, kTwoFrames);
    EXPECT_EQ(SavedState(3), kNew);
    EXPECT_EQ(SavedState(5), kNew);
    EXPECT_EQ(SavedState(6), -1) << "its type has no room";

    SitThrough(game, "before-3");
    EXPECT_THAT(ShortStory::SceneNames(), ElementsAre("after-1", "before-2", "before-3"));
    const double rested = Clock::Unscaled();
    game.Advance(0.3);
    EXPECT_FALSE(isHudAway());
    game.Until("the new tasks are introduced", [&] { return game.Find("newTasks/new0"); });
    EXPECT_NEAR(Clock::Unscaled() - rested, 2 + 0.5, 0.1);
  });
}

TEST(StoryChain, ASceneWaitsForOneThatRunsAndTheQuestsNextTaskFollows) {
  ShortStory::Play({.data = At(3, 5)}, [](Game& game) {
    Story::OpenList(game);
    EXPECT_EQ(game.Text("quest3/ratio"), "0/2");
    game.Tap("quest3/pay");
    game.Advance(0.8);
    EXPECT_EQ(game.Text("quest3/ratio"), "1/2");
    CutsceneManager::Instance->PlayCutsceneByName("intruder");
    SitThrough(game, "before-4");
    EXPECT_THAT(ShortStory::SceneNames(), ElementsAre("intruder", "after-3", "before-4"));
    EXPECT_EQ(SavedState(3), kActive);
    EXPECT_THAT(QuestTaskController::Instance->GetCompletedCutSceneList(),
                testing::IsSupersetOf({"after-1", "after-2", "after-3", "before-4"}));
    EXPECT_THAT(QuestTaskController::Instance->GetCompletedCutSceneList(), testing::Not(testing::Contains("after-4")));

    // There is no new task, so the box only reminds the player of those that can be paid. A tap on it opens the list.
    game.Until("the hint shows", [&] { return game.Find("newTasks/box"); });
    game.Tap("newTasks/box");
    game.UntilPopup("TasksPopup");
  });
}

TEST(StoryChain, GoesOnAfterAFreeTaskThatHasNoScene) {
  ShortStory::Play({.data = At(6, 0)}, [](Game& game) {
    SpentStars spent;
    Story::OpenList(game);
    EXPECT_TRUE(game.Shows("Free"));
    Story::Pay(game, 6);
    SitThrough(game, "before-7");
    EXPECT_EQ(SavedState(7), kNew);
    EXPECT_THAT(spent.raised, testing::IsEmpty());
  });
}

TEST(Accepting, TheFinishedRowLeavesTheBarRisesAndNewRowsBecomeActive) {
  ShortStory::Play({.data = At(2, 1)}, [](Game& game) {
    // The picture of this task's row is missing, which must not stop anything.
    Story::Pay(game, 2);
    game.Until("the next quest has started", [] { return SavedState(6) == kNew; });
    game.Tap("hud/tasks");
    game.Until("the finished row shows", [&] { return game.Find("quest2/done"); });
    EXPECT_EQ(game.Text("percent"), "40%");
    EXPECT_EQ(SavedState(2), kFinished);

    game.Until("it is accepted", [] { return SavedState(2) == kAccepted; });
    const double accepted = Clock::Unscaled();
    EXPECT_FALSE(ShortStory::Saved().Quests->Quests.contains("2"));
    game.Until("its row is gone", [] { return !Scenes::Find("quest2"); });
    EXPECT_NEAR(Clock::Unscaled() - accepted, 0.5, kTwoFrames);
    EXPECT_EQ(game.Text("percent"), "40%");
    game.Until("the bar has risen", [&] { return game.Text("percent") == "55%"; });
    EXPECT_NEAR(Clock::Unscaled() - accepted, 0.5 + 0.75, 0.06);
    EXPECT_EQ(SavedState(6), kActive);
    EXPECT_TRUE(game.Find("quest6/pay"));
  });
}

// Counts how often an episode was completed. The count is in the local store, so that it outlives the process.
void CountCompletions() {
  QuestTaskController::Instance->OnEpisodeComplete.Add(
      Forever(), [] { Preferences::SetInt("completions", Preferences::GetInt("completions") + 1); });
}

void AcceptLastQuest(Game& game) {
  CountCompletions();
  Story::Pay(game, 7);
  SitThrough(game, "after-7");
  game.Advance(1);
  EXPECT_EQ(SavedState(8), kNew) << "the next episode's";
  game.Tap("hud/tasks");
  game.Until("it is accepted", [] { return SavedState(7) == kAccepted; });
}

TEST(Accepting, AnEpisodeIsCompletedOnceWhetherTheListStaysOrCloses) {
  for (const bool closes : {false, true}) {
    ShortStory::Play({.data = At(7, 1)}, [closes](Game& game) {
      AcceptLastQuest(game);
      if (closes) game.Back();
      game.Advance(closes ? 0.5 : 1.9);
      EXPECT_EQ(game.Prefs().GetInt("completions"), closes ? 1 : 0);
      if (!closes) EXPECT_EQ(game.Text("percent"), "100%");
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveEpisodeNo), closes ? 1 : 2);
      game.Advance(5);
      EXPECT_EQ(game.Prefs().GetInt("completions"), 1);

      QuestTaskController::Instance->ActivateNextQuest();
      game.Step(2);
      EXPECT_EQ(SavedState(8), closes ? kNew : kActive);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveAreaNo), 2);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveEpisodeNo), 2);
      EXPECT_EQ(QuestTaskController::Instance->EpisodeCompletePercentage, 0);
    });
  }
}

TEST(Accepting, AnEpisodeThatTheGameCouldNotCompleteIsCompletedAtTheNextStartOnly) {
  const DataFolder data = At(7, 1);
  ShortStory::Play({.data = data}, [](Game& game) {
    AcceptLastQuest(game);
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play({.data = data, .adjust = ShortStory::Use}, [](Game& game) {
      game.Until("the story is there", [] { return QuestTaskController::Instance; });
      CountCompletions();
      GameSteps::GoHome(game);
      game.Advance(3);
      EXPECT_EQ(game.Prefs().GetInt("completions"), 1);
    });
  }
}

void StartCountdown(Game& game) {
  Story::Pay(game, 5);
  EXPECT_EQ(SavedStars(), 3);
  game.UntilPopup("TimedTaskPopup");
  EXPECT_THAT(ShortStory::SceneNames(), ElementsAre("start-5"));
}

TEST(TimedTask, IsPaidOnceAndRunsOnWhileTheGameIsClosed) {
  const DataFolder data = At(5, 5);
  ShortStory::Play({.data = data}, [](Game& game) {
    Story::Pay(game, 5);
    EXPECT_EQ(SavedStars(), 3);
    const auto timers = ShortStory::Saved().TimeEntry->TimeEntryList;
    const auto timer =
        std::ranges::find(timers, "TimedTasks_5", [](const auto& entry) { return entry.second.ClientObjectKey; });
    ASSERT_NE(timer, timers.end());
    EXPECT_EQ(timer->second.DurationSeconds, 90);
    game.Kill();
  });
  ShortStory::Play({.data = data, .after = 120}, [](Game& game) {
    SitThrough(game, "up-5");
    Story::OpenList(game);
    EXPECT_EQ(game.Text("quest5/pay"), "Ready!");
    Story::Pay(game, 5);
    SitThrough(game, "after-5");
    EXPECT_EQ(SavedStars(), 3);
    EXPECT_EQ(SavedState(5), kFinished);
  });
}

TEST(TimedTask, ItsEndIsHeardAfterASceneChangeAndARestart) {
  ShortStory::Play({.data = At(5, 5)}, [](Game& game) {
    StartCountdown(game);
    game.Tap("TimedTaskPopup/close");
    GameSteps::EnterLevel(game, 8);
    LoadingManager::Instance->LoadMainScene();
    GameSteps::GoHome(game);
    EXPECT_TRUE(QuestTaskController::Instance->IsAnyTimedTaskRunning());
    QuitHelper::RestartGame("test");
    GameSteps::GoHome(game);

    QuestTaskController& story = *QuestTaskController::Instance;
    GameObject& marker = *GameObject::Spawn("TimedQuestMapIndicator");
    marker.Get<TimedQuestMapIndicator>()->SetTask(story.GetActiveTask(*story.GetActiveQuestById(5)));
    EXPECT_TRUE(marker.Find("countdown")->IsActive());
    game.Until("the time is up", [] { return ShortStory::SceneNames().back() == "up-5"; }, 90);
    EXPECT_FALSE(marker.Find("countdown")->IsActive());
    EXPECT_TRUE(marker.Find("completed")->IsActive());
  });
}

TEST(TimedTask, FinishingNowTakesItsPriceOnceAndOnlyFromWhoHasIt) {
  constexpr int kPrice = TimedTaskPopup::kFinishNowPrice;
  ShortStory::Play({.data = At(5, 5).Coins(kPrice - 1)}, [](Game& game) {
    SpentStars spent;
    StartCountdown(game);
    EXPECT_THAT(spent.raised, ElementsAre(2));
    const GameObject& hud = HudHideShowController::Instance->Object();
    EXPECT_GT(hud.Sibling(), 0);
    game.Tap("TimedTaskPopup/finish");
    game.UntilPopup("Shop_PopUp");
    EXPECT_EQ(hud.Sibling(), 0) << "the counters lie on the shop";
    game.Tap("Shop_PopUp/close");
    game.UntilQuiet();
    EXPECT_GT(hud.Sibling(), 0);
    EXPECT_EQ(SavedState(5), kActive);
    game.Tap("TimedTaskPopup/close");
    game.UntilQuiet();
    EXPECT_FALSE(game.IsPopupOpen("TasksPopup"));

    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, kPrice + 101);
    Story::OpenList(game);
    EXPECT_EQ(game.Text("quest5/pay"), KovrinExtensionsMethods::ToFormat(kPrice));
    game.Tap("quest5/pay");
    game.Tap("TimedTaskPopup/close");
    EXPECT_TRUE(game.IsPopupOpen("TasksPopup"));
    Story::OpenList(game);
    game.Tap("quest5/pay");
    game.UntilPopup("TimedTaskPopup");
    for (int tap = 1; tap <= 2; ++tap) {
      game.Advance(1);
      game.TapAt(game.PointOf("TimedTaskPopup/finish"));
    }
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 2 * kPrice + 100)
        << "taps for the dialogue before it buy nothing";
    const Goals goals;
    game.Tap("TimedTaskPopup/finish");
    game.TapAt(game.PointOf("TimedTaskPopup/finish"));
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), kPrice + 100);
    EXPECT_EQ(SavedStars(), 3);
    EXPECT_EQ(SavedState(5), kFinished);
    EXPECT_EQ(goals.tasks, 1);
    game.Advance(0.9);
    EXPECT_FALSE(game.Find("hud/coins")) << "it would lie over the scene";
    SitThrough(game, "after-5");
    EXPECT_THAT(TaskEvents(game),
                ElementsAre("C01_T0005 Task_Interaction_Start", "C01_T0005 Start", "C01_T0005 Complete"));
  });
}

TEST(TimedTask, FinishingNowCostsNothingOnceItsTimeHasRunOutWhileTheGameWasAway) {
  ShortStory::Play({.data = At(5, 5).Coins(2500)}, [](Game& game) {
    StartCountdown(game);
    const Vec2 finish = game.Reach("TimedTaskPopup/finish");
    game.Background(120);
    game.TapAt(finish);
    game.Advance(2);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 2500);
    EXPECT_FALSE(game.IsPopupOpen("TimedTaskPopup"));
    Story::OpenList(game);
    EXPECT_EQ(game.Text("quest5/pay"), "Ready!");
  });
}

TEST(KilledWhilePaying, EveryFrameLeavesTheStarsAndTheTaskInStep) {
  ShortStory::Play({.data = At(1, 10)}, [](Game& game) {
    Story::OpenList(game);
    game.Tap("quest1/pay");
    game.Until("the chain has ended", [] {
      EXPECT_EQ(SavedStars(), SavedState(1) == kFinished ? 7 : 10) << "in frame " << Clock::Frame();
      return ShortStory::Scenes().size() == 3;
    });
  });
}

TEST(KilledWhilePaying, TheStoryGoesOnWithTheStarsPaidOnceAndTheSceneWatched) {
  struct Moment {
    const char* name;
    std::function<bool()> hasCome;
    std::vector<std::string> scenesAfterwards;
  };
  const std::vector<std::string> whole{"after-1", "before-2", "before-3"};
  const Moment moments[] = {
      {"the stars fly", [] { return Scenes::FindOne<TasksPopup>()->IsAnimationPlaying(); }, whole},
      {"the stars are taken", [] { return SavedStars() == 7; }, whole},
      {"the scene runs", [] { return !ShortStory::Scenes().empty(); }, whole},
      {"the next quests have started",
       [] { return !Story::OpenTasks().empty() && Story::OpenTasks().front() == 2; },
       {"before-2", "before-3"}}};
  for (const Moment& moment : moments) {
    SCOPED_TRACE(moment.name);
    const DataFolder data = At(1, 10);
    ShortStory::Play({.data = data}, [&](Game& game) {
      Story::OpenList(game);
      game.Tap("quest1/pay");
      game.Until(moment.name, moment.hasCome);
      game.Kill();
    });
    ShortStory::Play({.data = data}, [&](Game& game) {
      if (Story::OpenTasks().front() == 1) Story::Pay(game, 1);
      SitThrough(game, "before-3");
      EXPECT_EQ(ShortStory::SceneNames(), moment.scenesAfterwards);
      EXPECT_EQ(SavedStars(), 7);
      Story::Pay(game, 2);
      EXPECT_EQ(SavedStars(), 6);
    });
  }
}

TEST(KilledWhilePaying, ARealEpisodeWhoseOpeningWasCutOffStillGetsItsRoom) {
  constexpr int kFirstOfTheKitchen = 14;
  const DataFolder data = At(kFirstOfTheKitchen, 0).With(DBKeys::StoryEpisodeNo, 1);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(MansionPort::Get().ShownEpisode(), 1);
    Story::Pay(game, kFirstOfTheKitchen);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    Story::WatchScenes(game);
    EXPECT_EQ(MansionPort::Get().ShownEpisode(), 2);
    EXPECT_THAT(Story::OpenTasks(), ElementsAre(kFirstOfTheKitchen + 1));
  });
}

TEST(KilledWhilePaying, WhatThePlayerHasConfirmedIsDoneWithoutAskingHimAgain) {
  struct Moment {
    const char* name;
    std::function<void(Game&)> come;
    int cut;
    int colour;
  };
  const auto choose = [](Game& game, int column, int option) {
    game.Tap(Concat("column-", column, "/option-", option));
    game.Advance(1);
    game.Tap("ChoicePanel/ok");
  };
  const auto cut = [choose](Game& game) {
    choose(game, 0, 2);
    game.Until("the scissors", [&game] { return Hands::IsShowing(game); });
  };
  const auto colour = [=](Game& game) {
    cut(game);
    Hands::Skip(game);
    game.Until("the colours", [&game] { return game.Find("ChoicePanel/column-1"); });
    choose(game, 1, 2);
  };
  const auto speak = [colour](Game& game) {
    colour(game);
    game.Until("the guest speaks", [&game] { return game.Find("nextSpeech"); });
  };
  const Moment moments[] = {{"the choice is offered", [](Game&) {}, 1, 1},
                            {"the hair is cut", cut, 2, 1},
                            {"the colour is confirmed", colour, 2, 2},
                            {"the guest speaks", speak, 2, 2}};
  for (const Moment& moment : moments) {
    SCOPED_TRACE(moment.name);
    const DataFolder data = At(kHairOfTheCook, 1);
    Play({.data = data}, [&](Game& game) {
      GameSteps::GoHome(game);
      Story::Pay(game, kHairOfTheCook);
      game.Until("the cuts", [&game] { return game.Find("ChoicePanel/column-0"); });
      game.Advance(1);
      moment.come(game);
      game.Step();
      game.Kill();
    });
    Play({.data = data}, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Until("the scene", [] { return CutsceneManager::Instance->IsAnyCutsceneRunning(); });
      game.Advance(1);
      EXPECT_TRUE(MakeoverStage::View()->SpineBackground->Object().IsActiveInTree()) << "in the parlour";
      Story::WatchScenes(game, {.pick = [](int, int) { return 1; }});
      const auto choice = EpisodeSpineAllTaskDataController::LoadModelFromDatabase(2, kHairOfTheCook);
      ASSERT_TRUE(choice);
      EXPECT_EQ(std::pair(choice->C1, choice->C2.Item1), std::pair(moment.cut, moment.colour));
    });
  }
}

TEST(KilledWhilePaying, HairIsCutAlsoWhereAnotherDeviceHasOpenedTheCutsAlready) {
  constexpr char kOpened[] = R"([{"MainTaskID":19,"MaxColumnUnlocked":1}])";
  Play({.data = At(kHairOfTheCook, 1).With("E_2_MainTaskUnlocks", kOpened)}, [](Game& game) {
    GameSteps::GoHome(game);
    Story::Pay(game, kHairOfTheCook);
    game.Until("the cuts", [&game] { return game.Find("ChoicePanel/column-0"); });
    game.Advance(1);
    EXPECT_FALSE(game.Find("ChoicePanel/column-1"));
  });
}

TEST(KilledWhilePaying, FurnitureThatWasChangedOnAnotherTabStaysChanged) {
  constexpr int kWalls = 5;
  constexpr int kFloor = 8;
  const auto shown = [](int task) {
    return MyMapTaskController::instance->GetPlayable(task)->GetTask()->GeneratedIndex;
  };
  const DataFolder data = At(kFloor, 1);
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(shown(kWalls), 1);
    Story::Pay(game, kFloor);
    game.Tap("ChoicePanel/option-1");
    game.Tap(Concat("ChoicePanel/task-", kWalls));
    game.Advance(1);
    game.Tap("ChoicePanel/option-2");
    game.Tap("ChoicePanel/ok");
    game.Step();
    EXPECT_NE(game.Prefs().GetText("OwedScenes").find(R"(\"walls\",\"Value\":3)"), std::string::npos);
    // Whatever the player picks is stored at once, even without a press on OK.
    game.Advance(1);
    game.Tap(Concat("ChoicePanel/task-", kWalls));
    game.Advance(1);
    game.Tap("ChoicePanel/option-1");
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(shown(kWalls), 2);
    Story::WatchScenes(game, {.pick = [](int, int) { return 2; }});
    EXPECT_EQ(std::pair(shown(kWalls), shown(kFloor)), std::pair(2, 3));
  });
}

TEST(KilledWhilePaying, ChoiceCanBeMadeOnTheOtherDeviceAndIsAskedOnce) {
  constexpr int kFloor = 8;
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", At(kFloor, 1).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(2).With("NotificationAllowedLevel", 99));
  const auto shownFloor = [] { return MyMapTaskController::instance->GetPlayable(kFloor)->GetTask()->GeneratedIndex; };
  Play(phone, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    Story::Pay(game, kFloor);
    game.Advance(10);
    EXPECT_TRUE(game.Find("ChoicePanel/ok"));
    game.Kill();
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GameSteps::GoHome(game);
    game.Until("the choice", [&game] { return game.Find("ChoicePanel/ok"); });
    Story::WatchScenes(game, {.pick = [](int, int) { return 2; }});
    EXPECT_EQ(shownFloor(), 3);
    game.Advance(7);
  });
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    EXPECT_FALSE(CutsceneManager::Instance->IsAnyCutsceneRunning());
    EXPECT_EQ(shownFloor(), 3);
    EXPECT_EQ(SavedStars(), 0);
  });
}

void ChangeCopyElsewhere(const std::string& document, const std::function<void(Fields&)>& change) {
  Fields fields = SharedCloud::Progress("1", document).GetFields();
  change(fields);
  fields = SavedElsewhere(fields);
  DocumentClient& other = CloudServices::Current().OtherClient(std::nullopt);
  other.At("UserGameProgressData/1/Data/" + document).Set(fields).Then(Forever(), [](CloudResult) {});
}

TEST(KilledWhilePaying, AChoiceThatWasMadeOnTheOtherDeviceMeanwhileIsNotAskedWhenHeComesBack) {
  constexpr int kFloor = 8;
  const SharedCloud cloud;
  Play(cloud.On("phone", At(kFloor, 1).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    Story::Pay(game, kFloor);
    game.Advance(10);
    EXPECT_TRUE(game.Find("ChoicePanel/ok"));

    game.SetInBackground(true);
    ChangeCopyElsewhere("MapData", [](Fields& rooms) {
      const std::string old = R"("Key":"floor","Value":0)";
      const std::string text = rooms["MapArea_1"].Text();
      ASSERT_NE(text.find(old), text.npos) << text;
      rooms["MapArea_1"] = Strings::Replace(text, old, R"("Key":"floor","Value":3)");
    });
    ChangeCopyElsewhere("GameOtherStringData",
                        [](Fields& texts) { texts["GameOtherStringDataPrefixScenesToWatch"] = "[]"; });
    ChangeCopyElsewhere("GlobalData",
                        [](Fields& wallet) { wallet["CoinsStorage"] = wallet["CoinsStorage"].Int() + 50; });
    game.Advance(600);
    game.SetInBackground(false);
    game.Advance(20);
    GameSteps::GoHome(game);
    EXPECT_FALSE(CutsceneManager::Instance->IsAnyCutsceneRunning());
    EXPECT_EQ(MyMapTaskController::instance->GetPlayable(kFloor)->GetTask()->GeneratedIndex, 3);
  });
}

TEST(KilledWhilePaying, LooksThatWereChangedOnTheOtherDeviceMeanwhileStay) {
  constexpr int kFloor = 8;
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", At(kFloor, 1).With("NotificationAllowedLevel", 99));
  const auto change = [](const char* document, const char* field, const char* from, const char* to) {
    ChangeCopyElsewhere(document, [=](Fields& looks) {
      const std::string text = looks[field].Text();
      ASSERT_NE(text.find(from), text.npos) << text;
      looks[field] = Strings::Replace(text, from, to);
    });
  };
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    Story::Pay(game, kFloor);
    game.Until("the floors", [&game] { return game.Find("ChoicePanel/ok"); });
    game.Advance(7);
    change("MapData", "MapArea_1", R"("walls","Value":1)", R"("walls","Value":3)");
    change("GameChoiceScrollData", "ScrollData_E_1_T_6", R"("C1":0)", R"("C1":2)");
    game.Kill();
  });
  Play(phone, [](Game& game) {
    GameSteps::GoHome(game);
    game.Until("the floors", [&game] { return game.Find("ChoicePanel/ok"); });
    EXPECT_THAT(game.Prefs().GetText("Map1_Area_1"), testing::HasSubstr(R"("walls","Value":3)"));
    EXPECT_THAT(game.Prefs().GetText("E_1_T_6"), testing::HasSubstr(R"("C1":2)"));
  });
}

TEST(OwedScenes, SceneWatchedHereIsNotOwedAgainAfterASync) {
  constexpr char kCopy[] = R"([{"name":"an idea","task":0},{"name":"arrival","task":4},{"name":"tea","task":5}])";
  const auto names = [] {
    std::vector<std::string> owed;
    for (const OwedScenes::Entry& scene : OwedScenes::All()) owed.push_back(scene.name);
    return owed;
  };
  Play({.data = Player(), .open = "PopupStage"}, [&](Game& /*game*/) {
    OwedScenes::Add("tea", 5);
    OwedScenes::Remove("tea");
    OwedScenes::Merge(kCopy, "");
    EXPECT_THAT(names(), ElementsAre("arrival", "an idea")) << "the next task's scene comes last";
    // When the story starts over, its scenes are owed again.
    OwedScenes::Add("tea", 5);
    EXPECT_THAT(names(), ElementsAre("arrival", "an idea", "tea"));
  });
}

TEST(KilledWhilePaying, ASceneThatAlwaysEndsTheGameIsGivenUp) {
  const DataFolder data = At(1, 3);
  ShortStory::Play({.data = data}, [](Game& game) {
    Story::OpenList(game);
    game.Tap("quest1/pay");
    game.Until("its scene runs", [] { return !ShortStory::Scenes().empty(); });
    game.Kill();
  });
  for (int start = 0; start < 4; ++start) {
    ShortStory::Play({.data = data}, [](Game& game) {
      const auto seen = ShortStory::SceneNames();
      game.Prefs().Set("seen", game.Prefs().GetText("seen") + (seen.empty() ? "none " : seen.front() + " "));
      game.Step();
      game.Kill();
    });
  }
  Play({.data = data},
       [](Game& game) { EXPECT_EQ(game.Prefs().GetText("seen"), "after-1 after-1 before-2 before-2 "); });
}

TEST(KilledWhilePaying, ASceneOutlastsAnyNumberOfEndsInTheBackground) {
  const DataFolder data = At(1, 3);
  for (int start = 0; start < 5; ++start) {
    ShortStory::Play({.data = data}, [start](Game& game) {
      if (start == 0) Story::Pay(game, 1);
      game.Until("its scene runs", [] { return !ShortStory::Scenes().empty(); });
      EXPECT_THAT(ShortStory::SceneNames(), ElementsAre("after-1"));
      game.SetInBackground(true);
      game.Kill();
    });
  }
  ShortStory::Play({.data = data}, [](Game& game) {
    SitThrough(game, "before-3");
    game.Advance(3);
    EXPECT_THAT(ShortStory::SceneNames(), ElementsAre("after-1", "before-2", "before-3")) << "each plays once";
  });
}

}  // namespace
