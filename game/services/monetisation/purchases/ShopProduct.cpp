#include "game/services/monetisation/purchases/ShopProduct.h"

#include "engine/files/Assets.h"

namespace {

struct ProductTable {
  static void Describe(Description<ProductTable>& type) { type.Field("products", &ProductTable::products); }

  std::vector<ShopProduct> products;
};

CHECK_CONTENT("collections/Products", ProductTable);

const std::vector<ShopProduct>& Products() {
  static const auto table = Assets::Load<ProductTable>("collections/Products");
  return table->products;
}

}  // namespace

void ShopProduct::Describe(Description<ShopProduct>& type) {
  using Self = ShopProduct;
  type.Field("id", &Self::id)
      .Field("inAppItemId", &Self::inAppItemId)
      .Field("family", &Self::family)
      .Field("title", &Self::title)
      .Field("m_packData", &Self::m_packData)
      .Field("nextOfferShowIndex", &Self::nextOfferShowIndex);
}

std::vector<ShopProduct> ShopProduct::All() { return Products(); }

std::optional<ShopProduct> ShopProduct::Find(std::string_view id) {
  const auto found = std::ranges::find(Products(), id, &ShopProduct::id);
  return found == Products().end() ? std::nullopt : std::optional(*found);
}
