/*
 * Operates the developer's cheat panel the way a person would and checks the effect on the wallet,
 * progress, scenes and story. A test comes home, selects a cheat by name, fills in the rows of its
 * form and applies it; some rows are buttons that act at once. The helpers at the top cover these
 * steps and work on the form of the cheat selected last, so Select has to come before them. Jumps
 * to a quest restart the game and are then compared with a story that was really played. The last
 * two tests let the story player run by itself.
 */
#include <gmock/gmock.h>

#include "engine/bundles/Bundles.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "game/core/app/GameSettings.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/cheats/CheatBase.h"
#include "game/devtools/cheats/FrameRateMonitor.h"
#include "game/devtools/cheats/MansionTestArgumentHelper.h"
#include "game/devtools/cheats/MinigameCheat.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/story/GameAutoPlayer.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/screen/SafeAreaManager.h"
#include "tests/driver/Developer.h"
#include "tests/driver/Player.h"
#include "tests/driver/ShortStory.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/Story.h"

namespace {

using namespace Developer;

// Looks up the row by its label and types into the first input field below it. Pick and Switch
// find their control in the same way.
void Enter(Game& game, const std::string& label, const std::string& text) {
  Type(game, *Reach(game, "arguments", label).GetFirstBelow<InputField>(), text);
}
void Pick(Game& game, const std::string& label, int option) {
  Reach(game, "arguments", label).GetFirstBelow<Dropdown>()->SetValue(option);
}
// Can only turn a toggle on. Turning one off is written out where it is needed, in the test of the
// safe area.
void Switch(Game& game, const std::string& label) {
  Reach(game, "arguments", label).GetFirstBelow<Toggle>()->SetOn(true);
}
// The button is on the row itself, not below it, and its click takes effect without Apply.
void Push(Game& game, const std::string& label) { Reach(game, "arguments", label).Get<Button>()->Click(); }
void Apply(Game& game) { game.Tap("apply"); }
// Runs a cheat with the values its form opens with.
void Cheat(Game& game, const std::string& name) {
  Select(game, name);
  Apply(game);
}
int Held(ScoreTypeEnum type) { return DataStoreManager::GetAmount(type); }

TEST(CheatPanel, ChangesWalletLevelAndModes) {
  Play({.data = Player().Level(8).Coins(7000).Stars(1)}, [](Game& game) {
    ComeHome(game);
    std::string names;
    // Selecting every cheat in turn also proves that each form can be built.
    for (const auto& cheat : game.Get<MyCheatManager>()->GetCheatList()) {
      Select(game, cheat->GetCheatName());
      names += cheat->GetCheatName() + " ";
    }
    // One space is added per cheat, so the count is the number of cheats as long as no name
    // contains a space. It has to be raised when a cheat is added.
    EXPECT_EQ(std::ranges::count(names, ' '), 27);
    EXPECT_THAT(names, testing::StartsWith("Quest GotoLevelTest GraphicChangeTest HardModeTest MansionIntroTest"));

    Select(game, "ScoresTest");
    Pick(game, "Action", 1);
    // 12a is not a whole number, so the star stays at 1 while the coins go from 7000 to 5000.
    Enter(game, "Star", "12a");
    Apply(game);
    EXPECT_EQ(Held(ScoreTypeEnum::Coin), 5000);
    EXPECT_EQ(Held(ScoreTypeEnum::Star), 1);
    // Selecting the cheat again drops the action and the text entered above. The plain run adds
    // 5000 coins and 50 stars: 5000 becomes 10000 and 1 becomes 51.
    Cheat(game, "ScoresTest");
    EXPECT_EQ(Held(ScoreTypeEnum::Coin), 10000);
    EXPECT_EQ(Held(ScoreTypeEnum::Star), 51);
    game.Tap("noCoins");
    EXPECT_EQ(Held(ScoreTypeEnum::Coin), 0);

    Select(game, "UnlimitedTest");
    Pick(game, "Type", 4);
    Apply(game);
    // The time left is already running down when it is read, hence the tolerance of 2.
    EXPECT_NEAR(DataStoreManager::GetAmount(UnlimitedTypeEnum::Propeller), 1800, 2);
    Push(game, "End Limitless Mode");
    EXPECT_EQ(DataStoreManager::GetAmount(UnlimitedTypeEnum::Propeller), 0);
    game.Tap("endlessLives");
    EXPECT_NEAR(DataStoreManager::GetAmount(UnlimitedTypeEnum::Life), 1800, 2);

    Cheat(game, "MansionTestBoosterUnlock");
    EXPECT_TRUE(game.Get<UnlockManager>()->IsUnlocked(UnlockType::Booster, int(Match3BoosterType::CrossBooster)));

    Select(game, "GotoLevelTest");
    // An empty field must leave the level at 8 and not turn it into 0.
    Enter(game, "LevelSet", "");
    Apply(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 8);
    Enter(game, "LevelSet", "44");
    Apply(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 44);

    const auto results = game.Get<MyMatch3LevelResultTracker>();
    Cheat(game, "MansionTestEasyMode");
    EXPECT_TRUE(results->IsEasyModeAvailable());
    Cheat(game, "HardModeTest");
    EXPECT_GT(MyMatch3LevelResultTracker::GetWinStreak(results->GetAllResults()), 0);

    Select(game, "MansionNewspaperTest");
    Enter(game, "NewspaperDataId", "1");
    Apply(game);
    EXPECT_EQ(game.Get<NewspaperManager>()->MailboxNewspapers.at(0).Rewards.at(0).Value, 500);

    Select(game, "GraphicChangeTest");
    Switch(game, "Enabled");
    Apply(game);
    game.UntilShows("60 fps");
    EXPECT_EQ(game.Get<FrameRateMonitor>()->thresholds.good, 30);

    Select(game, "TimeScaleTest");
    Push(game, "x1/2");
    EXPECT_EQ(Clock::Scale(), 0.5f);
    // Returns the clock to normal speed before going on, as the scale is shared by the rest of the
    // test.
    Push(game, "x1");
    Cheat(game, "SoundsTest");

    Select(game, "TipLevelTest");
    Enter(game, "Level:", "3");
    Apply(game);
    EXPECT_EQ(game.Get<MyTipManager>()->GetTipLevel(), 3);

    Select(game, "MansionTestComebackReward");
    Enter(game, "Interval(Seconds)", "90");
    Switch(game, "Active");
    Apply(game);
    EXPECT_EQ(game.Prefs().GetInt("ComebackCheatInterval"), 90);

    // The tutorial is completed first, otherwise the check below would hold even if the cheat did
    // nothing.
    game.Get<TutorialManager>()->CompleteTutorial(TutorialDataType::JamCupsTutorial);
    Cheat(game, "MansionJamCupsTutorialTest");
    EXPECT_FALSE(game.Get<TutorialManager>()->IsTutorialComplete(TutorialDataType::JamCupsTutorial));

    Select(game, "OperationTest");
    // Names a type and one of its operations, with the field to fill in given as name=value. This
    // reaches actions that have no cheat of their own.
    Enter(game, "Operation", "PopupButton.Show");
    Enter(game, "Fields", "popup=FAQPopUp");
    Apply(game);
    game.Until("what has no button of its own is done", [&] { return game.IsPopupOpen("FAQPopUp"); });
    PopupManager::Instance->HideActivePopup();
    game.Advance(1);

    Select(game, "MansionTestCrash");
    // The statement runs in a child process, which is the one that aborts. The test itself goes on
    // with the crash cheat still selected.
    EXPECT_EXIT(Apply(game), testing::KilledBySignal(SIGABRT), "");

    // Comes last because it throws the game back to the start screen.
    Cheat(game, "RestartTest");
    EXPECT_EQ(Scenes::Active().Name(), "WelcomeScene");
    GameSteps::PassStartScreen(game);
  });
}

// The list holds pointers, so the first star follows the iterator and the second the pointer. The
// name must exist: the result of the search is used without a check for the end.
CheatBase& CheatNamed(Game& game, const std::string& name) {
  return **std::ranges::find(game.Get<MyCheatManager>()->GetCheatList(), name, &CheatBase::GetCheatName);
}

TEST(CheatPanel, ReachesTheDeviceItsMemoryAndItsCache) {
  // An exception is raised on purpose further down, so faults are allowed here.
  Play({.data = Player().Level(8).WithAds(), .device = Device::LongPhone(), .faults = Allow}, [](Game& game) {
    ComeHome(game);
    Select(game, "SafeAreaTest");
    Switch(game, "BlackBar");
    Apply(game);
    EXPECT_TRUE(game.Find("bars/left"));
    Select(game, "SafeAreaTest");
    Reach(game, "arguments", "BlackBar").GetFirstBelow<Toggle>()->SetOn(false);
    Apply(game);
    EXPECT_FALSE(game.Find("bars/left"));

    // A weak pointer does not keep the sprite alive. It is still there on the next line because
    // something else holds it, and the cheat has to make that holder let go.
    const std::weak_ptr<const Sprite> unused = Assets::Load<Sprite>("event/booster-harvest/farmer");
    ASSERT_FALSE(unused.expired());
    Cheat(game, "MansionTestGC_Collect");
    EXPECT_TRUE(unused.expired());
    Bundles::Open(GameSettings::Get().contentAddress + "tandrel/tilvessa/android/makeoverepisode4", 1);
    game.Until("the bundle is cached", [] { return Bundles::IsCached("makeoverepisode4", 1); });
    // This button belongs to the form of the collecting cheat, which is still selected.
    Push(game, "Clear Cache");
    EXPECT_FALSE(Bundles::IsCached("makeoverepisode4", 1));

    std::string log;
    // The listener writes to a local string by reference, so it is removed again once the lines
    // have been checked.
    Log::OnLine.Add(Forever(), [&](LogKind, const std::string& line) { log += line + "\n"; });
    Push(game, "Increase RewardedAd Retry Count");
    Push(game, "Increase intertitial Retry Count");
    Select(game, "MansionTestCrash");
    game.Tap("arguments/InGame Exception");
    for (const char* const line :
         {"IncrementRewardedAdCount : 1", "IncrementIntertitialAdCount : 1", "Test Exception"}) {
      EXPECT_THAT(log, testing::HasSubstr(line));
    }
    Log::OnLine.Clear();

    Select(game, "Minigame");
    Enter(game, "Minigame", "2");
    Apply(game);
    EXPECT_EQ(MinigameCheat::wantToPlay, 2);
    for (const char* const field : {"minigamePlayTry", "lastMinigameIndex", "nextMinigameIndex", "maxMinigameIndex"}) {
      // Sets the fields by name on the cheat itself instead of typing into its form.
      MansionTestArgumentHelper::SetIntArgument(CheatNamed(game, "Minigame"), field, 1);
    }
    Pick(game, "Action", 1);
    Apply(game);
    game.UntilShows("Minigame Data Updated !");
  });
}

TEST(CheatPanel, PlaysTheCommandsOnTheClipboard) {
  Play({.data = Player().Level(8)}, [](Game& game) {
    ComeHome(game);
    Select(game, "MansionTestCutscene");
    const auto play = [&](const std::string& text) {
      System::Current().SetClipboard(text);
      // Finds the operation through the type information and calls it on the listed cheat, with no
      // button involved.
      TypeInfo::Find("MansionTestCutscene")
          ->FindOperation("PlayClipBoard")
          ->Call(&CheatNamed(game, "MansionTestCutscene"));
      game.Advance(1);
    };
    // Text that cannot be read as commands ends in a popup. The commands of an existing cutscene,
    // written as JSON, are played under the name SystemCopyBuffer instead of their own.
    play("no commands");
    EXPECT_TRUE(game.IsPopupOpen("MansionPopupTest"));
    play(Json::Write(CutsceneManager::Instance->GetCutsceneDataList().front().data));
    EXPECT_EQ(CutsceneManager::Instance->currentCutscene->CutsceneName, "SystemCopyBuffer");
  });
}

TEST(CheatPanel, PlaysScenesAndDialogues) {
  Play({.data = Player().Level(8)}, [](Game& game) {
    ComeHome(game);
    Cheat(game, "MansionIntroTest");
    game.UntilPopup("IntroPopup");

    Cheat(game, "SkinTest");
    // Loading must already be under way when the cheat returns; the wait then covers the way back.
    EXPECT_TRUE(LoadingManager::Instance->IsLoading());
    game.Until("the scene is back", [&] { return !LoadingManager::Instance->IsLoading(); });

    Select(game, "MansionTestDialog");
    Push(game, "gamestart-1");
    game.Until("somebody speaks", [&] { return game.Find("nextSpeech") != nullptr; });
    // The length of the dialogue is not fixed here: the loop taps until the button is gone, and
    // the pause gives the next line time to appear.
    for (; game.Find("nextSpeech"); game.Advance(1.5)) game.Tap("nextSpeech");

    Cheat(game, "MansionTestCutscene");
    EXPECT_EQ(CutsceneManager::Instance->currentCutscene->CutsceneName, "gamestart");
  });
}

TEST(CheatPanel, ThePromoPlaysTheScenesUpToAQuestWithoutAnInterface) {
  Play({.data = Player().Level(8)}, [](Game& game) {
    ComeHome(game);
    int commands = 0;
    // Counts log lines containing "Started" as a sign of progress, since there is no text on
    // screen to wait for. The counter is local, so the listener is cleared at the end.
    Log::OnLine.Add(Forever(),
                    [&](LogKind, const std::string& line) { commands += line.find("Started") != line.npos; });
    Select(game, "MansionTestAutoPlayPromo");
    Enter(game, "QuestId", "4");
    Apply(game);
    game.Until("the scenes are played", [&] { return commands > 5; }, 60);
    EXPECT_THAT(game.Texts(), testing::IsEmpty());
    Log::OnLine.Clear();
  });
}

// Sends the story to a quest and returns when the game is playable again. The cheat restarts the
// game, so anything fetched from it before the call should be fetched anew.
void Jump(Game& game, const std::string& cheat, int quest) {
  Select(game, cheat);
  Enter(game, "QuestIdSet", Concat(quest));
  Apply(game);
  game.UntilScene("WelcomeScene");
  GameSteps::PassStartScreen(game);
  game.Advance(3);
}

// Compares the state after a jump with the rules that hold in a played story: the quest runs, the
// stars add up, the area is right, and every task of the room looks done exactly when it is
// recorded as done.
void ExpectAsIfPlayedUpTo(Game& game, int quest, int episode) {
  const auto quests = game.Get<MyQuestManager>();
  EXPECT_TRUE(quests->activeQuestCollection->FindQuestById(quest)->IsRunning());
  int spent = 0;
  for (const QuestPtr& each : quests->questCollection->QuestList) {
    for (const MyTaskPtr& task : each->Tasks) spent += quests->IsTaskDone(task->Id) ? task->TaskPrice().Value : 0;
  }
  // One star per level won, either spent or still held. At level 31 there are 30 to account for,
  // so tasks worth 28 leave 2 in the wallet.
  EXPECT_EQ(game.Prefs().GetInt("Level") - 1, spent + Held(ScoreTypeEnum::Star));
  EXPECT_EQ(game.Prefs().GetInt("ActiveAreaNo"), episode);
  // Both objects belong to the room and appear after the scene has loaded, so they cannot be used
  // straight away.
  game.Until("the room is there", [] { return MakeoverEpisodeController::Instance && MyMapTaskController::instance; });
  int done = 0;
  for (const MainTask& task : MakeoverEpisodeController::Instance->AllMainTasksHolder->AllMainTasks) {
    const bool isDone = quests->IsTaskDone(task.MainTaskID);
    done += isDone;
    EXPECT_EQ(QuestTaskController::Instance->GetEpisodeIDOfQuest(
                  quests->questCollection->FindQuestByTaskId(task.MainTaskID)->Id),
              episode);
    if (task.TaskSprite->name.ends_with("-hair")) {
      // Tasks whose sprite name ends in -hair also keep a stored model. It must exist for those
      // done and be missing for the others.
      EXPECT_EQ(EpisodeSpineAllTaskDataController::LoadModelFromDatabase(episode, task.MainTaskID) != nullptr, isDone);
    }
    for (MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea()) {
      // A thing in the room has an index above 0 once its task is done, and not before.
      if (thing->GetTaskID() == task.MainTaskID) EXPECT_EQ(thing->GeneratedIndex > 0, isDone) << task.MainTaskID;
    }
  }
  // Without this the loop would also pass in a room where nothing was done.
  EXPECT_GT(done, 0);
}

TEST(CheatPanel, AJumpLeavesTheStoryAsIfItHadBeenPlayed) {
  Play({.data = Player().Level(8).Stars(40)}, [](Game& game) {
    ComeHome(game);
    const int late = QuestTaskController::Instance->StoryQuests->EpisodeLastQuest.at(3);
    Jump(game, "Quest", late);
    ExpectAsIfPlayedUpTo(game, late, 3);
    // The second jump goes backwards, from the last quest of episode 3 to quest 5. It has to undo
    // tasks, models and stars, not merely add to them.
    Jump(game, "MansionQuestTest", 5);
    ExpectAsIfPlayedUpTo(game, 5, 1);
  });
}

TEST(StoryPlayer, OpensTheListAndSitsThroughTheSceneOfWhateverIsPaid) {
  ShortStory::Play({.data = ShortStory::At(1, 6)}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    game.Get<GameAutoPlayer>()->Run();
    // The test does nothing but pay. The story player has to bring up the list, and in the second
    // round he must first have sat through the scene of the first payment.
    for (const char* const pay : {"quest1/pay", "quest2/pay"}) {
      game.Until("the list is ready", [&] { return game.Find(pay) && game.Find(pay)->Get<Button>()->IsEnabled(); }, 60);
      game.Tap(pay);
      game.Until("its scene", Cutscenes::IsRunning);
    }
    game.Get<GameAutoPlayer>()->Stop();
    // Stopping has to leave the clock at normal speed.
    EXPECT_EQ(Clock::Scale(), 1);
  });
}

TEST(StoryPlayer, GoesToPlayALevelWhenNoStarIsLeft) {
  // With 0 stars no task can be paid for, so the way on is to play a level. The switch is what
  // lets the story player do that.
  Play({.data = Player().Level(8).Stars(0)}, [](Game& game) {
    ComeHome(game);
    Select(game, "MansionTestAutoPlay");
    Switch(game, "WithMatch3");
    Apply(game);
    game.UntilScene("Match3Scene", 20);
  });
}

}  // namespace
