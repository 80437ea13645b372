#pragma once

#include <string>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/TutorialType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// One tutorial of the running level.
struct TutorialModel {
  TutorialType type = TutorialType::None;
  std::vector<SquarePos> squarePositions{};
  SquarePos primaryPosition{};
  SquarePos secondaryPosition{};
  // The column and the row to which the arrow or hand points.
  Vec2 arrowPosition{};
  int arrowAngle = 0;
  // In canvas units from the middle of the screen.
  Vec2 bubblePosition{};
  std::string bubbleTranslationKey{};
  bool highlightTargets = false;
  bool highlightMoves = false;
  DropItemType itemType = DropItemType::None;
  float NextTutorialWait = 0;
};
