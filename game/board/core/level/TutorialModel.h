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
  // Arrow and bubble stand at a column and a row.
  Vec2 arrowPosition{};
  int arrowAngle = 0;
  Vec2 bubblePosition{};
  std::string bubbleTranslationKey{};
  bool highlightTargets = false;
  bool highlightMoves = false;
  DropItemType itemType = DropItemType::None;
  float NextTutorialWait = 0;
};
