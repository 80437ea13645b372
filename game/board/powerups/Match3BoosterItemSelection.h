#pragma once

#include "engine/objects/Ordered.h"

enum class Match3BoosterType;

// The boosters that the player has chosen to take into a level.
struct Match3BoosterItemSelection {
  void Add(Match3BoosterType boosterType, bool isUnlimitedTime) { selectionsOfBooster[boosterType] = isUnlimitedTime; }
  void Clear() { selectionsOfBooster.clear(); }

  // The chosen boosters. The value is true if the player can use the booster without limit for some time, so that none
  // is spent.
  OrderedMap<Match3BoosterType, bool> selectionsOfBooster;
};
