#include "game/level/course/Match3GameplayStateManager.h"
#include "tests/driver/BoosterPlay.h"
#include "tests/driver/Player.h"

namespace {

TEST(Lessons, EachToolIsTaughtInTheLevelThatUnlocksIt) {
  for (const auto& [level, button] : {std::pair{9, "mallet"}, {13, "cross"}, {18, "cracker"}, {22, "wand"}}) {
    SCOPED_TRACE(level);
    Play({.data = Player().Level(level), .open = "MainScene"}, [button = button](Game& game) {
      Manor::GoHome(game);
      game.Advance(2);
      if (game.IsPopupOpen("NotificationAllowPopup")) game.Tap("NotificationAllowPopup/close");
      game.Advance(1);
      game.Open("LevelEnterPopup");
      game.Tap("LevelEnterPopup/play");
      game.Until("the button is lifted", [&] { return game.Find(Concat("lifted/", button)); }, 20);
      Match3TutorialController::Instance->MockUserInput();
      EXPECT_TRUE(MyMatch3BoosterManager::Instance->IsUseBoosterInThisLevel);
      game.Until("play goes on", [] { return !Match3GameplayStateManager::Instance->IsUserInterActionLocked(); });
    });
  }
}

}  // namespace
