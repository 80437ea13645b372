/*
 * Keeps its own copy of the item records and two maps that point into it. PreloadAssets loads the
 * collection and hands it to Serve, which rebuilds everything; until then, lookups find nothing
 * and return null.
 */
#include "game/meta/mansion/items/ItemDataManager.h"

#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"

namespace {

// The area number makes equal names in different areas distinct: "Sofa" in area 3 becomes "Sofa
// 3".
std::string ItemNameKey(std::string_view templateName, int areaNo) { return Concat(templateName, " ", areaNo); }

}  // namespace

const ItemData* ItemDataManager::GetItemById(int id) const {
  const auto found = itemDataById.find(id);
  return found == itemDataById.end() ? nullptr : found->second;
}

const ItemData* ItemDataManager::GetItemByTemplateName(std::string_view templateName, int areaNo) const {
  const auto found = itemDataByName.find(ItemNameKey(templateName, areaNo));
  return found == itemDataByName.end() ? nullptr : found->second;
}

void ItemDataManager::Serve(const ItemDataCollection& collection) {
  // This destroys the old copy, so pointers from earlier lookups become invalid. The maps must be
  // cleared for the same reason.
  _itemDataCollection = std::make_unique<ItemDataCollection>(collection);
  itemDataByName.clear();
  itemDataById.clear();
  for (const ItemData& item : GetAllItems()) {
    // emplace keeps an entry that already exists, so the first of two equal records wins.
    itemDataByName.emplace(ItemNameKey(item.templateName, item.areaNo), &item);
    itemDataById.emplace(item.id, &item);
  }
}

Routine ItemDataManager::PreloadAssets() {
  if (const auto loaded = Assets::Load<ItemDataCollection>(ItemDataCollection::kPath)) Serve(*loaded);
  return WaitForAssets();
}

Routine ItemDataManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
