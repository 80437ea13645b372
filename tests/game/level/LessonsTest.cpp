#include "game/level/course/Match3GameplayStateManager.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/BoosterPlay.h"
#include "tests/driver/Player.h"

namespace {

void ReachLesson(Game& game, const std::string& button) {
  GameSteps::GoHome(game);
  game.Advance(2);
  if (game.IsPopupOpen("NotificationAllowPopup")) game.Tap("NotificationAllowPopup/close");
  game.Advance(1);
  game.Open("LevelEnterPopup");
  game.Tap("LevelEnterPopup/play");
  game.Until("the button is lifted", [&] { return game.Find(Concat("lifted/", button)); }, 20);
}

TEST(Lessons, EachToolIsTaughtInTheLevelThatUnlocksIt) {
  for (const auto& [level, button] : {std::pair{9, "mallet"}, {13, "cross"}, {18, "cracker"}, {22, "wand"}}) {
    SCOPED_TRACE(level);
    Play({.data = Player().Level(level), .open = "MainScene"}, [button = button](Game& game) {
      ReachLesson(game, button);
      Match3TutorialController::Instance->MockUserInput();
      EXPECT_TRUE(MyMatch3BoosterManager::Instance->IsUseBoosterInThisLevel);
      game.Until("play goes on", [] { return !Match3GameplayStateManager::Instance->IsUserInterActionLocked(); });
    });
  }
}

TEST(Lessons, OneWhoseLastToolIsUsedOnAnotherDeviceEnds) {
  for (const bool isArmed : {false, true}) {
    Play({.data = Player().Level(9), .open = "MainScene"}, [isArmed](Game& game) {
      ReachLesson(game, "mallet");
      if (isArmed) game.Tap("lifted/mallet");
      game.Advance(0.5);
      DataStoreManager::SetAmount(Match3BoosterType::Mallet, -DataStoreManager::GetAmount(Match3BoosterType::Mallet));
      game.Advance(0.5);
      EXPECT_FALSE(game.Find("lifted/mallet"));
      game.Back();
      game.Until("the board listens to him", [] { return PopupManager::Instance->IsAnyPopupOpen(); });
    });
  }
}

}  // namespace
