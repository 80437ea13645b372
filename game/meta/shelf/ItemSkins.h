#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/core/items/ExchangeDataBase.h"

// The skins that are offered for the things on the map, and which of them the player has.

struct SkinInfo {
  int index = 0;
  std::string name;
  ExchangeDataBase price;
};

struct SkinGroup {
  // None, with a line in the log, for an unknown one.
  const SkinInfo* GetSkinInfo(int index) const;

  int itemId = 0;
  std::vector<SkinInfo> skinList;
};

struct SkinGroupCollection {
  // None for an unknown item.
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
  // Only an unlocked one.
  void SetSkinSelected(int itemId, int skinIndex);
  // -1 for none.
  int GetSkinSelected(int itemId) const;

  // Unlocks and selections are kept by the item's id.
  Unlocks unlockInfo;
  Selections selectionInfo;
};
