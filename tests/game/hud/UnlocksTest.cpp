#include "engine/inject/Signals.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DataManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/hud/unlocks/RewardPackManager.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/game/hud/AtTheHud.h"

namespace {

TEST(Unlocks, ABoosterIsShownOnceByTheWindowThatNamesItsGift) {
  using enum Match3BoosterType;
  AtTheHud({.data = Player().Level(8)}, [&](Game& game) {
    const auto comeHomeAt = [&](int level) {
      game.Prefs().Set("Level", level);
      LoadingManager::Instance->LoadMainScene();
      GameSteps::GoHome(game);
    };
    GlobalVariable::CurrentSessionLevelChange = 1;
    int listsEnded = 0;
    PopUpAutoOpenManager::onListEnded.Add(Forever(), [&] { ++listsEnded; });
    // The player has left the main screen before the booster's window could open. It must open at the next return, and
    // the list of popups must go on after it.
    game.Prefs().Set("Level", 9);
    PopUpAutoOpenManager::Instance->CheckForBoosterUnlock();
    PopUpAutoOpenManager::Instance->StopAutoOpen();
    comeHomeAt(9);
    game.UntilPopup("BoosterClaimMainPopup");
    EXPECT_TRUE(game.Shows("+3"));
    const int mallets = DataStoreManager::GetAmount(Mallet);
    EXPECT_GE(mallets, 3);
    game.Tap("BoosterClaimMainPopup/claim");
    game.Advance(3);
    EXPECT_EQ(DataStoreManager::GetAmount(Mallet), mallets) << "it was his already";
    EXPECT_EQ(listsEnded, 1);
    // The player has unlocked the boosters in between on another device, and has seen their windows there.
    comeHomeAt(17);
    game.Advance(8);
    EXPECT_FALSE(game.IsPopupOpen("BoosterClaimMainPopup"));
    EXPECT_GE(DataStoreManager::GetAmount(CrossBooster), 3);
    comeHomeAt(18);
    game.UntilPopup("BoosterClaimMainPopup");
  });
}

TEST(Unlocks, StartingByLevelShortcutUnlocksItsBooster) {
  PlayOptions options{.data = Player().Level(9)};
  options.adjust = [](::Setup& setup) { setup.services.openedByShortcut = "play_level"; };
  Play(options, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("LevelEnterPopup");
    EXPECT_TRUE(UnlockPort::Get().IsBoosterUnlocked(Match3BoosterType::Mallet));
    EXPECT_GT(DataStoreManager::GetAmount(Match3BoosterType::Mallet), 0);
  });
}

TEST(Unlocks, AClaimIsNotPaidAgainAfterAKill) {
  const DataFolder data = Player().Level(10).Boosters(Match3BoosterType::Mallet, 0);
  for (int run = 0; run < 2; ++run) {
    AtTheHud({.data = data}, [](Game& game) {
      EXPECT_TRUE(UnlockPort::Get().IsBoosterUnlocked(Match3BoosterType::Mallet));
      EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), 3);
      game.Kill();
    });
  }
}

TEST(Unlocks, ABoosterStaysUnlockedAfterARestart) {
  const DataFolder data = Player().Level(8);
  constexpr int kWand = int(Match3BoosterType::MagicWand);
  for (const bool isFirstRun : {true, false}) {
    Play({.data = data}, [&](Game& game) {
      GameSteps::GoHome(game);
      const auto unlocks = game.Get<UnlockManager>();
      EXPECT_EQ(unlocks->IsUnlocked(UnlockType::Booster, kWand), !isFirstRun);
      unlocks->Unlock(UnlockType::Booster, kWand);
      unlocks->Unlock(UnlockType::Feature, 3);
      game.Step();
      game.Kill();
    });
  }
}

TEST(Unlocks, OnlyANewOneIsAnnounced) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    int signals = 0;
    Signals::Process().Subscribe<UnlockSignal>(Forever(), [&] { ++signals; });
    const auto unlocks = game.Get<UnlockManager>();
    for (const int id : {6, 2, 6}) unlocks->Unlock(UnlockType::Booster, id);
    EXPECT_EQ(signals, 2);
    EXPECT_EQ(unlocks->GetUnlocked(UnlockType::Booster), (std::vector{6, 2}));
    EXPECT_FALSE(unlocks->IsUnlocked(UnlockType::Feature, 6));
    unlocks->DeleteData();
    EXPECT_FALSE(unlocks->IsUnlocked(UnlockType::Booster, 6));
  });
}

TEST(Tutorials, ACloudCopySurvivesSavesAndTheEndOfTheMainScene) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const auto tutorials = game.Get<TutorialManager>();
    const auto records = game.Get<DataManager>();
    const auto copy = std::make_shared<KovrinTutorialData>();
    copy->tutorialInfo["TipLevel"] = copy->tutorialInfo["Unknown"] = 1;
    records->SetData("Tutorial", copy);
    DataManager::OnRecordsReplaced.Raise();
    tutorials->CompleteTutorial(TutorialDataType::HammerTutorial);
    tutorials->OnPause(true);
    Scenes::LoadNow("PopupStage");
    game.Advance(0.6);

    EXPECT_TRUE(tutorials->IsTutorialComplete(TutorialDataType::TipLevel));
    tutorials->CompleteTutorial(TutorialDataType::BombBoosterClaim);
    EXPECT_EQ(records->GetData<KovrinTutorialData>("Tutorial")->tutorialInfo.size(), 3u);
  });
}

