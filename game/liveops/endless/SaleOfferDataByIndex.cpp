#include "game/liveops/endless/SaleOfferDataByIndex.h"

#include "engine/objects/Description.h"
#include "game/liveops/endless/EndlessTreasureController.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"

namespace {

// False for a card that would stop its chain: one without rewards, or one for sale without a product.
bool IsUsableCard(const SaleOfferDataByIndexClass& card) {
  const bool hasProduct = unsigned(card.bundleName) <= unsigned(SaleOfferInAppBundleName::large_1);
  const bool isGiven = card.offerType == SaleOfferCardType::free || card.offerType == SaleOfferCardType::watchAd;
  return !card.giveRewards.empty() && (isGiven || (card.offerType == SaleOfferCardType::InAppPurchase && hasProduct));
}

}  // namespace

void SaleOfferDataByIndex::Describe(Description<SaleOfferDataByIndex>& type) {
  using Self = SaleOfferDataByIndex;
  type.Field("offerIndex", &Self::offerIndex)
      .Field("offerType", &Self::offerType)
      .Field("bundleName", &Self::bundleName)
      .Field("giveRewards", &Self::giveRewards);
}

const SaleOfferDataByIndexClass& SaleOfferDataByIndex::In(SidePanels panel) const {
  using Sheet = std::vector<EndlessABTestingTypeClass>;
  const Ref<EndlessTreasureController> popup = EndlessTreasureController::instance;
  // A purchase may succeed after the player has closed the window. The window's copy of the server's cards is gone
  // then, so ask for them again.
  const Sheet* const sheet =
      popup ? &popup->_ABTestingdata : ABTestingEventsHelper::GetEventData<Sheet>(EventCalenderName::EndlessTreasure);
  if (!sheet) return *this;
  const auto chain = std::ranges::find(*sheet, panel, &EndlessABTestingTypeClass::EndlessType);
  if (chain == sheet->end()) return *this;
  const auto card = std::ranges::find(chain->list, offerIndex, &SaleOfferDataByIndexClass::offerIndex);
  if (card == chain->list.end() || !IsUsableCard(*card)) return *this;
  return *card;
}

void EndlessOfferDataInfo::Describe(Description<EndlessOfferDataInfo>& type) {
  type.Field("endlessOfferType", &EndlessOfferDataInfo::endlessOfferType)
      .Field("products", &EndlessOfferDataInfo::products)
      .Field("AllSaleOfferData", &EndlessOfferDataInfo::AllSaleOfferData);
}
