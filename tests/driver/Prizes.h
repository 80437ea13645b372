#pragma once

#include <regex>
#include <string>

#include "engine/files/ContentFiles.h"
#include "game/services/monetisation/purchases/ShopProduct.h"

// What authors set and change, for tests that collect it. Both need the running game.
namespace Prizes {

inline int CoinsOfProduct(std::string_view id) {
  int coins = 0;
  const ShopProduct product = ShopProduct::Find(id).value();
  for (const ItemAmountPair& item : product.m_packData)
    coins += item.itemType == RewardableItemEnum::Coin ? item.amount : 0;
  return coins;
}

// The first ones that a file of the content gives, such as "templates/Popups/TasksPopup.json".
inline int CoinsIn(const std::string& file) {
  const std::string text = ContentFiles::Read(file).value();
  std::smatch found;
  if (!std::regex_search(text, found, std::regex(R"re("itemType": "Coin", "amount": (\d+))re"))) return 0;
  return std::stoi(found[1]);
}

}  // namespace Prizes
