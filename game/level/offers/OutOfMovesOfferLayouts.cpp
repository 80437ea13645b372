/*
 * Shows an offer in the layout whose number of slots equals the number of power-up kinds in it.
 * The controller counts the kinds, activates one layout and hands it the offer. The layout then
 * walks the same table of kinds and fills its slots in that order. Each table row pairs a count in
 * the offer with the slot method that shows it.
 */
#include "game/level/offers/OutOfMovesOfferLayouts.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/offers/CandyLevelOutOfMovesOffers.h"

REGISTER(OutOfMovesOfferMovesItem);
REGISTER(OutOfMovesOfferBoosterItem);
REGISTER(OutOfMovesOfferLayout);
REGISTER(OutOfMovesOfferLayoutsController);

namespace {

using Offer = CandyLevelOutOfMovesOffersInfo;
using Slot = OutOfMovesOfferBoosterItem;

// The kinds of power-ups, in the order in which they fill the slots.
constexpr std::pair<int Offer::*, void (Slot::*)(int)> kKinds[] = {
    {&Offer::PropellerCount, &Slot::SetPropeller},
    {&Offer::RocketCount, &Slot::SetRocket},
    {&Offer::bombCount, &Slot::SetBomb},
    {&Offer::MultiColorBoosterCount, &Slot::SetMultiColorBooster},
};

}  // namespace

void OutOfMovesOfferMovesItem::Describe(Description<OutOfMovesOfferMovesItem>& type) {
  type.Field("amountText", &OutOfMovesOfferMovesItem::amountText);
}

void OutOfMovesOfferMovesItem::SetAmount(int amount) { amountText->SetPlain(Concat("+", amount)); }

void OutOfMovesOfferBoosterItem::Describe(Description<OutOfMovesOfferBoosterItem>& type) {
  type.Field("amountText", &Slot::amountText)
      .Field("icon", &Slot::icon)
      .Field("bombIcon", &Slot::bombIcon)
      .Field("RocketIcon", &Slot::RocketIcon)
      .Field("MultiColorBoosterIcon", &Slot::MultiColorBoosterIcon)
      .Field("PropellerIcon", &Slot::PropellerIcon);
}

void OutOfMovesOfferBoosterItem::Show(const SpritePtr& picture, int amount) {
  icon->SetSprite(picture);
  amountText->SetPlain(Concat("x", amount));
  // A single power-up shows just its icon, while two show "x2".
  amountText->Object().SetActive(amount > 1);
}

void OutOfMovesOfferLayout::Describe(Description<OutOfMovesOfferLayout>& type) {
  type.Field("movesItem", &OutOfMovesOfferLayout::movesItem)
      .Field("boosterItems", &OutOfMovesOfferLayout::boosterItems);
}

void OutOfMovesOfferLayout::SetOffer(const Offer& offer) {
  movesItem->SetAmount(offer.moveCount);
  auto slot = boosterItems.begin();
  for (const auto& [count, show] : kKinds) {
    // The slot advances only for a kind that is in the offer, so no gaps appear. With 2 rockets
    // and 1 bomb, the first slot shows rockets and the second the bomb. Kinds beyond the last slot
    // are not shown.
    if (offer.*count >= 1 && slot != boosterItems.end()) ((*slot++).Get()->*show)(offer.*count);
  }
}

void OutOfMovesOfferLayoutsController::Describe(Description<OutOfMovesOfferLayoutsController>& type) {
  using Self = OutOfMovesOfferLayoutsController;
  type.Field("noBoosterLayout", &Self::noBoosterLayout)
      .Field("oneBoosterLayout", &Self::oneBoosterLayout)
      .Field("twoBoosterLayout", &Self::twoBoosterLayout)
      .Field("threeBoosterLayout", &Self::threeBoosterLayout);
}

void OutOfMovesOfferLayoutsController::SetOffer(const Offer& offer) {
  // Counts kinds, not pieces: 3 rockets and 1 bomb make 2, which selects the layout with two
  // slots.
  const auto kinds = std::ranges::count_if(kKinds, [&](const auto& kind) { return offer.*kind.first >= 1; });
  int slots = 0;
  // The position in this list stands for the number of slots, so the order matters. The layouts
  // that don't fit are hidden, which also clears away the one from an earlier offer.
  for (const auto& layout : {noBoosterLayout, oneBoosterLayout, twoBoosterLayout, threeBoosterLayout}) {
    const bool fits = slots++ == kinds;
    layout->Object().SetActive(fits);
    if (fits) layout->SetOffer(offer);
  }
}
