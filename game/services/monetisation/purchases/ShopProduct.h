#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/monetisation/purchases/InAppItemId.h"
#include "game/shell/helpers/ItemAmountPair.h"

// How a product is delivered and shown: see DeliverProduct in Deliveries.cpp.
NAMED_ENUM(ProductFamily, Plain, CoinPack, OfferPack, Bundle, Welcome, NoAds, Starter, PiggyBank, Vip, SingleVip,
           Event);

// What the player gets for a product of the store: a row of content/collections/Products.json.
struct ShopProduct {
  static void Describe(Description<ShopProduct>& type);
  // Returns nullopt if the game does not sell this id.
  static std::optional<ShopProduct> Find(std::string_view id);
  static std::vector<ShopProduct> All();

  std::string id;
  InAppItemId inAppItemId = InAppItemId::None;
  ProductFamily family = ProductFamily::Plain;
  // A text key.
  std::string title;
  std::vector<ItemAmountPair> m_packData;
  // For packs in the shop, which at first shows only one card of each row. After this pack was bought, that is the card
  // with this number, counted from 0.
  int nextOfferShowIndex = 0;
};
