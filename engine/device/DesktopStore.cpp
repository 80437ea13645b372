/*
 * Sells the products of a catalogue, with cards in place of a payment service and orders in a
 * file. A purchase runs from BeginPurchase through the card to Conclude and AddOrder, which stores
 * an open order with a signed receipt. Verify checks such a receipt, and Confirm closes the order.
 * A confirmation goes first into the Preferences and later into the orders file, so Read has to
 * merge the two. Orders() may replace the whole list once another window has closed.
 */
#include "engine/device/DesktopStore.h"

#include "engine/device/StandIns.h"
#include "engine/files/Assets.h"
#include "engine/files/Crypto.h"
#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Format.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/run/Workers.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"

namespace {

constexpr char kOrdersFile[] = "device/orders.json";
// The transactions that have been confirmed, but are still open in kOrdersFile. They are stored in the Preferences,
// which are written together with what the player has received for them.
constexpr char kConfirmedKey[] = "DesktopStore.Confirmed";

struct Listing {
  static void Describe(Description<Listing>& type) {
    type.Field("id", &Listing::id).Field("title", &Listing::title).Field("price", &Listing::price);
    type.Field("kind", &Listing::kind).Field("picture", &Listing::picture);
  }

  std::string id;
  std::string title;
  double price = 0;
  ProductKind kind = ProductKind::Consumable;
  std::string picture;
};

struct Catalogue {
  static void Describe(Description<Catalogue>& type) {
    type.Field("currency", &Catalogue::currency).Field("priceForm", &Catalogue::priceForm);
    type.Field("storeKey", &Catalogue::storeKey).Field("products", &Catalogue::products);
  }

  // The result points into `products`, so it may only be used while the catalogue lives.
  const Listing* Find(std::string_view id) const {
    const auto found = std::ranges::find(products, id, &Listing::id);
    return found == products.end() ? nullptr : &*found;
  }

  std::string currency;
  std::string priceForm;
  std::string storeKey;
  std::vector<Listing> products;
};

CHECK_CONTENT("settings/store", Catalogue);

std::shared_ptr<const Catalogue> LoadCatalogue() {
  const auto catalogue = Assets::Load<Catalogue>("settings/store");
  // Without a catalogue the store is empty, so callers needn't check for null.
  return catalogue ? catalogue : std::make_shared<Catalogue>();
}

// Returns a transaction id that no other computer creates.
std::string NewTransaction(size_t number) {
  // The number is the count of orders so far, which keeps ids apart when several are made within
  // one tick, as a restore may do.
  const std::string source = Concat(Device::Current().id, " ", Clock::Utc().Ticks(), " ", number);
  return Concat("desktop-", Crypto::Hex(Crypto::Md5(source)).substr(0, 16));
}

std::string Signature(std::string_view payload) {
  // Verify repeats this with the current key, so a new storeKey voids earlier receipts, and Owns
  // no longer counts their orders.
  return Crypto::ToBase64(Crypto::HmacSha256(LoadCatalogue()->storeKey, payload));
}

std::string ReceiptFor(const VerifiedReceipt& facts, bool forged) {
  Json::Node payload;
  payload.Set("orderId", facts.transaction);
  payload.Set("productId", facts.product);
  payload.Set("purchaseTime", Clock::Utc().UnixMilliseconds());
  payload.Set("quantity", facts.quantity);
  payload.Set("acknowledged", false);
  // As in a phone's store, the order is JSON text inside a JSON text.
  Json::Node wrapper;
  wrapper.Set("json", payload.ToText());
  Json::Node receipt;
  receipt.Set("store", "Desktop");
  receipt.Set("payload", wrapper.ToText());
  // The signature covers the exact text of the payload. A forged receipt is signed for another
  // text, so Verify rejects it.
  receipt.Set("signature", Signature(forged ? "" : wrapper.ToText()));
  return receipt.ToText();
}

}  // namespace

