#include <gtest/gtest.h>

#include <set>

#include "engine/objects/Template.h"
#include "game/shell/popups/PopupEffector.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/Player.h"
#include "tools/driver/Screens.h"

namespace {

// The back key must not skip these.
const std::set<std::string> kDeaf = {
    // Questions that want an answer.
    "GameReloadPopup", "NameEnterPopup", "OutOfMovePopUp", "PetNameEnterPopup", "PrivacyPopup",
    "SecretHatGameOverPopUp", "TeamQuestEventInfoPopUp",
    // Prizes and feasts.
    "FrozenQuestResultPopUp", "LevelSuccessPopup", "MansionEpisodeCompletePopup", "RibbonRewardChestScreen",
    "RibbonRewardScreen",
    // Short words, each with a button or closed by a tap.
    "CarRaceHintPopUp", "ComingSoonLevelPopup", "HintPopUpHandler", "HintSecretHatPopup", "StarInfoPopup",
    "UpdateVersionPopup",
    // These go by themselves.
    "FrozenQuestMatchmakingPopUp", "ShopLoadingPopUp"};

// These have motions of their own, or none.
const std::set<std::string> kWithoutEffector = {"AchievementPopAnimation",
                                                "DavazuzevIveza_GamePlayStartPanel",
                                                "EditorMatch3DebugTool",
                                                "IntroPopup",
                                                "LevelSelectionPopup",
                                                "LevelSuccessPopup1",
                                                "Shop_PopUp"};

// Some windows lead to others, or to the main screen anew.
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

// An invitation first shows what it has started; a prize is first claimed.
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
    // The key is mute at level 1 only, also when the main screen stood before.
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
