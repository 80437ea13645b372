#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

class GameObject;
class StoreButton;
struct Purchase;

// Reads the quantity and the signature in a purchase's receipt.
class ProductExtension {
 public:
  struct ReceiptData {
    static void Describe(Description<ReceiptData>& type);

    std::string signature;
  };

  // The quantity in the receipt that was read last. 0 if that receipt names none.
  static inline int PurchaseQuantity = 0;

  static void ProcessPurchaseQuantity(const Purchase& product) { PurchaseQuantity = ReadQuantity(product); }
  static int FilterQuantity(int amount) { return Multiply(amount, PurchaseQuantity); }
  static std::string GetGoogleSignature(const Purchase& product);

  static int ReadQuantity(const Purchase& product);
  // Returns `amount` times `quantity`. A quantity below 2 leaves the amount as it is.
  static int Multiply(int amount, int quantity);
  static std::vector<Ref<StoreButton>> EnabledButtonsOf(const GameObject& object);
};

// Keeps the quantity of the last purchase of one offer.
class PurchaseQuantityProvider final : public Component {
 public:
  void ProcessPurchaseQuantity(const Purchase& product);
  int FilterQuantity(int amount) const { return ProductExtension::Multiply(amount, PurchaseQuantity); }

  int PurchaseQuantity = 0;
};