void DesktopStore::Order::Describe(Description<Order>& type) {
  type.Field("transaction", &Order::transaction).Field("product", &Order::product).Field("receipt", &Order::receipt);
  type.Field("open", &Order::open).Field("restored", &Order::restored);
}

DesktopStore::DesktopStore() {
  Read();
  if (Preferences::Has(kConfirmedKey)) Save();
}

void DesktopStore::Read() const {
  orders.clear();
  StandIns::Load(kOrdersFile, orders);
  // Confirmed orders may still be open in the file, so they are closed again here. Entries that
  // match no order are skipped.
  for (const std::string& transaction : Strings::Split(Preferences::GetText(kConfirmedKey), ' ')) {
    const auto order = std::ranges::find(orders, transaction, &Order::transaction);
    if (order != orders.end()) order->open = false;
  }
}

std::vector<DesktopStore::Order>& DesktopStore::Orders() const {
  // Once the other window has closed and this one gets the lock, the orders are read again, since
  // that window may have added some. References and iterators from before the call are invalid
  // then.
  const bool isOver =
      isOpenElsewhere && !Preferences::AreInUse() && Preferences::LockFiles() == Preferences::LockResult::Granted;
  if (isOver) {
    isOpenElsewhere = false;
    Read();
  }
  return orders;
}

// Writes the orders. A confirmed order is only closed in the file once the player's goods are saved too. Otherwise a
// full disk could cost players what they have paid for.
void DesktopStore::Save() {
  Orders();
  if (isOpenElsewhere) return;
  // The Preferences, which hold the goods, are written first. If that fails, the confirmed orders
  // are written as open and the key stays, so that a later Save tries again.
  const bool areKept = !Preferences::Has(kConfirmedKey) || Preferences::Save();
  std::vector<Order> written = orders;
  if (!areKept) {
    const std::vector<std::string> confirmed = Strings::Split(Preferences::GetText(kConfirmedKey), ' ');
    for (Order& order : written) order.open |= std::ranges::count(confirmed, order.transaction) > 0;
  }
  // If only the orders file fails, the key stays as well, and Read still closes these orders.
  if (UserFiles::WriteDurably(kOrdersFile, Json::Write(written, Json::Indented)) && areKept) {
    Preferences::Delete(kConfirmedKey);
  }
}

std::optional<StoreProduct> DesktopStore::Product(std::string_view id) const {
  const auto catalogue = LoadCatalogue();
  const Listing* const listing = catalogue->Find(id);
  if (!listing) return std::nullopt;
  const std::string priceText = Format(catalogue->priceForm, listing->price);
  return StoreProduct{listing->id,   Terms::Resolve(listing->title), listing->kind, priceText, catalogue->currency,
                      listing->price};
}

std::optional<VerifiedReceipt> DesktopStore::Verify(std::string_view receipt) const {
  const Json::Node outer = Json::Parse(receipt);
  const std::string& payload = outer["payload"].Text();
  if (payload.empty() || !Crypto::AreEqual(outer["signature"].Text(), Signature(payload))) return std::nullopt;
  const Json::Node facts = Json::Parse(Json::Parse(payload)["json"].Text());
  return VerifiedReceipt{facts["productId"].Text(), facts.Int("quantity", 1), facts["orderId"].Text()};
}

void DesktopStore::Confirm(std::string_view transaction) {
  // Orders() must run before orders.end() is read, as it may replace the list.
  const auto order = std::ranges::find(Orders(), transaction, &Order::transaction);
  // Confirming a transaction a second time has no effect.
  if (order == orders.end() || !std::exchange(order->open, false)) return;
  StandIns::Record("Purchases.Confirm", order->product);
  Preferences::SetText(kConfirmedKey, Concat(Preferences::GetText(kConfirmedKey), " ", transaction));
  // Saving later puts what the caller still adds to the Preferences after this call into the same
  // write as the confirmation.
  Workers::RunLater(Callback<>(this, &DesktopStore::Save));
}

