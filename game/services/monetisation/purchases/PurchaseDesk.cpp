#include "game/services/monetisation/purchases/PurchaseDesk.h"

#include <algorithm>

#include "engine/device/StoreButton.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/FirebaseDataSaveController.h"
#include "game/services/accounts/cloudsave/OnceOnly.h"
#include "game/services/accounts/cloudsave/PurchaseLock.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/monetisation/purchases/IapAnalyticEvents.h"
#include "game/services/monetisation/purchases/ProductExtension.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/payouts/PaidNotes.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(PurchaseDesk);

namespace {

// Returns the name of the note that a purchase was paid out. All of the player's devices use the same name, because the
// store may offer the purchase on each of them.
std::string NoteNameOf(const std::string& transaction) { return Concat("Store ", transaction); }

// Returns how many coins a purchase has paid. If two devices have both paid it out, one of them in coins, the larger
// amount counts.
int CoinsBroughtBy(const std::string& transaction, const PaidNotes::List& notes) {
  int64_t coins = 0;
  for (const PaidNote& note : notes) {
    if (note.gift == NoteNameOf(transaction))
      coins = std::max(coins, BoughtItems::TotalsOf(note.rewards)[DBKeys::CoinStorage]);
  }
  return int(coins);
}

// This key is in the local store while the cloud save lacks a purchase.
constexpr char kUnsavedKey[] = "UnsavedPurchase";
// The first and the longest pause between two attempts to save, in seconds.
constexpr double kFirstPause = 5;
constexpr double kLongestPause = 60;

// True if the main scene or a level is open and nothing is loading. Only then can a reward be added to the balances and
// shown.
bool CanShowReward() {
  const std::string& scene = Scenes::Active().Name();
  return (scene == SceneNames::kMain || scene == SceneNames::kLevel) && !Scenes::Get(SceneNames::kPreloader) &&
         !Scenes::IsLoading() && !LoadingManager::Instance->IsLoading();
}

// Returns the name under which a product is locked while the player pays. All VIP passes share one lock, because a
// player has only one pass at a time.
std::string LockNameFor(const std::string& id) {
  const std::optional<ShopProduct> product = ShopProduct::Find(id);
  return product && product->family == ProductFamily::Vip ? "vip" : id;
}

// Checks whether the player may pay for the product. Another device may have bought it while the window here was open.
// Returns nullopt if the player may pay without waiting for an answer.
std::optional<Promise<StoreButton::PurchaseObstacle>> AskBeforePaying(const std::string& id) {
  const std::optional<ShopProduct> product = ShopProduct::Find(id);
  const std::optional<bool> isOwned = product ? IsBought(*product) : std::nullopt;
  if (isOwned == true) return Promise<StoreButton::PurchaseObstacle>::Done(PurchaseFailure::BoughtElsewhere);
  if (product) NoteOrder(*product);
  if (!isOwned || !OnceOnly::CanSync()) return std::nullopt;
  return PurchaseLock::Acquire(LockNameFor(id), [product] { return IsBought(*product) == true; });
}

void ReleasePurchaseLock(const std::string& id) {
  // Keep the order if the player hasn't cancelled it. Somebody may still approve the payment, for example a parent. The
  // purchase then arrives later, and counts for the round in which it was ordered.
  if (Purchases::Current().WasCancelled()) PendingOrder::Take(id);
  if (OnceOnly::CanSync()) PurchaseLock::Release(LockNameFor(id));
}

}  // namespace

void PurchaseDesk::OnCreated() {
  StoreButton::BeforePaying = &AskBeforePaying;
  StoreButton::AfterNotPaying = &ReleasePurchaseLock;
  Purchases::Current().AddHandler(this, &PurchaseDesk::Receive);
  StoreButton::WasPaidOut = [](const VerifiedReceipt& receipt) { return WasGranted(receipt.transaction); };
  StoreButton::AroundDelivery = [this](const std::function<void()>& deliver) { DeliverAndSave(deliver); };
  if (SPrefs::HasKey(kUnsavedKey)) saving = Run(SaveInterruptedPurchase());
}

void PurchaseDesk::OnStart() {
  ServerClockPort::ListenToLeaps(this, &PendingOrder::FollowAll);
  GameDelegates::OnDataSync.Add(this, [this] { Run(RepayWhatWasSoldTwice()); });
  Run(RepayWhatWasSoldTwice());
}

void PurchaseDesk::DeliverAndSave(const std::function<void()>& deliver) {
  BoughtItems::RunDelivery(deliver);
  SPrefs::SetInt(kUnsavedKey, 1);
  // A save that is already running may not contain this purchase, so start a new one.
  saving.Stop();
  saving = Run(SaveToCloud());
}

Routine PurchaseDesk::SaveInterruptedPurchase() {
  co_await Until([] { return CanShowReward(); });
  saving = Run(SaveToCloud());
}

