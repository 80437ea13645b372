#pragma once

#include <memory>
#include <string>
#include <vector>

enum class RewardableItemEnum;

template <class T>
class Description;
struct Sprite;

struct ItemImagePair {
  static void Describe(Description<ItemImagePair>& type);

  RewardableItemEnum item{};
  std::shared_ptr<const Sprite> itemImage;
  // A text key.
  std::string itemName;
};

// A catalogue with the picture and the name of each kind of reward.
struct RewardableItemCollection {
  static void Describe(Description<RewardableItemCollection>& type);
  // Returns the usual catalogue, which has all kinds.
  static std::shared_ptr<RewardableItemCollection> Standard();

  // For a kind that isn't in the catalogue, GetItemImage returns null and GetItemName an empty text.
  std::shared_ptr<const Sprite> GetItemImage(RewardableItemEnum item) const;
  std::string GetItemName(RewardableItemEnum item) const;

  std::vector<ItemImagePair> m_buyableItems;
};
