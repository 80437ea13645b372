#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/monetisation/purchases/InAppItemId.h"
#include "game/shell/helpers/ItemAmountPair.h"

// How a product is granted and shown; see Deliveries.cpp.
NAMED_ENUM(ProductFamily, Plain, CoinPack, OfferPack, Bundle, Welcome, NoAds, Starter, PiggyBank, Vip, SingleVip,
           Event);

// What a product of the store means in the game: a row of content/collections/Products.json.
struct ShopProduct {
  static void Describe(Description<ShopProduct>& type);
  // None for an id that the game does not sell.
  static std::optional<ShopProduct> Find(std::string_view id);
  static std::vector<ShopProduct> All();

  std::string id;
  InAppItemId inAppItemId = InAppItemId::None;
  ProductFamily family = ProductFamily::Plain;
  // A term.
  std::string title;
  std::vector<ItemAmountPair> m_packData;
  // The pack of its group that the shop shows once this one is bought.
  int nextOfferShowIndex = 0;
};