TEST(UnlimitedItems, BoostersAreCappedAndTimeRunsOutWhileTheGameIsClosed) {
  using enum UnlimitedTypeEnum;
  const DataFolder data = Player().Level(3);
  AtTheHud({.data = data}, [](Game& game) {
    UnlimitedTypeManager& items = *UnlimitedTypeManager::Instance;
    std::string heard;
    UnlockPort::OnUnlimitedActivated.Add(Forever(), [&] { heard += "a"; });
    UnlockPort::OnUnlimitedExtended.Add(Forever(), [&] { heard += "x"; });
    UnlockPort::OnUnlimitedFinished.Add(Forever(), [&] { heard += "f"; });
    items.Activate(MultiColorBooster, 7200);
    items.Activate(Life, 5000);
    items.Activate(Life, 3600);
    EXPECT_EQ(items.GetRemainingTime(MultiColorBooster), 6000);
    EXPECT_EQ(items.GetRemainingTime(Life), 8600);
    items.Activate(Propeller, 2);
    items.Activate(Propeller, 3);
    game.Advance(3.5);
    EXPECT_EQ(heard, "aaxax");
    game.Advance(3);
    EXPECT_EQ(heard, "aaxaxf");
    game.Kill();
  });
  AtTheHud({.data = data, .after = 7000}, [](Game&) {
    EXPECT_FALSE(UnlimitedTypeManager::Instance->IsActive(MultiColorBooster));
    EXPECT_NEAR(UnlimitedTypeManager::Instance->GetRemainingTime(Life), 1580, 20);
  });
}

TEST(TipLevels, OneADayAndTheirNumberWraps) {
  const DataFolder data = Player().Level(19).With("TipLevel", 30);
  AtTheHud({.data = data}, [](Game& game) {
    const auto tips = game.Get<MyTipManager>();
    EXPECT_EQ(tips->GetState(), MyTipManager::TipStateEnum::Tutorial);
    game.Tap("hud/tip");
    game.Tap("TipLevelPopup/close");
    EXPECT_NEAR(tips->GetRemainingTime(), 86400, 5);
    game.Tap("hud/tip");
    OutOfMovePopUp::OutOfMoveRewardData::CurrentRewardNumber = 2;
    game.Tap("TipLevelPopup/start");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(OutOfMovePopUp::OutOfMoveRewardData::CurrentRewardNumber, 0) << "the last level's price stays";
    EXPECT_EQ(MyCandyLevelMaster::Instance->currentLevelNo, 30);
    LevelRoad::Win(game);
    EXPECT_EQ(tips->GetTipLevel(), 1);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 19);
  });
  AtTheHud({.data = data, .after = 86000}, [](Game& game) {
    EXPECT_FALSE(Scenes::Find("hud/tip"));
    game.Background(400);
    game.Until("the next one waits", [] { return Scenes::Find("hud/tip") != nullptr; });

    game.Tap("hud/tip");
    game.Tap("TipLevelPopup/start");
    LevelRoad::UntilPlaying(game);
    LevelRoad::RunOutOfMoves(game);
    LevelExit::GiveUp();
    game.UntilScene("MainScene");
    EXPECT_FALSE(game.IsPopupOpen("LevelEnterPopup")) << "a retry of another level";
  });
}

TEST(TipLevels, AreUsedUpByTheirStart) {
  const DataFolder data = Player().Level(19);
  AtTheHud({.data = data}, [](Game& game) {
    game.Tap("hud/tip");
    game.Tap("TipLevelPopup/start");
    LevelRoad::UntilPlaying(game);
    game.Advance(0.5);
    game.Kill();
  });
  AtTheHud({.data = data, .after = 60}, [](Game&) { EXPECT_FALSE(Scenes::Find("hud/tip")); });
}

TEST(TipLevels, ABonusOneIsPaidThoughTheGameEndsInItsLastFalls) {
  const DataFolder data = Player().Level(19).Coins(0).With("TipLevel", 20);
  AtTheHud({.data = data}, [](Game& game) {
    game.Tap("hud/tip");
    game.Tap("TipLevelPopup/start");
    LevelRoad::UntilPlaying(game);
    Match3LimitsDataManager::Instance->SetMovesLeft(1);
    Match3LimitsDataManager::Instance->TriggerMove();
    game.Step(2);
    game.Kill();
  });
  AtTheHud({.data = data, .after = 60}, [](Game& game) {
    game.Advance(1);
    const auto stored = [&](const char* key) { return game.Prefs().GetInt(key); };
    EXPECT_EQ(std::tuple(stored("CoinsStorage"), stored("StarStorage"), stored("Level")), std::tuple(30, 1, 19));
  });
}

TEST(RewardPacks, AreDrawnByWeightAmongThoseWhoseBoostersAreKnown) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const auto packs = game.Get<RewardPackManager>();
    EXPECT_FALSE(packs->Pick({"Newspaper-Special", "Nonsense"}));
    EXPECT_EQ(packs->GetRewardsWithPrefix("Newspaper").size(), 2u);
    game.Get<TutorialManager>()->CompleteTutorial(TutorialDataType::BoosterMagicWandClaim);
    int rare = 0;
    for (int i = 0; i < 1000; ++i) rare += packs->Pick({"Newspaper-Special", "Newspaper-Weekend"})->Id == 3;
    EXPECT_NEAR(rare, 250, 50);
  });
}

}  // namespace
