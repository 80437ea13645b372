/*
 * Maps the record's fields to the short keys under which they are written and read. If a key
 * changes, progress saved under the old one is no longer found.
 */
#include "game/core/shelf/KovrinMysteryChestInfoData.h"

#include "engine/objects/Description.h"

void KovrinMysteryChestInfoData::Describe(Description<KovrinMysteryChestInfoData>& type) {
  type.Field("mcid", &KovrinMysteryChestInfoData::ChestId)
      .Field("mccc", &KovrinMysteryChestInfoData::ChestCount)
      .Field("mckc", &KovrinMysteryChestInfoData::SpecialKeyCount)
      .Field("mcig", &KovrinMysteryChestInfoData::IsBigRewardGiven)
      .Field("mccf", &KovrinMysteryChestInfoData::CanClaimFreeChest)
      .Field("mcgr", &KovrinMysteryChestInfoData::GivenRewards);
}
