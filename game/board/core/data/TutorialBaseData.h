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
  std::vector<TutorialPositionData> positions{};  // the squares that it leaves open
  TutorialPositionData primaryPosition{};
  TutorialPositionData secondaryPosition{};
  TutorialPositionData arrowPosition{};
  int arrowAngle = 0;
  TutorialPositionData bubblePosition{};
  std::string bubbleTranslationKey{};
  bool highlightTargets = false;
  bool highlightMoves = false;
  DropItemType itemType{};
  float CustomTutorialWait = 0;  // seconds before the next one
};
