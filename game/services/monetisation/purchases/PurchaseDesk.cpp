#include "game/services/monetisation/purchases/PurchaseDesk.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AccountPort.h"
#include "game/services/accounts/cloudsave/BoughtGoods.h"
#include "game/services/monetisation/purchases/IapAnalyticEvents.h"
#include "game/services/monetisation/purchases/ProductExtension.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(PurchaseDesk);

namespace {

// The wallet's managers stand, and there is a screen for the reward.
bool CanShowReward() {
  const std::string& scene = Scenes::Active().Name();
  return (scene == SceneNames::kMain || scene == SceneNames::kLevel) && !Scenes::Get(SceneNames::kPreloader) &&
         !Scenes::IsLoading() && !LoadingManager::Instance->IsLoading();
}

// All of it: lives for a time, passes and claims stand in other documents than the coins.
void SaveToCloud() {
  if (AccountPort::Get().CanWriteToServer()) AccountPort::Get().WriteAllLocalDataToServer();
}

void DeliverAndSave(const std::function<void()>& deliver) {
  BoughtGoods::CountWhile(deliver);
  SaveToCloud();
}

}  // namespace

void PurchaseDesk::OnCreated() {
  Purchases::Current().AddHandler(this, &PurchaseDesk::Receive);
  StoreButton::WasPaidOut = [](const VerifiedReceipt& receipt) { return WasGranted(receipt.transaction); };
  StoreButton::AroundDelivery = DeliverAndSave;
}

void PurchaseDesk::Receive(const Purchase& purchase) {
  const std::optional<VerifiedReceipt> receipt = Check(purchase);
  if (!receipt) return;
  if (WasGranted(receipt->transaction)) return purchase.Confirm();
  Run(SettleWhenShowable(purchase));
}

Routine PurchaseDesk::SettleWhenShowable(Purchase purchase) {
  co_await Until([] { return CanShowReward(); });
  if (!purchase.IsOpen()) co_return;
  // The button that would have reported it is gone.
  IapAnalyticEvents::Report(purchase, ShopProduct::Find(purchase.product)->inAppItemId);
  DeliverAndSave([&] { Settle(purchase); });
}

std::optional<VerifiedReceipt> PurchaseDesk::Check(const Purchase& purchase) {
  const std::optional<VerifiedReceipt> receipt = Purchases::Current().Verify(purchase.receipt);
  if (receipt && receipt->product == purchase.product && ShopProduct::Find(purchase.product)) return receipt;
  Log::Warning("Purchase refused: ", purchase.product);
  return std::nullopt;
}

void PurchaseDesk::Settle(const Purchase& purchase, DeliveryWishes wishes) {
  ShopLoadingPopUp::SetShown(false);
  const std::optional<VerifiedReceipt> receipt = Check(purchase);
  if (!receipt) return wishes.shown();
  purchase.Confirm();
  if (WasGranted(receipt->transaction)) return wishes.shown();
  Remember(receipt->transaction);

  ProductExtension::ProcessPurchaseQuantity(purchase);
  // The scan also sees the parts of a receipt that are not signed.
  wishes.quantity = std::min(wishes.quantity.value_or(ProductExtension::PurchaseQuantity), receipt->quantity);
  BoughtGoods::CountWhile([&] { DeliverProduct(*ShopProduct::Find(purchase.product), wishes); });
}

void PurchaseDesk::NoteGranted(const Purchase& purchase) {
  if (const std::optional<VerifiedReceipt> receipt = Check(purchase)) Remember(receipt->transaction);
}

bool PurchaseDesk::WasGranted(const std::string& transaction) {
  return SPrefs::GetString(kGrantedKey).find(Concat("[", transaction, "]")) != std::string::npos;
}

void PurchaseDesk::Remember(const std::string& transaction) {
  if (!WasGranted(transaction))
    SPrefs::SetString(kGrantedKey, Concat(SPrefs::GetString(kGrantedKey), "[", transaction, "]"));
}
