#pragma once

#include "game/core/records/SerializableData.h"

// The record "Unlock". It is written as an empty object, so its list lasts for one run.
struct KovrinUnlockData final : SavedRecord<KovrinUnlockData> {
  static void Describe(Description<KovrinUnlockData>& type);

  KovrinUnlockData() = default;
  explicit KovrinUnlockData(std::vector<int> booster) : Booster(std::move(booster)) {}

  std::vector<int> Booster;
};
