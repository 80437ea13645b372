/*
 * Describes how the records of things are read from content, and searches them. Both searches walk
 * the list from the front, so their cost grows with its length; ItemDataManager keeps maps for the
 * same questions.
 */
#include "game/meta/mansion/items/ItemData.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

CHECK_CONTENT("collections/Items", ItemDataCollection);

void ItemData::Describe(Description<ItemData>& type) {
  type.Field("id", &ItemData::id)
      .Field("areaNo", &ItemData::areaNo)
      .Field("price", &ItemData::price)
      .Field("name", &ItemData::name)
      .Field("templateName", &ItemData::templateName)
      .Field("skinnable", &ItemData::skinnable)
      .Field("animatable", &ItemData::animatable)
      .Field("referenceItemId", &ItemData::referenceItemId);
}

void ItemDataCollection::Describe(Description<ItemDataCollection>& type) {
  type.Field("itemList", &ItemDataCollection::itemList);
}

// The result points into itemList. It is valid only until the list changes or the collection is
// destroyed.
const ItemData* ItemDataCollection::GetItemById(int id) const {
  const auto found = std::ranges::find(itemList, id, &ItemData::id);
  return found == itemList.end() ? nullptr : &*found;
}

const ItemData* ItemDataCollection::GetItemByTemplateName(int areaNo, std::string_view templateName) const {
  // The area is part of the search because the same template name may occur in several areas. Both
  // must match exactly, including upper and lower case.
  const auto found = std::ranges::find_if(
      itemList, [&](const ItemData& item) { return item.areaNo == areaNo && item.templateName == templateName; });
  return found == itemList.end() ? nullptr : &*found;
}
