#include <set>

#include "engine/files/Assets.h"
#include "engine/ui/Terms.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/startup/boot/ProgressTracker.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/home/MainSceneSounds.h"
#include "game/startup/loading/LoadingAnimation.h"
#include "game/startup/loading/LoadingHintManager.h"
#include "game/startup/loading/LoadingTutorial.h"
#include "tests/driver/Player.h"

namespace {

TEST(ProgressTracker, WeighsItsPartsAndTellsOfChangesOnly) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Begin();
    ProgressTracker tracker("Test");
    EXPECT_EQ(tracker.GetProgress(), 0);
    const auto child = std::make_shared<ProgressTracker>("Child");
    child->AddProgress("all", 9);
    child->UpdateProgress("all", 1);
    tracker.AddProgress("step", 5);
    tracker.AddProgress(child, 1);
    tracker.AddProgress([] { return 0.25f; }, 4);
    std::vector<float> heard;
    tracker.BroadcastToSignalBus(&Signals::Process());
    Signals::Process().Subscribe<ProgressTracker>(
        Forever(), [&](const ProgressTracker& told) { heard.push_back(told.GetProgress()); });
    for (const float progress : {0.0f, 0.6f, 0.6f, 0.6000001f}) tracker.UpdateProgress("step", progress);
    EXPECT_EQ(heard, std::vector{0.5f});
  });
}

TEST(Curtain, TheFirstLevelsHaveTheirOwnSkins) {
  Play({}, [](Game&) {
    const auto skinsOf = [](std::optional<int> level, bool enters) {
      std::set<char> skins;
      for (int i = 0; i < 200; ++i) skins.insert(LoadingAnimation::ChooseSkin(level, enters)[0]);
      return std::string(skins.begin(), skins.end());
    };
    const std::string any = "1234567";
    const std::tuple<std::optional<int>, std::string, std::string> cases[] = {
        {1, "0", any}, {2, "3", "0"}, {3, "1", "4"}, {4, "5", "2"},
        {5, "7", "6"}, {6, any, "7"}, {7, any, any}, {{}, any, any}};
    for (const auto& [level, entering, leaving] : cases) {
      EXPECT_EQ(skinsOf(level, true), entering);
      EXPECT_EQ(skinsOf(level, false), leaving);
    }
  });
}

struct FullCatalogue final : Tracked, LevelPlayPort {
  bool IsInCatalogue(int /*levelNo*/) override { return true; }
};

TEST(Curtain, EveryTipHasItsPictureAndTextAndWaitsForItsLevel) {
  Play({.data = Player().Level(99), .open = "PopupStage"}, [](Game& game) {
    game.Advance(0.2);
    FullCatalogue catalogue;
    LevelPlayPort::StandIn(&catalogue);
    const Ref<LoadingHintManager> manager = game.Get<LoadingHintManager>();
    auto& hints = Assets::Load<LoadingHintCollection>("collections/LoadingHints")->LoadingHints;
    for (const LoadingHint& tip : hints) {
      for (LoadingHint& hint : hints) hint.Weight = &hint == &tip;
      EXPECT_EQ(manager->GetAvailableHint(tip.UnlockLevel - 1), nullptr);
      EXPECT_EQ(manager->GetAvailableHint(tip.UnlockLevel), manager->GetHintById(tip.Id));
      Scenes::LoadNow("LoadingScene", SceneMode::Added);
      game.Get<LoadingAnimation>()->PlayEnter("Match3Scene");
      game.Advance(1);
      const std::vector<LoadingTutorial*> shown = Scenes::FindAll<LoadingTutorial>();
      EXPECT_TRUE(shown.size() == 1 && shown[0]->HintType == tip.HintType) << tip.Name;
      EXPECT_EQ(game.Text("card/tip"), Terms::Get(tip.Text));
      Scenes::Unload("LoadingScene");
    }
  });
}

struct Tutorials final : Tracked, TutorialPort {
  bool IsTutorialComplete(std::string_view name) const override { return complete.contains(std::string(name)); }
  void CompleteTutorial(std::string_view name) override { complete.emplace(name); }

  std::set<std::string> complete;
};

TEST(MainScene, ABoosterComesWithOneToTryAndOneGift) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    const int unlock = game.Get<GameConfigManager>()->GetIntConfiguration("UnlockLevel.Booster.Mallet", 0);
    const int gift = ShopPort::Get().BuyableAmount(Match3BoosterType::Mallet);
    const std::tuple<int, std::set<std::string>, int> cases[] = {{unlock - 1, {}, 0},
                                                                 {unlock, {}, 1 + gift},
                                                                 {unlock, {"HammerTutorial"}, gift},
                                                                 {unlock, {"BoosterHammerClaim"}, 1},
                                                                 {unlock + 1, {}, gift}};
    for (const auto& [level, complete, expected] : cases) {
      Tutorials tutorials;
      tutorials.complete = complete;
      TutorialPort::StandIn(&tutorials);
      game.Prefs().Set("Level", level);
      for (int i = 0; i < 2; ++i) game.Get<MainSceneLoader>()->CheckBoosterUnlocks();
      EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), expected) << level;
      DataStoreManager::SetAmount(Match3BoosterType::Mallet, -expected);
    }
    EXPECT_EQ(game.Prefs().GetInt("Mallet_UnlockedEffect"), 1);
  });
}

TEST(MainScene, TheRadioPlaysTheThemesInTurn) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Get<MainSceneSounds>()->m_musicIndex = 1;
    for (const bool isMapTheme : {false, false, false, true, false}) {
      game.TapAt(game.PointOf("radio"));
      game.Advance(2);
      EXPECT_EQ(AudioManager::Instance->IsLevelScreenMusicStarted, isMapTheme);
    }
  });
}

TEST(MainScene, TheGearUnfoldsTheSwitches) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_FALSE(game.Find("music"));
    game.Tap("gear");
    game.Tap("music");
    EXPECT_TRUE(!AudioManager::MusicOn() && AudioManager::SFXOn());
    game.Tap("sound");
    game.Tap("music");
    EXPECT_TRUE(AudioManager::MusicOn() && !AudioManager::SFXOn());
    game.Tap("gear");
    game.Advance(0.3);
    EXPECT_FALSE(game.Find("music"));
  });
}

}  // namespace
