/*
 * Shows boards whose pieces need more than a letter picture. Each screen draws a board in letters,
 * with rows counted from the bottom, and a function given to With adds the pieces that are set by
 * numbers. Dots leave room for the blocks and collectors, so the picture and the numbers must
 * change together.
 */
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "tests/driver/BoardPlay.h"
#include "tools/driver/Screens.h"

namespace {

using enum BlockDirection;
using Goal = Match3TargetItemEnum;

LevelPicture LongBlocks() {
  return LevelPicture(R"(. . . . . . . . .
                         . . . . . . . . .
                         . . . . . . . . .
                         ? ? ? ? ? ? . . .
                         ? ? ? ? ? ? . . .
                         ? ? ? ? ? ? . . .
                         ? ? ? ? ? ? . . .
                         ? ? ? ? ? ? . . .)")
      .Refilled()
      .With([](CandyLevelData& level) {
        // An entry gives column, row, length and direction: {0, 7, 3, Right} covers columns 0 to 2
        // of row 7, and {5, 7, 3, Left} covers columns 5 to 3.
        level.WoodCutterBlocks = {{0, 7, 3, Right}, {5, 7, 3, Left}, {6, 0, 4, Up}, {6, 7, 4, Down}};
        level.BlueCartoonBlocks = {{0, 6, 3, Right}, {5, 6, 3, Left}, {7, 0, 4, Up}, {7, 7, 4, Down}};
        level.PillerBalloonBlocks = {{0, 5, 3, Right}, {5, 5, 3, Left}, {8, 0, 4, Up}, {8, 7, 4, Down}};
      });
}

}  // namespace

SCREEN("Machines/long", [](Game& game) { Board(game, LongBlocks()); });

SCREEN("Machines/long-hit", [](Game& game) {
  Board board(game, LongBlocks());
  for (int line = 0; line < 3; ++line) {
    // Each round hits four blocks, two lying and two upright. Round 0 takes row 5 and column 6, so
    // three rounds hit each of the twelve blocks once.
    for (const SquarePos square : {SquarePos{1, 5 + line}, {4, 5 + line}, {6 + line, 1}, {6 + line, 6}})
      board.Hit(square);
  }
  board.Settle();
});

SCREEN("Machines/square", [](Game& game) {
  Board(game, LevelPicture(R"(. . ? . . ? . . ?
                              . . ? . . ? . . ?
                              ? ? ? ? ? ? ? ? ?
                              . . . ? . . ? . ?
                              . . . ? Z . ? . ?
                              ? ? . ? . . ? ? ?)")
                  .Legend("Z", "BigPenguin:1")
                  .With([](CandyLevelData& level) {
                    level.IceFreezerBlockData = {{0, 5, 0}, {3, 5, 2}, {6, 5, 5}};
                    // The first four numbers are opposite corners: {0, 2, 2, 1} spans columns 0 to
                    // 2 and rows 2 to 1.
                    level.candyCollectorBlockData = {{0, 2, 2, 1, Goal::GreenColor, 120},
                                                     {4, 2, 5, 2, Goal::BlueColor, 7},
                                                     {7, 2, 7, 1, Goal::MilkBottle, 12},
                                                     {2, 0, 2, 0, Goal::RedColor, 3}};
                  }));
});

SCREEN("Machines/belts", [](Game& game) {
  Board(game, LevelPicture(R"(E E S ? S W W ? ?
                              N ? S ? S ? N ? ?
                              N W W ? E E N ? ?
                              ? ? ? ? ? ? ? ? ?
                              E E E # # E E E E
                              ? ? ? ? ? ? ? ? ?)")
                  .Legend("N", "?+TransporterObstacleUp")
                  .Legend("E", "?+TransporterObstacleRight")
                  .Legend("S", "?+TransporterObstacleDown")
                  .Legend("W", "?+TransporterObstacleLeft")
                  .With([](CandyLevelData& level) {
                    // The first number pairs two belt ends. Pair 1 joins columns 2 and 5 of row 1
                    // across the # squares.
                    level.transporterObstaclePortals = {{1, 2, 1}, {1, 5, 1}, {2, 8, 1}, {2, 0, 1}};
                    level.candyPortalData = {{1, 0, 8, 5}, {2, 0, 7, 5}};
                  }));
});
