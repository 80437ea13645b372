/*
 * Shows the items of a pack in a row of cells. The static Fill methods hand out items to cells by
 * index, and each used cell goes through ShowView to Init, which sets the picture, the amount and
 * the item type.
 */
#include "game/services/monetisation/shows/BundlePackItems.h"

#include "engine/draw/Sprite.h"
#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"

REGISTER(BundlePackItems);

void BundlePackItems::Describe(Description<BundlePackItems>& type) {
  type.Field("m_image", &BundlePackItems::m_image).Field("m_amountText", &BundlePackItems::m_amountText);
}

void BundlePackItems::Fill(const Cells& cells, const std::vector<ItemAmountPair>& items) {
  for (size_t i = 0; i < cells.size(); ++i) {
    cells[i]->Object().SetActive(i < items.size());
    if (i < items.size()) cells[i]->ShowView(items[i]);
  }
}

// With 1500 coins and two boosters, the text gets the 1500 and the cells get two items. Without
// coins the text keeps what it had. The list is a copy, so erasing from it leaves the caller's
// pack unchanged.
void BundlePackItems::Fill(Text& coins, const Cells& cells, std::vector<ItemAmountPair> items) {
  const auto isCoins = [](const ItemAmountPair& item) { return item.itemType == RewardableItemEnum::Coin; };
  if (const auto found = std::ranges::find_if(items, isCoins); found != items.end()) {
    coins.SetPlain(FormatLocal("{0:n0}", found->amount));
  }
  std::erase_if(items, isCoins);
  Fill(cells, items);
}

void BundlePackItems::Init(std::string_view text, std::shared_ptr<const Sprite> sprite, RewardableItemEnum itemType) {
  m_image->SetSprite(std::move(sprite));
  m_amountText->SetPlain(text);
  m_buyableItemType = itemType;
}

void BundlePackItems::ShowView(const ItemAmountPair& item) {
  Init(item.AmountDisplayString(), RewardableItemCollection::Standard()->GetItemImage(item.itemType), item.itemType);
}
