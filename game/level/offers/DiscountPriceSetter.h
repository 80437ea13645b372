#pragma once

#include <optional>
#include <string>

#include "engine/objects/Component.h"

class StoreButton;
class Text;

// Shows what a product would cost without its discount.
class DiscountPriceSetter final : public Component {
 public:
  static void Describe(Description<DiscountPriceSetter>& type);

  void SetPrice();
  void SetText(std::string_view text);
  void UpdateTag();

  // Sets the price when the component is enabled for the first time.
  void OnEnabled() override;

  // In percent, below 100.
  int discountAmount = 50;

 private:
  std::optional<std::string> PriceByLabel() const;

  std::string fallbackString;
  Ref<Text> discountedPriceText;
  Ref<StoreButton> myIAP;
  std::string tagString = "{0}% Extra";
  Ref<Text> discountTagText;
  bool isSet = false;
};
