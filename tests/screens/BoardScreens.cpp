/*
 * Shows boards of different outlines: a real level, one with holes and exits, one with two areas,
 * and a wide one.
 */
#include "tests/driver/BoardPlay.h"
#include "tools/driver/Screens.h"

SCREEN("Board/level-3", [](Game& game) { GameSteps::EnterLevel(game, 3); });

SCREEN("Board/shapes", [](Game& game) {
  Board(game, LevelPicture(R"(? ? ? # # ? ? ?
                              ? ? ? ? ? ? ? ?
                              ? ? # ? ? # ? ?
                              ? ? ? # ? ? ? ?
                              # ? ? ? ? ? ? #
                              # E E # # E E #)")
                  .Legend("E", "?+exit")
                  .With([](CandyLevelData& level) { level.bgId = 1; }));
});

SCREEN("Board/areas", [](Game& game) {
  std::string picture;
  for (int row = 0; row < 14; ++row) picture += "? ? ? ? ? ? ?\n";
  // Each area is given by its first and last column and row. Rows 0 to 6 and 7 to 13 make two
  // areas of seven by seven, which together fill the 14 rows.
  Board board(game, LevelPicture(picture).With(
                        [](CandyLevelData& level) { level.multiBoardBase = {{1, 0, 0, 6, 6}, {2, 0, 7, 6, 13}}; }));
  board.Settle();
});

SCREEN("Board/wide", [](Game& game) {
  std::string picture;
  for (int row = 0; row < 9; ++row) picture += "? ? ? ? ? ? ? ? ? ? ? ?\n";
  Board(game, LevelPicture(picture));
});
