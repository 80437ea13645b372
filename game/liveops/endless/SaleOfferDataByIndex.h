#pragma once

#include <string>
#include <vector>

#include "game/liveops/eventdata/EventTables.h"

// A card of a chain, as it is in the game's content. `In` returns the card that the content server has sent instead, if
// there is a valid one.
struct SaleOfferDataByIndex : SaleOfferDataByIndexClass {
  static void Describe(Description<SaleOfferDataByIndex>& type);

  const SaleOfferDataByIndexClass& In(SidePanels panel) const;
};

// A chain: its cards in their order, and the app store's products. `products` is indexed by SaleOfferInAppBundleName.
struct EndlessOfferDataInfo {
  static void Describe(Description<EndlessOfferDataInfo>& type);

  SidePanels endlessOfferType{};
  std::vector<std::string> products;
  std::vector<SaleOfferDataByIndex> AllSaleOfferData;
};
