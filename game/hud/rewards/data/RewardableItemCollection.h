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
  // A term.
  std::string itemName;
};

// The picture and the name of each kind of reward.
struct RewardableItemCollection {
  static void Describe(Description<RewardableItemCollection>& type);
  // The catalogue that holds every kind.
  static std::shared_ptr<RewardableItemCollection> Standard();

  // None, and the empty text, for a kind that it lacks.
  std::shared_ptr<const Sprite> GetItemImage(RewardableItemEnum item) const;
  std::string GetItemName(RewardableItemEnum item) const;

  std::vector<ItemImagePair> m_buyableItems;
};
