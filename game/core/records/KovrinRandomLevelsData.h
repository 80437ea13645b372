#pragma once

#include "game/core/records/SerializableData.h"

// The record "RandomLevels". The save leaves it out, so it starts empty in every run.
struct KovrinRandomLevelsData final : SavedRecord<KovrinRandomLevelsData> {
  static void Describe(Description<KovrinRandomLevelsData>& type);

  KovrinRandomLevelsData() = default;
  explicit KovrinRandomLevelsData(std::vector<int> randomLevelNumbers)
      : RandomLevelNumbers(std::move(randomLevelNumbers)) {}

  std::vector<int> RandomLevelNumbers;
};
