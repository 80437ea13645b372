#pragma once

#include "game/core/records/SerializableData.h"

// The last version of the game for which the player got an update's reward. The game doesn't use this record, but
// DBKeys::lastUpdateVersion.
struct KovrinUpdateRewardData final : SavedRecord<KovrinUpdateRewardData> {
  static void Describe(Description<KovrinUpdateRewardData>& type);

  KovrinUpdateRewardData() = default;
  explicit KovrinUpdateRewardData(std::string versionOfLastReward)
      : VersionOfLastReward(std::move(versionOfLastReward)) {}

  std::string VersionOfLastReward;
};
