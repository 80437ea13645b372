#include "game/level/debug/Match3CandyDebugManager.h"
#include "tests/driver/BoardPlay.h"

namespace {

TEST(SquareOverlay, OneKindShowsAtATimeAndOutlastsAReload) {
  const LevelPicture level("r g b y");
  PlayBoard(level, [&](Board& board) {
    Match3CandyDebugManager& panel = *Match3CandyDebugManager::Instance;
    const auto shown = [&] {
      board.game.Step(2);
      return std::pair(Scenes::Find("marks/drop") != nullptr, Scenes::Find("marks/score") != nullptr);
    };
    panel.ToggleCandySquareDebuging();
    EXPECT_EQ(shown(), std::pair(true, false));
    panel.TogglePropellerTargetDebug();
    board.Load(level);
    EXPECT_EQ(shown(), std::pair(false, true));
    panel.TogglePropellerTargetDebug();
    EXPECT_EQ(shown(), std::pair(false, false));
  });
}

}  // namespace
