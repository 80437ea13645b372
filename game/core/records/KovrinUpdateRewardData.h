#pragma once

#include "game/core/records/SerializableData.h"

// The version of the game whose update was last rewarded.
struct KovrinUpdateRewardData final : SavedRecord<KovrinUpdateRewardData> {
  static void Describe(Description<KovrinUpdateRewardData>& type);

  KovrinUpdateRewardData() = default;
  explicit KovrinUpdateRewardData(std::string versionOfLastReward)
      : VersionOfLastReward(std::move(versionOfLastReward)) {}

  std::string VersionOfLastReward;
};