// Writes the complete cloud save, because endless lives, passes and claims are in other documents than the coins. Tries
// again until it has worked.
Routine PurchaseDesk::SaveToCloud() {
  FirebaseDataSaveController cloud;
  for (double pause = kFirstPause; SPrefs::HasKey(kUnsavedKey); pause = std::min(2 * pause, kLongestPause)) {
    // This device must merge another device's changes before it can write everything. The merge waits until the player
    // has closed the window in which they paid, so write only the purchases now.
    for (bool isTold = false; !cloud.CanWriteToServer();) {
      if (!isTold && co_await OnceOnly::Upload() == true) {
        isTold = true;
        UserManager::UpdatedUserIfRequire();
      }
      co_await UnscaledSeconds(1);
    }
    if (co_await cloud.WriteAllLocalDataToServer() == true) {
      SPrefs::DeleteKey(kUnsavedKey);
      // Writes the public record too. It tells the player's other devices that there are no more ads.
      UserManager::UpdatedUserIfRequire();
    } else if (cloud.CanWriteToServer()) {
      co_await UnscaledSeconds(pause);
    }
  }
}

// Pays coins for the second purchase of a product that a player has bought twice. This can happen on two devices that
// have not synced, or if the player buys without an account and then signs in to one that already has the product.
Routine PurchaseDesk::RepayWhatWasSoldTwice() {
  co_await Until([] { return CanShowReward(); });
  const PaidNotes::List notes = PaidNotes::Stored();
  for (const PaidNote& sale : notes) {
    const std::vector<std::string> words = Strings::Split(sale.gift, ' ');
    const auto product = words.size() == 3 && words[0] == kSold ? ShopProduct::Find(words[1]) : std::nullopt;
    if (!product) continue;
    const std::string& transaction = words[2];
    // Returns true if `other` is the first sale of the product, and `sale` a second one in the same round. The smaller
    // name counts as the first, so that all devices agree. Two sales by the same device are both right, because it
    // sells a product again only when the player no longer has it. A clock that was ahead may have put them into one
    // round.
    const auto isFirst = [&, sold = Concat(kSold, " ", product->id, " ")](const PaidNote& other) {
      return other.by != sale.by && other.gift.starts_with(sold) && other.gift < sale.gift && other.from < sale.until &&
             sale.from < other.until;
    };
    const std::string gift = Concat("Repaid ", transaction);
    const auto first = std::ranges::find_if(notes, isFirst);
    if (Payouts::IsPaid(gift, Payouts::Round::ForGood()) || first == notes.end()) continue;
    // Some products, such as an event's track, pay at once for the steps that the player has already reached. Both
    // purchases have paid for the steps that both devices had reached. That is the smaller of the two amounts, so
    // subtract it.
    const int brought =
        std::min(CoinsBroughtBy(transaction, notes), CoinsBroughtBy(Strings::Split(first->gift, ' ').back(), notes));
    const int coins = CoinsFor(product->id).m_packData.front().amount - brought;
    Payouts::Pay(gift, Payouts::Round::ForAYear(), {{RewardableItemEnum::Coin, std::max(coins, 0)}}, product->title);
  }
}

void PurchaseDesk::Receive(const Purchase& purchase) {
  const std::optional<VerifiedReceipt> receipt = Check(purchase);
  if (!receipt) return;
  if (WasGranted(receipt->transaction)) return purchase.Confirm();
  Run(DeliverWhenShowable(purchase));
}

Routine PurchaseDesk::DeliverWhenShowable(Purchase purchase) {
  co_await Until([] { return CanShowReward(); });
  if (!purchase.IsOpen()) co_return;
  // Report the purchase here, because the button that normally does so is gone.
  IapAnalyticEvents::Report(purchase, ShopProduct::Find(purchase.product)->inAppItemId);
  DeliverAndSave([&] { Deliver(purchase); });
}

std::optional<VerifiedReceipt> PurchaseDesk::Check(const Purchase& purchase) {
  const std::optional<VerifiedReceipt> receipt = Purchases::Current().Verify(purchase.receipt);
  if (receipt && receipt->product == purchase.product && ShopProduct::Find(purchase.product)) return receipt;
  Log::Warning("Purchase refused: ", purchase.product);
  return std::nullopt;
}

void PurchaseDesk::Deliver(const Purchase& purchase, DeliveryWishes wishes) {
  ShopLoadingPopUp::SetShown(false);
  const std::optional<VerifiedReceipt> receipt = Check(purchase);
  if (!receipt) return wishes.shown();
  purchase.Confirm();
  if (WasGranted(receipt->transaction)) return wishes.shown();

  ProductExtension::ProcessPurchaseQuantity(purchase);
  // The quantity was found by searching the whole receipt, also in parts that are not signed. So do not pay more than
  // the signed quantity.
  wishes.quantity = std::min(wishes.quantity.value_or(ProductExtension::PurchaseQuantity), receipt->quantity);
  wishes.order = PendingOrder::Take(purchase.product);
  wishes.transaction = receipt->transaction;
  const auto deliver = [&] { DeliverProduct(*ShopProduct::Find(purchase.product), wishes); };
  BoughtItems::RunDelivery([&] { Remember(receipt->transaction, Payouts::PaidWhile(deliver)); });
}

void PurchaseDesk::NoteGranted(const Purchase& purchase) {
  if (const std::optional<VerifiedReceipt> receipt = Check(purchase))
    Remember(receipt->transaction, ShopProduct::Find(purchase.product)->m_packData);
}

bool PurchaseDesk::WasGranted(const std::string& transaction) { return Payouts::IsPaid(NoteNameOf(transaction)); }

void PurchaseDesk::Remember(const std::string& transaction, const Payouts::Items& granted) {
  Payouts::NoteClaimed(NoteNameOf(transaction), Payouts::Round::ForAYear(), granted);
}
