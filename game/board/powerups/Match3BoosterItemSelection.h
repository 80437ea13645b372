#pragma once

#include "engine/objects/Ordered.h"

enum class Match3BoosterType;

// The boosters that the player takes into a level.
struct Match3BoosterItemSelection {
  void Add(Match3BoosterType boosterType, bool isUnlimitedTime) { selectionsOfBooster[boosterType] = isUnlimitedTime; }
  void Clear() { selectionsOfBooster.clear(); }

  // True for one whose unlimited time runs, and which is therefore not spent.
  OrderedMap<Match3BoosterType, bool> selectionsOfBooster;
};
