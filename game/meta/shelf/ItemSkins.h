#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/core/items/ExchangeDataBase.h"

// The other looks ("skins") that are offered for the things on the map, and which of them the player has.

struct SkinInfo {
  int index = 0;
  std::string name;
  ExchangeDataBase price;
};

struct SkinGroup {
  // Returns null and logs an error if there is no such skin.
  const SkinInfo* GetSkinInfo(int index) const;

  int itemId = 0;
  std::vector<SkinInfo> skinList;
};

struct SkinGroupCollection {
  // Returns null if there are no skins for this thing.
  const SkinGroup* GetSkinGroup(int itemId) const;

  std::vector<SkinGroup> skinGroups;
};

struct SkinUnlockInfo {
  using Unlocks = std::map<std::string, std::vector<int>>;
  using Selections = std::map<std::string, int>;

  static std::optional<Unlocks> CreateCopyOfUnlockInfo(std::optional<Unlocks> map) { return map; }
  static std::optional<Selections> CreateCopyOfSelectionInfo(std::optional<Selections> map) { return map; }

  bool IsSkinUnlocked(int itemId, int skinIndex) const;
  bool IsItemHasUnlockedSkin(int itemId) const { return unlockInfo.contains(std::to_string(itemId)); }
  void UnlockSkin(int itemId, int skinIndex);
  // Does nothing if the skin is still locked.
  void SetSkinSelected(int itemId, int skinIndex);
  // Returns -1 if no skin is selected.
  int GetSkinSelected(int itemId) const;

  // Both maps have the thing's id as the key.
  Unlocks unlockInfo;
  Selections selectionInfo;
};
