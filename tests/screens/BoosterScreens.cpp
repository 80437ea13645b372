/*
 * Shows the tools beside the board: their stock, a chosen tool, the steps of a tutorial and the
 * debug displays. The screens share the level from Meadow. Those for tutorial steps hand a partly
 * filled step to ShowStep, which completes it and teaches it on that board.
 */
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "tests/driver/BoosterPlay.h"
#include "tools/driver/Screens.h"

namespace {

// The coloured pieces and B stand where the tutorial steps below point, so moving them means
// changing the positions there too. The goal of 9 equals the nine boxes in the bottom row.
LevelPicture Meadow() {
  return LevelPicture(R"(? ? ? ? ? ? ? ? ?
                         ? ? ? ? ? ? ? ? ?
                         ? ? ? ? ? ? ? ? ?
                         ? ? ? y r b ? ? ?
                         ? ? ? r g r ? B ?
                         ? ? ? ? ? ? ? ? ?
                         ? ? ? ? ? ? ? ? ?
                         X X X X X X X X X)")
      .Legend("X", "SimpleBox1")
      .Goal(Match3TargetItemEnum::SimpleBox, 9)
      .Refilled();
}

// Takes the step by value and overwrites its bubble position and text, so callers needn't set
// them. If `tapped` isn't empty, that object is tapped once the step is being taught.
void ShowStep(Game& game, TutorialBaseData step, const std::string& tapped = {}) {
  Board board(game, Meadow());
  Toolbox toolbox;
  step.bubblePosition = {0, 380};
  step.bubbleTranslationKey = "puzzle.tutorial.smoothie.third";
  Teach(board, Meadow(), {step});
  if (!tapped.empty()) game.Tap(tapped);
  game.Advance(0.5);
}

}  // namespace

SCREEN("Tools/column", [](Game& game) {
  Board board(game, Meadow());
  Toolbox toolbox;
  // One tool with none in stock and one locked tool appear in the same column as the usable ones.
  toolbox.Stock(Match3BoosterType::CrossBooster, 0);
  toolbox.Lock(Match3BoosterType::BombBooster);
  MyMatch3BoosterManager::Instance->ShowHammerBoosterHint();
});

// Four goals are the maximum. The card of the chosen tool must fit below them.
SCREEN("Tools/armed", [](Game& game) {
  using Goal = Match3TargetItemEnum;
  // Meadow already has the boxes as a goal, so three colours bring the number to four.
  Board board(game, Meadow().Goal(Goal::RedColor, 24).Goal(Goal::BlueColor, 24).Goal(Goal::GreenColor, 24));
  Toolbox toolbox;
  game.Tap("wand");
});

SCREEN("Tools/swap-step", [](Game& game) {
  // The squares {3, 3}, {4, 3} and {5, 3} hold r, g and r, and {4, 4} above the middle holds r.
  // Swapping the two middle ones therefore makes a row of three r.
  ShowStep(game, {.tutorialType = TutorialType::Swap,
                  .positions = {{3, 3}, {4, 3}, {5, 3}, {4, 4}},
                  .primaryPosition = {4, 3},
                  .secondaryPosition = {4, 4},
                  .highlightTargets = true,
                  .itemType = DropItemType::RedColor});
});

SCREEN("Tools/tap-step", [](Game& game) {
  // The square {7, 3} holds the B of Meadow.
  ShowStep(game, {.tutorialType = TutorialType::DoubleClick,
                  .positions = {{7, 3}},
                  .primaryPosition = {7, 3},
                  .arrowPosition = {7, 3}});
});

SCREEN("Tools/text-step",
       [](Game& game) { ShowStep(game, {.tutorialType = TutorialType::ClickToContinue, .highlightMoves = true}); });

SCREEN("Tools/button-step", [](Game& game) { ShowStep(game, {.tutorialType = TutorialType::CrossBooster}); });

SCREEN("Tools/target-step", [](Game& game) {
  ShowStep(
      game,
      {.tutorialType = TutorialType::Mallet, .positions = {{4, 0}}, .primaryPosition = {4, 0}, .arrowPosition = {4, 0}},
      "mallet");
});

SCREEN("Tools/debug", [](Game& game) {
  Board board(game, Meadow());
  Match3CandyDebugManager::Instance->ShowDebugUI();
  Match3CandyDebugManager::Instance->Level_PrintProbabilities();
});

SCREEN("Tools/squares", [](Game& game) {
  Board board(game, Meadow());
  Match3CandyDebugManager::Instance->ToggleCandySquareDebuging();
});
