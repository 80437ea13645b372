/*
 * Shows one settled board with many kinds of obstacles side by side, most of them at several
 * stages.
 */
#include "tests/driver/BoardPlay.h"
#include "tools/driver/Screens.h"

namespace {

// Spaces separate the squares, and a plus sign puts several things on one square: r+CrossRope1 is
// a candy with a rope. The legend shortens long names, so J and C must not be used for anything
// else here.
LevelPicture EveryKind() {
  return LevelPicture(R"(
      SimpleBox1 SimpleBox2 SimpleBox3 SimpleBox4 B+SimpleBox5 WoodenBox1 WoodenBox2 WoodenBox3B WoodenBox4
      r+CrossRope1 g+CrossRope2 b+CrossRope1B y+CrossRope2B p+IceObstacleLayer1 r+IceObstacleLayer2 HoneyBee1 HoneyBee2 SunFlower3
      WaterMelon1 WaterMelon2 WaterMelon3 WhiteCream1 WhiteCream2 YellowCream1 YellowCream2 CoinObstacle MoneyBankObstacle
      Tshirt1 Tshirt2 Akhrot1 Akhrot2 LeafAndTeddy1 LeafAndTeddy2 LeafAndTeddy3 Ribbon1 Ribbon2
      r+PinkJelly1 g+PinkJelly2 PinkJelly3 ? J J ? Ribbon4 Ribbon3
      PinkJelly4 PinkJelly5 PinkJelly6 ? J J J ? Ribbon2
      C C PinkJelly3 ? ? J ? ? ?
      C C C ?+RopeUp ?+RopeUp+RopeRight ? ?+BreakableRopeUp ?+BreakableRopeUp+BreakableRopeRight ?
      ? C ? C ?+RopeRight ? ? ?+BreakableRopeRight ?)")
      .Legend("J", "YellowJelly1")
      .Legend("C", "?+BackCarpet");
}

}  // namespace

SCREEN("Obstacles/kinds", [](Game& game) { Board(game, EveryKind()).Settle(); });
