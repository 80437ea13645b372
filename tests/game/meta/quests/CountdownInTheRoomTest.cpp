#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/quests/screens/TimedQuestMapIndicator.h"
#include "tests/driver/ShortStory.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/GameSteps.h"

namespace {

TEST(TimedTask, ItsThingInTheRoomIsMarkedFromTheStartUntilItIsClaimed) {
  constexpr int kKitchenWalls = 21;
  constexpr int kKitchenFloor = 22;
  const DataFolder data = ShortStory::At(kKitchenFloor, 5);
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    Story::PlayTask(game, kKitchenWalls, {.skips = true});
    EXPECT_FALSE(game.Get<TimedQuestMapIndicator>());
    Story::Pay(game, kKitchenFloor);
    game.Until("its scene", Cutscenes::IsRunning);
    game.Advance(1);
    EXPECT_FALSE(game.Get<TimedQuestMapIndicator>()->Object().IsActive()) << "people talk there";
    Cutscenes::Watch(game);
    game.Tap("TimedTaskPopup/close");
    game.Advance(1);
    EXPECT_TRUE(game.Get<TimedQuestMapIndicator>()->Object().Find("countdown")->IsActiveInTree());
    game.Tap("views/roomView");
    game.Advance(1);
    EXPECT_FALSE(game.Get<TimedQuestMapIndicator>()->Object().Find("countdown")->IsActiveInTree()) << "he refurnishes";
    game.Tap("ChoicePanel/close");
    game.Advance(1);
    EXPECT_TRUE(game.Get<TimedQuestMapIndicator>()->Object().Find("countdown")->IsActiveInTree());
  });
  Play({.data = data, .after = 3600}, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(1);
    EXPECT_TRUE(game.Get<TimedQuestMapIndicator>()->Object().Find("completed")->IsActiveInTree());
    Story::Pay(game, kKitchenFloor);
    EXPECT_FALSE(game.Get<TimedQuestMapIndicator>());
  });
}

TEST(TimedTask, StartedWhileTheClockWasAheadItLastsNoLonger) {
  constexpr int kKitchenFloor = 22;
  constexpr double kThreeDays = 3 * 86400;
  const DataFolder data = ShortStory::At(kKitchenFloor, 5);
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    Story::Pay(game, kKitchenFloor);
    game.Until("its scene", Cutscenes::IsRunning);
    Cutscenes::Watch(game);
  });
  Play({.data = data, .after = -kThreeDays}, [&](Game& game) {
    GameSteps::GoHome(game);
    Story::OpenList(game);
    EXPECT_FALSE(game.Shows("Ready!"));
    game.Advance(330);
    Story::OpenList(game);
    EXPECT_TRUE(game.Shows("Ready!")) << "five minutes are over";
  });
}

TEST(TimedTask, ItsTimeUpSceneWaitsUntilTheOpenPopupIsClosed) {
  ShortStory::Play({.data = ShortStory::At(5, 5)}, [](Game& game) {
    Story::Pay(game, 5);
    game.Tap("TimedTaskPopup/close");
    game.Open("SettingsPopup");
    game.Background(100);
    game.Advance(2);
    EXPECT_NE(ShortStory::SceneNames().back(), "up-5");
    game.Back();
    ShortStory::SitThrough(game, "up-5");
    game.Advance(1);
    EXPECT_EQ(std::ranges::count(ShortStory::SceneNames(), "up-5"), 1);
    EXPECT_FALSE(game.IsPopupOpen("MyCutsceneQueuePopup"));
    Story::Pay(game, 5);
  });
}

}  // namespace