// An order stays here from AddOrder until Confirm, and the file carries it over a restart, so that
// goods that weren't handed out are offered again.
std::vector<Purchase> DesktopStore::OpenPurchases() const {
  std::vector<Purchase> open;
  for (const Order& order : Orders()) {
    if (order.open) open.push_back({order.product, order.transaction, order.receipt, order.restored});
  }
  return open;
}

// Open and closed orders count alike, but one with a forged receipt doesn't. Consumables are never
// owned, so they can be bought again.
bool DesktopStore::Owns(std::string_view permanentProduct) const {
  const std::optional<StoreProduct> product = Product(permanentProduct);
  if (!product || product->kind != ProductKind::Permanent) return false;
  return std::ranges::any_of(Orders(),
                             [&](const Order& order) { return order.product == product->id && Verify(order.receipt); });
}

// The first obstacle decides. Unknown products are sorted out before Owns, which would only return
// false for them.
std::optional<PurchaseFailure> DesktopStore::FailureFor(std::string_view product) const {
  if (busy) return PurchaseFailure::Busy;
  if (!Device::Current().IsOnline()) return PurchaseFailure::Offline;
  if (!Product(product)) return PurchaseFailure::UnknownProduct;
  if (Owns(product)) return PurchaseFailure::AlreadyOwned;
  return std::nullopt;
}

void DesktopStore::BeginPurchase(std::string_view product, Callback<const PurchaseResult&> done) {
  StandIns::Record("Purchases.Buy", product);
  if (const auto failure = FailureFor(product)) return Workers::RunLater([=] { done({std::nullopt, *failure}); });

  busy = true;
  const StoreProduct sold = *Product(product);
  // The id is copied because the view `product` may end before the card is answered. busy is
  // cleared before `done` runs, so that `done` can start the next purchase.
  const auto conclude = [this, id = sold.id, done = std::move(done)](const std::string& answer) {
    busy = false;
    done(Conclude(id, answer));
  };
  DeviceCard* const card = StandIns::Ask("Purchases.Buy", "device/purchase", {this, conclude});
  if (!card) return;
  card->SetText("heading", sold.title).SetText("price", sold.priceText);
  card->SetPicture("picture", Sprite::Named(LoadCatalogue()->Find(product)->picture));
}

PurchaseResult DesktopStore::Conclude(const std::string& product, const std::string& answer) {
  if (answer == "cancel") return {std::nullopt, PurchaseFailure::Cancelled};
  if (answer == "decline") return {std::nullopt, PurchaseFailure::Declined};
  // The connection may have been lost while the card was open.
  if (!Device::Current().IsOnline()) return {std::nullopt, PurchaseFailure::Offline};
  // The last word of the answer is the quantity: an answer ending in " 3" orders three. Anything
  // below 1 becomes 1.
  const int quantity = Json::Node(Strings::Split(answer, ' ').back()).Int();
  return {AddOrder(product, std::max(quantity, 1), false, answer == "forge")};
}

Purchase DesktopStore::AddOrder(const std::string& product, int quantity, bool restored, bool forged) {
  const std::string transaction = NewTransaction(Orders().size());
  const std::string receipt = ReceiptFor({product, quantity, transaction}, forged);
  orders.push_back({transaction, product, receipt, true, restored});
  Save();
  return {product, transaction, receipt, restored};
}

void DesktopStore::BeginRestore(Callback<bool> done) {
  StandIns::Record("Purchases.Restore");
  const auto restore = [this, done = std::move(done)] {
    if (!Device::Current().IsOnline()) return done(false);
    for (const Listing& listing : LoadCatalogue()->products) {
      // A product with an open order is passed over, so that repeated restores don't pile up
      // orders for it.
      const auto isWaiting = [&](const Order& order) { return order.open && order.product == listing.id; };
      if (Owns(listing.id) && std::ranges::none_of(Orders(), isWaiting)) AddOrder(listing.id, 1, true);
    }
    done(true);
  };
  Workers::RunLater(Callback<>(this, restore));
}
