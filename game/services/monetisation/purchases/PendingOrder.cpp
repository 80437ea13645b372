#include "game/services/monetisation/purchases/PendingOrder.h"

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"

namespace {

std::string KeyOf(const std::string& product) { return Concat("Ordered ", product); }

}  // namespace

// "1798592100 3": the second, and how far he was.
void PendingOrder::Note(const std::string& product, int reached) {
  SPrefs::SetString(KeyOf(product), Concat(GameUtilities::Now().Unix(), " ", reached));
}

std::optional<PendingOrder> PendingOrder::Take(const std::string& product) {
  const std::vector<std::string> parts = Strings::Split(SPrefs::GetString(KeyOf(product)), ' ');
  SPrefs::DeleteKey(KeyOf(product));
  const std::optional<int64_t> second = Json::Node(parts.front()).AsInteger();
  if (!second || parts.size() != 2) return std::nullopt;
  return PendingOrder{DateTime::FromUnix(*second), Json::Node(parts.back()).Int()};
}
