#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

class GameObject;
class StoreButton;
struct Purchase;

// What can be read off a purchase and its receipt.
class ProductExtension {
 public:
  struct ReceiptData {
    static void Describe(Description<ReceiptData>& type);

    std::string signature;
  };

  // Of the purchase that was processed last; 0 when its receipt names none.
  static inline int PurchaseQuantity = 0;

  static void ProcessPurchaseQuantity(const Purchase& product) { PurchaseQuantity = ReadQuantity(product); }
  static int FilterQuantity(int amount) { return Multiply(amount, PurchaseQuantity); }
  static std::string GetGoogleSignature(const Purchase& product);

  static int ReadQuantity(const Purchase& product);
  // A quantity below 2 changes nothing.
  static int Multiply(int amount, int quantity);
  static std::vector<Ref<StoreButton>> EnabledButtonsOf(const GameObject& object);
};

// The purchase of one offer that can be bought in quantity.
class PurchaseQuantityProvider final : public Component {
 public:
  void ProcessPurchaseQuantity(const Purchase& product);
  int FilterQuantity(int amount) const { return ProductExtension::Multiply(amount, PurchaseQuantity); }

  int PurchaseQuantity = 0;
};
