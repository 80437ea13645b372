#pragma once

#include <regex>
#include <string>
#include <vector>

#include "engine/files/ContentFiles.h"
#include "game/core/items/RewardableItemEnum.h"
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

// Each time that a file of the content gives some, such as "templates/Popups/TasksPopup.json".
inline std::vector<int> AllCoinsIn(const std::string& file) {
  const std::string text = ContentFiles::Read(file).value();
  const std::regex prize(R"re("itemType": "Coin", "amount": (\d+))re");
  std::vector<int> coins;
  for (std::sregex_iterator found(text.begin(), text.end(), prize); found != std::sregex_iterator(); ++found)
    coins.push_back(std::stoi((*found)[1]));
  return coins;
}

inline int CoinsIn(const std::string& file) { return AllCoinsIn(file).at(0); }

}  // namespace Prizes
