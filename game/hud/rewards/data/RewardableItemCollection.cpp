#include "game/hud/rewards/data/RewardableItemCollection.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "game/core/items/RewardableItemEnum.h"

namespace {

constexpr char kStandardPath[] = "collections/RewardableItems";

}  // namespace

CHECK_CONTENT(kStandardPath, RewardableItemCollection);

void ItemImagePair::Describe(Description<ItemImagePair>& type) {
  type.Field("item", &ItemImagePair::item)
      .Field("itemImage", &ItemImagePair::itemImage)
      .Field("itemName", &ItemImagePair::itemName);
}

void RewardableItemCollection::Describe(Description<RewardableItemCollection>& type) {
  type.Field("m_buyableItems", &RewardableItemCollection::m_buyableItems);
}

std::shared_ptr<RewardableItemCollection> RewardableItemCollection::Standard() {
  return Assets::Load<RewardableItemCollection>(kStandardPath);
}

SpritePtr RewardableItemCollection::GetItemImage(RewardableItemEnum item) const {
  const auto found = std::ranges::find(m_buyableItems, item, &ItemImagePair::item);
  return found == m_buyableItems.end() ? nullptr : found->itemImage;
}

std::string RewardableItemCollection::GetItemName(RewardableItemEnum item) const {
  const auto found = std::ranges::find(m_buyableItems, item, &ItemImagePair::item);
  return found == m_buyableItems.end() ? "" : found->itemName;
}
