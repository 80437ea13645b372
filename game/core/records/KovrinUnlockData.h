#pragma once

#include "game/core/records/SerializableData.h"

// The record "Unlock". Its list isn't saved, so it is empty whenever the game starts.
struct KovrinUnlockData final : SavedRecord<KovrinUnlockData> {
  static void Describe(Description<KovrinUnlockData>& type);

  KovrinUnlockData() = default;
  explicit KovrinUnlockData(std::vector<int> booster) : Booster(std::move(booster)) {}

  std::vector<int> Booster;
};
