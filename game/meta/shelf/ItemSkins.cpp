/*
 * Looks up skins by id and keeps track of which ones are unlocked and selected. A skin has to be
 * unlocked before it can be selected, and both records use the thing's id as text, such as "7" for
 * 7.
 */
#include "game/meta/shelf/ItemSkins.h"

#include <algorithm>

#include "engine/objects/Log.h"

const SkinInfo* SkinGroup::GetSkinInfo(int index) const {
  // Compares the `index` stored in each skin, not its place in the list. The returned pointer
  // points into `skinList`, so it is valid only until the list changes.
  const auto found = std::ranges::find(skinList, index, &SkinInfo::index);
  if (found != skinList.end()) return &*found;
  Log::Error("Skin Info not found for item : ", itemId, " , index : ", index);
  return nullptr;
}

const SkinGroup* SkinGroupCollection::GetSkinGroup(int itemId) const {
  const auto found = std::ranges::find(skinGroups, itemId, &SkinGroup::itemId);
  return found == skinGroups.end() ? nullptr : &*found;
}

bool SkinUnlockInfo::IsSkinUnlocked(int itemId, int skinIndex) const {
  const auto found = unlockInfo.find(std::to_string(itemId));
  return found != unlockInfo.end() && std::ranges::count(found->second, skinIndex) > 0;
}

void SkinUnlockInfo::UnlockSkin(int itemId, int skinIndex) {
  // Stops here so that the skin isn't added to the list twice.
  if (IsSkinUnlocked(itemId, skinIndex)) return Log::Error(itemId, " Skin already unlocked ", skinIndex);
  // Creates the list when this is the first skin of the thing.
  unlockInfo[std::to_string(itemId)].push_back(skinIndex);
}

void SkinUnlockInfo::SetSkinSelected(int itemId, int skinIndex) {
  if (IsSkinUnlocked(itemId, skinIndex)) selectionInfo[std::to_string(itemId)] = skinIndex;
}

int SkinUnlockInfo::GetSkinSelected(int itemId) const {
  const auto found = selectionInfo.find(std::to_string(itemId));
  return found == selectionInfo.end() ? -1 : found->second;
}
