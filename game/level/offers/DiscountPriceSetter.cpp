/*
 * Works out a price before discount and shows it struck through. The store's product is the first
 * source, then the number on the buy button's label, and last a fixed string.
 */
#include "game/level/offers/DiscountPriceSetter.h"

#include <sstream>

#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"

REGISTER(DiscountPriceSetter);

namespace {

constexpr double kWhole = 100;

}  // namespace

void DiscountPriceSetter::Describe(Description<DiscountPriceSetter>& type) {
  using Self = DiscountPriceSetter;
  type.Field("discountAmount", &Self::discountAmount)
      .Field("fallbackString", &Self::fallbackString)
      .Field("discountedPriceText", &Self::discountedPriceText)
      .Field("myIAP", &Self::myIAP)
      .Field("tagString", &Self::tagString)
      .Field("discountTagText", &Self::discountTagText);
}

void DiscountPriceSetter::OnEnabled() {
  // The flag is set before the call, so enabling the component again does not work out the price
  // anew.
  if (!std::exchange(isSet, true)) SetPrice();
}

void DiscountPriceSetter::SetPrice() {
  const auto product = GameUtilities::IsIAPInitialized() ? myIAP->Product() : std::nullopt;
  // A discount of 100 would make the division below divide by zero, and a larger one would give a
  // negative price.
  if (!product || discountAmount >= kWhole) return SetText(PriceByLabel().value_or(fallbackString));
  // The store price is what remains after the discount: 6 at 50 percent gives 6 * 100 / 50 = 12.
  const double price = product->price * kWhole / (kWhole - discountAmount);
  const auto culture = GameUtilities::GetCultureInfoFromISOCurrencyCode(product->currency);
  SetText(culture ? Format("{0}{1:0.00}", culture->currencySymbol, price) : Format("{0:0.##}", price));
  UpdateTag();
}

std::optional<std::string> DiscountPriceSetter::PriceByLabel() const {
  const Text* const label = myIAP->Object().GetFirstBelow<Text>();
  std::string shown = label ? label->Shown() : "";
  std::erase(shown, '$');
  std::istringstream digits(shown);
  double price = 0;
  // Text after the number makes the label unusable: "4.99" passes, but "4.99 each" returns nothing
  // and the caller shows the fallback string.
  if (!(digits >> price) || !(digits >> std::ws).eof()) return std::nullopt;
  return Format("${0:0.####}", price * (1 + discountAmount / kWhole));
}

void DiscountPriceSetter::SetText(std::string_view text) { discountedPriceText->SetText(Concat("<s>", text, "</s>")); }

void DiscountPriceSetter::UpdateTag() {
  if (discountTagText) discountTagText->SetTerm(tagString, discountAmount);
}
