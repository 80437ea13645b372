#pragma once

#include "game/core/records/SerializableData.h"

// The record "RandomLevels". It isn't saved, so it is empty whenever the game starts.
struct KovrinRandomLevelsData final : SavedRecord<KovrinRandomLevelsData> {
  static void Describe(Description<KovrinRandomLevelsData>& type);

  KovrinRandomLevelsData() = default;
  explicit KovrinRandomLevelsData(std::vector<int> randomLevelNumbers)
      : RandomLevelNumbers(std::move(randomLevelNumbers)) {}

  std::vector<int> RandomLevelNumbers;
};
