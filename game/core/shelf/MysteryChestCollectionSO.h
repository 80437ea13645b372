#pragma once

#include "game/core/shelf/BaseMysteryChest.h"

// All authored chests: a record for Assets::Load, or an XML text.
struct MysteryChestCollectionSO {
  static void Describe(Description<MysteryChestCollectionSO>& type);
  // Chests are "MysteryChest" elements, with "MysteryChestReward" elements in "MysteryChestRewards". Fields are
  // elements or attributes of their own names. None when the text cannot be read.
  static std::optional<MysteryChestCollectionSO> FromXml(std::string_view text);

  // The first of that id, or none.
  const BaseMysteryChest* GetChestById(int id) const;
  std::vector<const BaseMysteryChest*> GetActiveChests() const;

  std::vector<BaseMysteryChest> MysteryChests;
};
