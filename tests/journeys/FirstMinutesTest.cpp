#include <gtest/gtest.h>

#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Story.h"

namespace {

constexpr double kFilmLimit = 30;

TEST(FirstMinutes, TwoFilmsALevelAndTheOpeningLeadToTheFirstTask) {
  Play({}, [](Game& game) {
    Log::OnLine.Add(Forever(), [](LogKind kind, const std::string& line) { EXPECT_LT(kind, LogKind::Error) << line; });
    GameSteps::PassStartScreen(game);
    game.UntilShows("golden key");
    LevelRoad::UntilPlaying(game);
    Match3TutorialController::Instance->EndTutorials();
    AutoPlay::Win(game);
    game.Until("the way on is offered", [&] { return game.Find("LevelSuccessPopup/continue"); }, 4 * kFilmLimit);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");

    game.Until("the second film runs", [&] { return Scenes::Find("StoryVideoTemplate2(Clone)"); }, kFilmLimit);
    game.Advance(1);
    game.Back();
    game.Advance(0.5);
    EXPECT_FALSE(game.IsPopupOpen("GameQuit")) << "nobody would see it below the film";
    game.Tap("skip");
    EXPECT_GT(Clock::Scale(), 1);
    EXPECT_TRUE(game.Prefs().Has("GameLongVideoKey"));
    game.UntilShows("Lovely cake");
    EXPECT_EQ(Clock::Scale(), 1);
    Cutscenes::Watch(game);
    EXPECT_TRUE(game.Prefs().Has("GameStartFirstTime"));

    game.Until("the arrow points at the tasks", [] { return Scenes::FindOne<PointerArrow>(); });
    game.Tap("hintSpot");
    game.UntilPopup("TasksPopup");
    game.Advance(2);
    Story::Pay(game, 1);
    game.Until("its scene begins", &Cutscenes::IsRunning);
    Cutscenes::Watch(game);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Star), 0);
    EXPECT_EQ(game.Prefs().GetText("GamePlayerName"), "Boss");
    game.Until("the next tasks are open", [&] {
      Cutscenes::Watch(game);
      return Story::OpenTasks() == std::vector{2, 3};
    });
  });
}

}  // namespace
