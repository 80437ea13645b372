#include "game/services/monetisation/purchases/ProductExtension.h"

#include <charconv>
#include <limits>

#include "engine/device/Purchases.h"
#include "engine/device/StoreButton.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/KovrinExtensionsMethods.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"

REGISTER(PurchaseQuantityProvider);

namespace {

// Where the number begins, counted from the start of "quantity". The receipt is JSON within JSON within JSON, so it
// contains `quantity\\\":2`.
constexpr size_t kQuantityOffset = 13;
constexpr size_t kMaxQuantityDigits = 11;

}  // namespace

void ProductExtension::ReceiptData::Describe(Description<ReceiptData>& type) {
  type.Field("signature", &ReceiptData::signature);
}

std::string ProductExtension::GetGoogleSignature(const Purchase& product) {
  return Json::Read<ReceiptData>(product.receipt).value_or(ReceiptData()).signature;
}

int ProductExtension::ReadQuantity(const Purchase& product) {
  const std::string text = KovrinExtensionsMethods::ConvertEncodedStringToNormal(product.receipt);
  const size_t name = text.find("quantity");
  if (name == std::string::npos || name + kQuantityOffset >= text.size()) return 0;
  const std::string digits = text.substr(name + kQuantityOffset, kMaxQuantityDigits);
  int quantity = 0;
  std::from_chars(digits.data(), digits.data() + digits.size(), quantity);
  return std::max(quantity, 0);
}

int ProductExtension::Multiply(int amount, int quantity) {
  return int(std::min<int64_t>(int64_t(amount) * std::max(quantity, 1), std::numeric_limits<int>::max()));
}

std::vector<Ref<StoreButton>> ProductExtension::EnabledButtonsOf(const GameObject& object) {
  std::vector<Ref<StoreButton>> enabled;
  for (StoreButton* const button : object.GetAll<StoreButton>()) {
    if (button->IsEnabled()) enabled.emplace_back(button);
  }
  return enabled;
}

void PurchaseQuantityProvider::ProcessPurchaseQuantity(const Purchase& product) {
  PurchaseQuantity = ProductExtension::ReadQuantity(product);
  DebugClass::DebugNormalMessage("PurchaseQuantity: ", PurchaseQuantity);
}
