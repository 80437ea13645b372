/*
 * Shows one board with many kinds of large blocks, whole and after one or two rounds of hits.
 * AllBlocks builds the level, and ShowAfter plays it and hits each position in kBlocks once per
 * round. The positions in both must agree, because the hits go to squares and not to named blocks.
 */
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "tests/driver/BoardPlay.h"
#include "tools/driver/Screens.h"

namespace {

using enum DropItemType;
using Kind = SquareGroupBlockType;

// Where the blocks are hit, in the order of the picture: milk bottles, flowers, hen, pie and cream machine; then
// bucket, jam cups and both chocolate boxes.
constexpr SquarePos kBlocks[] = {{0, 7}, {2, 7}, {4, 7}, {6, 7}, {8, 7}, {0, 4}, {3, 4}, {7, 4}, {8, 3}};

// Positions are column and row, and row 0 is the bottom line of the picture. H3 stands fifth in
// the top one of eight lines, so the hen is {4, 7} in kBlocks.
LevelPicture AllBlocks() {
  return LevelPicture(R"(M6 . F4 . H3 . P3 . .
                         .  . .  . .  . .  . .
                         ?  ? ?  ? ?  ? ?  ? ?
                         .  . ?  . .  . ?  . .
                         .  . ?  ? ?  ? ?  ? .
                         ?  ? ?  ? ?  ? ?  I .
                         I  . I  ? J  J ?  I ?
                         ?  ? ?  ? ?  ? ?  . ?)")
      .Legend("M6", "MilkBottlesBlock:6")
      .Legend("F4", "FlowerSeedBlock:4")
      .Legend("H3", "HenBlock:3")
      .Legend("P3", "StraberryPieBlock:3")
      .Legend("I", "?+IceLayer1")
      .Legend("J", "?+IceLayer2")
      .Goal(Match3TargetItemEnum::MilkBottle, 6)
      .Goal(Match3TargetItemEnum::JamCups, 3)
      .Goal(Match3TargetItemEnum::HenBlock, 1)
      .Goal(Match3TargetItemEnum::ChocoKulfi, 8)
      .With([](CandyLevelData& level) {
        // Blocks without a legend entry are added to the level data here, at squares that the
        // picture leaves as dots.
        level.squareGroupBlocks.push_back({8, 7, Kind::WhiteYellowCreamMachine, 2, {2}});
        level.squareGroupBlocks.push_back({3, 4, Kind::JamCupsBlock, 0, {}, {GreenColor, PurpleColor, RedColor}});
        level.ChocoKulfiBuckets = {{0, 4, 5, 3}};
        level.chocolateBlockItem = {{7, 4, ChocolateType::Horizontal}, {8, 3, ChocolateType::Vertical}};
        level.ChocoKulfis = {{2, 1, ChocoKulfiEnum::ChocoKulfi3x1H},
                             {7, 2, ChocoKulfiEnum::ChocoKulfi2x1V},
                             {5, 1, ChocoKulfiEnum::ChocoKulfi2x1H}};
      });
}

void ShowAfter(Game& game, int hits) {
  Board board(game, AllBlocks());
  for (int i = 0; i < hits; ++i) {
    // The pause comes before each round, so the second round meets blocks that have had 1.3
    // seconds to react to the first. With `hits` 0 the board only settles.
    game.Advance(1.3);
    for (const SquarePos block : kBlocks) board.Hit(block, TriggeredSourceType::Mallet);
  }
  board.Settle();
}

}  // namespace

SCREEN("Blocks/whole", [](Game& game) { ShowAfter(game, 0); });
SCREEN("Blocks/hit-once", [](Game& game) { ShowAfter(game, 1); });
SCREEN("Blocks/hit-twice", [](Game& game) { ShowAfter(game, 2); });
