#pragma once

#include "game/core/shelf/BaseMysteryChest.h"

// All mystery chests. Load them with Assets::Load, or read them from XML.
struct MysteryChestCollectionSO {
  static void Describe(Description<MysteryChestCollectionSO>& type);
  // Reads each "MysteryChest" element. Its rewards are "MysteryChestReward" elements in a "MysteryChestRewards"
  // element. A field is an element or an attribute with the field's name. Returns std::nullopt if the text can't be
  // read.
  static std::optional<MysteryChestCollectionSO> FromXml(std::string_view text);

  // Returns the first chest with this id, or null.
  const BaseMysteryChest* GetChestById(int id) const;
  std::vector<const BaseMysteryChest*> GetActiveChests() const;

  std::vector<BaseMysteryChest> MysteryChests;
};
