/*
 * Shows power-ups among candies, once with generators above them and once in the middle of a
 * shuffle. Both boards start from the same picture.
 */
#include "engine/time/Clock.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "tests/driver/BoardPlay.h"
#include "tools/driver/Screens.h"

namespace {

LevelPicture PowerUpsAmongCandies() {
  return LevelPicture(R"(? ? ? ? ? ? ?
                         ? ? ? ? ? ? ?
                         ? ? ? ? ? ? ?
                         ? H V B P M ?
                         ? ? ? ? ? ? ?
                         ? ? ? ? ? ? ?
                         ? ? ? ? ? ? ?)")
      .Refilled();
}

void AddGenerators(CandyLevelData& level) {
  using enum DropItemType;
  // The three patterns have one, two and three items and go to columns 1, 3 and 5 of the top row,
  // which is row 6 on this board of seven rows.
  const std::vector<CandySpawnPatternItem> patterns[] = {
      {{Bomb}}, {{RocketVertical}, {BlueCup}}, {{Propeller}, {Penguin}, {None, ObstacleItemType::WaterMelon3}}};
  int col = 1;
  for (const auto& items : patterns) {
    level.GetBlock(level.boardHeight - 1, col).spawnPattern = {.patternItems = items, .isGenerator = true};
    col += 2;
  }
}

}  // namespace

SCREEN("Board/generators", [](Game& game) { Board(game, PowerUpsAmongCandies().With(AddGenerators)); });

SCREEN("Board/shuffle", [](Game& game) {
  Board(game, PowerUpsAmongCandies()).Settle();
  MyBoardRearrangeController::Instance->ShuffleItem(true);
  game.Advance(0.8);
  // Freezes game time partway through the shuffle, so that the pieces are still on their way in
  // the picture.
  Clock::SetScale(0);
});
