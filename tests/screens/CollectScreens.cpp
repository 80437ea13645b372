/*
 * Shows pieces that are collected or need several hits: at rest, shortly after a hit, later, and
 * while leaving the board. Cabinet holds the kinds side by side, and ShowHit hits them. Some
 * screens set the clock's scale to 0 at the end, so that a movement is held at a chosen moment.
 */
#include "engine/time/Clock.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "tests/driver/BoardPlay.h"
#include "tools/driver/Screens.h"

namespace {

// Has eight columns and six rows, with row 0 at the bottom. The obstacles that ShowHit hits are in
// rows 0 to 2, so a new row below them would shift its targets.
LevelPicture Cabinet() {
  return LevelPicture(
             R"(BlueCup        PinkFruit      Penguin        LeafAndTeddy    o           g               b           o
                         FlyBalloon1    FlyBalloon2    FlyBalloon3    FlyBalloon4     FlyBalloon5 FlyBalloon6     p           y
                         Boomerang4     Boomerang5     Boomerang6     Boomerang1      Boomerang2  Boomerang3      o           g
                         ChestObstacle1 ChestObstacle2 ChestObstacle3 DiamondRing1    DiamondRing2 Clock1         Clock2+turn:1 o
                         JarRedBug1     JarRedBug2     JarRedBug3     JarRedBug4      o           r               y           b
                         Egg            Egg            LetterBoxCandy1 LetterBoxCandy3 g          o               b           r)")
      .Legend("Egg", "ChickenFlyBird1");
}

// Hits the three lower rows, and stops the game's time `seconds` later.
void ShowHit(Game& game, double seconds) {
  Board board(game, Cabinet());
  game.Advance(1.5);
  for (int row = 0; row < 3; ++row) {
    // Column 4 holds plain pieces in rows 0 and 1, but DiamondRing2 in row 2, so the loop has to
    // reach it.
    for (int column = 0; column < 5; ++column) board.Hit({column, row});
  }
  // Clock1 stands at {5, 2}, outside the loop, and is hit as if by the mallet.
  board.Hit({5, 2}, TriggeredSourceType::Mallet);
  game.Advance(seconds);
  Clock::SetScale(0);
}

}  // namespace

SCREEN("Collect/kinds", [](Game& game) {
  Board(game, Cabinet());
  game.Advance(1.5);
});
SCREEN("Collect/hit", [](Game& game) { ShowHit(game, 0.55); });
SCREEN("Collect/after", [](Game& game) { ShowHit(game, 2.5); });

SCREEN("Collect/leaving", [](Game& game) {
  Board board(game, LevelPicture(R"(b       FlyBalloon3  g      FlyBalloon2 p y
                                    p       b            y      o           g FlyBalloon1
                                    Penguin LeafAndTeddy p      b           y g
                                    Boomerang6+exit FlyBalloon6+exit g r    p b)")
                        .Goal(Match3TargetItemEnum::Balloon, 9)
                        .Goal(Match3TargetItemEnum::Boomerang, 9));
  // Exchanges g and r in the bottom row, next to the two pieces that stand on exits. The time then
  // stops 0.7 seconds after the move.
  board.Swap({3, 0}, {2, 0});
  game.Advance(0.7);
  Clock::SetScale(0);
});
