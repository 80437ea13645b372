/*
 * Holds the saved counters, flags and given reward ids of one chest, which Describe ties to their
 * keys.
 */
#pragma once

#include "game/core/records/SerializableData.h"

// The player's progress with one mystery chest.
struct KovrinMysteryChestInfoData final : SavedRecord<KovrinMysteryChestInfoData> {
  static void Describe(Description<KovrinMysteryChestInfoData>& type);

  // Must be declared, because the constructor below suppresses the implicit one.
  KovrinMysteryChestInfoData() = default;
  // Takes five ints in a row, so the compiler won't notice if a caller swaps two of them.
  KovrinMysteryChestInfoData(int chestId, int chestCount, int specialKeyCount, int isBigRewardGiven,
                             int canClaimFreeChest, std::vector<int> givenRewards)
      : ChestId(chestId),
        ChestCount(chestCount),
        SpecialKeyCount(specialKeyCount),
        IsBigRewardGiven(isBigRewardGiven),
        CanClaimFreeChest(canClaimFreeChest),
        GivenRewards(std::move(givenRewards)) {}

  int ChestId = 0;
  int ChestCount = 0;
  int SpecialKeyCount = 0;
  // An int like `CanClaimFreeChest`, so both are written as numbers.
  int IsBigRewardGiven = 0;
  int CanClaimFreeChest = 0;
  // The ids from MysteryChestItemPool::GetGivenRewardIds.
  std::vector<int> GivenRewards;
};
