#pragma once

#include <regex>
#include <string>
#include <vector>

#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/level/offers/CandyLevelOutOfMovesOffers.h"
#include "game/services/monetisation/purchases/ShopProduct.h"

// Reads from the content how many coins are in a prize or a product of the shop, and what moves cost. So tests still
// pass when an author changes that. Call these functions while the game runs.
namespace Prizes {

inline int CoinsOfProduct(std::string_view id) {
  int coins = 0;
  const ShopProduct product = ShopProduct::Find(id).value();
  for (const ItemAmountPair& item : product.m_packData)
    coins += item.itemType == RewardableItemEnum::Coin ? item.amount : 0;
  return coins;
}

// Returns all amounts of coins in a file of the content, such as "templates/Popups/TasksPopup.json".
inline std::vector<int> AllCoinsIn(const std::string& file) {
  const std::string text = ContentFiles::Read(file).value();
  const std::regex prize(R"re("itemType": "Coin", "amount": (\d+))re");
  std::vector<int> coins;
  for (std::sregex_iterator found(text.begin(), text.end(), prize); found != std::sregex_iterator(); ++found)
    coins.push_back(std::stoi((*found)[1]));
  return coins;
}

inline int CoinsIn(const std::string& file) { return AllCoinsIn(file).at(0); }

// Returns what more moves cost in coins. The first purchase in a level is number 0.
inline int PriceOfMoves(size_t purchase) {
  using Offers = CandyLevelOutOfMovesOffers;
  return Assets::Load<Offers>(Offers::kPath)->m_OutOfMovesSpecialOffers.at(purchase).coinAmount;
}

}  // namespace Prizes
