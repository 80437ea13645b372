#include "game/services/monetisation/purchases/PendingOrder.h"

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/monetisation/purchases/ShopProduct.h"

namespace {

std::string KeyOf(const std::string& product) { return Concat("Ordered ", product); }

// Stores `placed` in Unix seconds and `reached`, for example "1798592100 3".
void Store(const std::string& product, const PendingOrder& order) {
  SPrefs::SetString(KeyOf(product), Concat(order.placed.Unix(), " ", order.reached));
}

std::optional<PendingOrder> Stored(const std::string& product) {
  const std::vector<std::string> parts = Strings::Split(SPrefs::GetString(KeyOf(product)), ' ');
  const std::optional<int64_t> second = Json::Node(parts.front()).AsInteger();
  if (!second || parts.size() != 2) return std::nullopt;
  return PendingOrder{DateTime::FromUnix(*second), Json::Node(parts.back()).Int()};
}

}  // namespace

void PendingOrder::Note(const std::string& product, int reached) { Store(product, {GameUtilities::Now(), reached}); }

std::optional<PendingOrder> PendingOrder::Take(const std::string& product) {
  const std::optional<PendingOrder> order = Stored(product);
  SPrefs::DeleteKey(KeyOf(product));
  return order;
}

void PendingOrder::FollowAll(const ClockLeap& leap) {
  for (const ShopProduct& product : ShopProduct::All()) {
    if (const auto order = Stored(product.id)) Store(product.id, {leap.Shift(order->placed), order->reached});
  }
}
