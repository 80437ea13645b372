#pragma once

#include <string>
#include <vector>

#include "game/liveops/eventdata/EventTables.h"

// A card of a chain. While the treasure's popup is open, the served sheet wins over its own values.
struct SaleOfferDataByIndex : SaleOfferDataByIndexClass {
  static void Describe(Description<SaleOfferDataByIndex>& type);

  const SaleOfferDataByIndexClass& In(SidePanels panel) const;
};

// A chain: its cards in their order, and the store's product for each SaleOfferInAppBundleName.
struct EndlessOfferDataInfo {
  static void Describe(Description<EndlessOfferDataInfo>& type);

  SidePanels endlessOfferType{};
  std::vector<std::string> products;
  std::vector<SaleOfferDataByIndex> AllSaleOfferData;
};
