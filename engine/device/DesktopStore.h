#pragma once

#include "engine/device/Purchases.h"
#include "engine/files/Preferences.h"

template <class T>
class Description;

// Sells the products in content/settings/store.json, without real money, and keeps its orders in the data folder.
class DesktopStore : public Purchases {
 public:
  DesktopStore();

  std::optional<StoreProduct> Product(std::string_view id) const override;
  bool SellsByCountry() const override { return false; }
  std::optional<VerifiedReceipt> Verify(std::string_view receipt) const override;
  void Confirm(std::string_view transaction) override;
  std::vector<Purchase> OpenPurchases() const override;
  bool Owns(std::string_view permanentProduct) const override;

 private:
  struct Order {
    static void Describe(Description<Order>& type);

    std::string transaction;
    std::string product;
    std::string receipt;
    bool open = true;
    bool restored = false;
  };

  void BeginPurchase(std::string_view product, Callback<const PurchaseResult&> done) override;
  void BeginRestore(Callback<bool> done) override;
  std::optional<PurchaseFailure> FailureFor(std::string_view product) const;
  PurchaseResult Conclude(const std::string& product, const std::string& answer);
  Purchase AddOrder(const std::string& product, int quantity, bool restored, bool forged = false);
  void Save();
  std::vector<Order>& Orders() const;
  void Read() const;

  mutable std::vector<Order> orders;
  // True while the game is open in another window, which may still buy something. Until that window closes, this one
  // doesn't write the orders.
  mutable bool isOpenElsewhere = Preferences::AreInUse();
  bool busy = false;
};
