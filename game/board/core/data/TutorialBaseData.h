#pragma once

#include <string>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/TutorialType.h"

template <class T>
class Description;

struct TutorialPositionData {
  static void Describe(Description<TutorialPositionData>& type);

  int x = 1;
  int y = 1;
};

// One tutorial of a level file.
struct TutorialBaseData {
  static void Describe(Description<TutorialBaseData>& type);

  TutorialType tutorialType{};
  std::vector<TutorialPositionData> positions{};  // the squares that stay visible while the board is dark
  TutorialPositionData primaryPosition{};
  TutorialPositionData secondaryPosition{};
  TutorialPositionData arrowPosition{};
  int arrowAngle = 0;
  TutorialPositionData bubblePosition{};  // no square: canvas units from the middle of the screen
  std::string bubbleTranslationKey{};
  bool highlightTargets = false;
  bool highlightMoves = false;
  DropItemType itemType{};
  float CustomTutorialWait = 0;  // seconds after the previous tutorial; 0: as soon as nothing moves
};
