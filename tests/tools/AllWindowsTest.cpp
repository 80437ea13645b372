#include <gtest/gtest.h>

#include <set>

#include "engine/objects/Template.h"
#include "game/shell/popups/PopupEffector.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/Player.h"
#include "tools/driver/Screens.h"

namespace {

// The windows that must ignore the back key.
const std::set<std::string> kDeaf = {
    // Questions that the player must answer.
    "GameReloadPopup", "NameEnterPopup", "OutOfMovePopUp", "PetNameEnterPopup", "PrivacyPopup",
    "SecretHatGameOverPopUp", "TeamQuestEventInfoPopUp",
    // Prizes and celebrations.
    "FrozenQuestResultPopUp", "LevelSuccessPopup", "MansionEpisodeCompletePopup", "RibbonRewardChestScreen",
    "RibbonRewardScreen",
    // Short messages that have a button, or close when the player taps.
    "CarRaceHintPopUp", "ComingSoonLevelPopup", "HintPopUpHandler", "HintSecretHatPopup", "StarInfoPopup",
    "UpdateVersionPopup",
    // These close by themselves.
    "FrozenQuestMatchmakingPopUp", "ShopLoadingPopUp"};

// Windows without a PopupEffector. They open with a motion of their own, or without any.
const std::set<std::string> kWithoutEffector = {"AchievementPopAnimation",
                                                "DavazuzevIveza_GamePlayStartPanel",
                                                "EditorMatch3DebugTool",
                                                "IntroPopup",
                                                "LevelSelectionPopup",
                                                "LevelSuccessPopup1",
                                                "Shop_PopUp"};

// Closes all windows. When some of them close, they open others or load the main screen again. So this waits until
// nothing has opened for 30 frames.
void CloseAll(Game& game) {
  constexpr int kQuietFrames = 30;
  constexpr double kLimit = 30;
  int quiet = 0;
  const auto isHomeFree = [&] {
    if (LoadingManager::Instance->IsLoading() || PopupManager::Instance->IsPopupInQueueOrOpen()) quiet = 0;
    PopupManager::Instance->ClearQueue();
    PopupManager::Instance->HideActivePopup();
    return ++quiet > kQuietFrames;
  };
  game.Until("the main screen is free", isHomeFree, kLimit);
}

// Returns true if the back key changes which windows are open. Some need several presses: an invitation first shows
// what it has started, and a prize is claimed first.
bool DoesBackKeyLeadOn(Game& game) {
  constexpr int kPresses = 3;
  constexpr int kFramesForEach = 90;
  const std::vector<std::string> before = GameSteps::OpenPopups();
  for (int frame = 0; frame < kPresses * kFramesForEach && GameSteps::OpenPopups() == before; ++frame) {
    frame % kFramesForEach ? game.Step() : game.Back();
  }
  return GameSteps::OpenPopups() != before;
}

TEST(AllWindows, OpenWithAMotionAndYieldToTheBackKeyButForThoseThatMustNot) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    // At level 1 the main screen ignores the back key. A new level must count at once, although the main screen has
    // been loaded before.
    game.Prefs().Set("Level", 30);
    for (const Screens::State& state : Screens::All()) {
      if (!Assets::Exists<Template>("Popups/" + state.name)) continue;
      CloseAll(game);
      ASSERT_TRUE(PopupManager::Instance->Show(state.name)) << state.name;
      game.Advance(0.7);
      const GamePopup* const opened = PopupManager::Instance->FindOpen(state.name);
      EXPECT_TRUE(!opened || opened->Object().GetFirstBelow<PopupEffector>() || kWithoutEffector.contains(state.name))
          << state.name << " opens without a motion: let its template begin from popup/medium, large ..";
      EXPECT_NE(DoesBackKeyLeadOn(game), kDeaf.contains(state.name)) << state.name << '\n' << game.Describe();
    }
  });
}

}  // namespace
