#include <gtest/gtest.h>

#include "engine/inject/Signals.h"
#include "engine/ui/Rect.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/mansion/episodes/TasksUIManager.h"
#include "game/meta/quests/screens/TaskIntroduceArea.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "tests/driver/Play.h"

namespace {

void HomeAtLevel(Game& game, int level, int hint, int paidTask = 0) {
  GameSteps::PrepareStore();
  game.Prefs().Set(DBKeys::UniqueTask, paidTask);
  game.Prefs().Set(DBKeys::Level, level);
  game.Prefs().Set(TasksUIManager::FirstTaskHint, hint);
  GameSteps::GoHome(game);
  game.Advance(1);
}

bool HasPlayArrow() {
  const Box play = Scenes::Find("hud/play")->Get<Rect>()->WorldBox();
  return std::ranges::any_of(Scenes::FindAll<PointerArrow>(),
                             [&](const PointerArrow* arrow) { return arrow->Object().Position().x > play.min.x; });
}

}  // namespace

TEST(FirstTaskHint, LeadsToTheTasksAndAfterTheSceneToThePlayButton) {
  Play({}, [](Game& game) {
    GameSteps::PrepareStore();
    game.Prefs().Set(DBKeys::StarStorage, 1);
    HomeAtLevel(game, 2, 0);
    EXPECT_TRUE(game.Shows("Let's complete a task!"));
    // The hint points at the button with a hand. The button must not show its own hand as well.
    EXPECT_FALSE(game.Find("squares/tasks/glove"));
    Device::Change(Device::Tablet());
    game.Advance(0.1);
    EXPECT_LT((game.PointOf("hintSpot") - game.PointOf("squares/tasks")).Length(), 1);
    game.Tap("hintSpot");
    game.UntilPopup("TasksPopup");
    // The game calls this again at the end of the opening scene. The hint must not come back.
    game.Get<TasksUIManager>()->Process();
    EXPECT_FALSE(game.Find("hintSpot"));
    game.Get<TasksPopup>()->Close();
    game.Advance(0.5);
    EXPECT_FALSE(HasPlayArrow());

    for (const bool isStarted : {true, false}) Signals::Process().Fire(CutsceneSignal{isStarted});
    EXPECT_EQ(game.Prefs().GetInt(TasksUIManager::FirstTaskHint), 1);
    game.Advance(0.4);
    EXPECT_FALSE(HasPlayArrow());
    game.Advance(0.2);
    EXPECT_TRUE(HasPlayArrow());
    EXPECT_EQ(game.Prefs().GetInt(TasksUIManager::FirstTaskHint), 2);

    game.Open("SettingsPopup");
    game.Advance(0.5);
    EXPECT_FALSE(HasPlayArrow());
    game.Back();
    game.Advance(0.5);
    EXPECT_TRUE(HasPlayArrow());
  });
}

// The first task is paid, but the game has ended during its scene.
TEST(FirstTaskHint, IsNotGivenOnceTheFirstTaskIsPaid) {
  Play({}, [](Game& game) {
    HomeAtLevel(game, 2, 0, 1);
    EXPECT_FALSE(game.Shows("Let's complete a task!"));
    EXPECT_TRUE(HasPlayArrow());
  });
}

TEST(FirstTaskHint, TheArrowStaysUpToTheFifthLevel) {
  for (const int level : {5, 6}) {
    Play({}, [level](Game& game) {
      HomeAtLevel(game, level, 2);
      EXPECT_EQ(HasPlayArrow(), level == 5);
    });
  }
}

TEST(NewTask, IsToldOnceAndRecalledWhileItCanBePaidOnceBoostersAreCounted) {
  constexpr double kCardAndItsWay = 4;
  Play({}, [](Game& game) {
    HomeAtLevel(game, 6, 2);
    game.Until("its card is there", [&] { return game.Find("newTasks/cards"); });
    game.Until("it is gone", [&] { return !game.Find("newTasks/cards"); });

    const auto comesHome = [&](const char* card) {
      game.Get<TaskIntroduceArea>()->Run();
      for (double waited = 0; waited < kCardAndItsWay; waited += 0.25) {
        if (game.Find(card)) return true;
        game.Advance(0.25);
      }
      return false;
    };
    EXPECT_FALSE(comesHome("newTasks/cards"));
    EXPECT_FALSE(comesHome("next-task"));
    game.Prefs().Set(DBKeys::StarStorage, 1);
    SidePanelPopUp::MoveItemInSidePanel({RewardableItemEnum::Mallet, 1}, {});
    game.Until("their panel is out", [] { return SidePanelPopUp::IsBoosterPanelOut(); });
    EXPECT_TRUE(comesHome("next-task"));
    EXPECT_FALSE(SidePanelPopUp::IsBoosterPanelOut());
  });
}
