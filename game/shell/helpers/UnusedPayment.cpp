#include "game/shell/helpers/UnusedPayment.h"

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

namespace {

constexpr char kItemsKey[] = "UnusedPayment";
constexpr char kNameKey[] = "UnusedPaymentName";

}  // namespace

void UnusedPayment::Note(const std::vector<ItemAmountPair>& items, std::string_view name) {
  SPrefs::SetString(kItemsKey, Json::Write(items));
  SPrefs::SetString(kNameKey, name);
}

void UnusedPayment::Forget() {
  if (!IsNoted()) return;
  SPrefs::DeleteKey(kItemsKey);
  SPrefs::DeleteKey(kNameKey);
}

bool UnusedPayment::IsNoted() { return SPrefs::HasKey(kItemsKey); }

std::optional<UnusedPayment::Payment> UnusedPayment::Take() {
  const auto items = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(kItemsKey));
  const std::string name = SPrefs::GetString(kNameKey);
  Forget();
  return items ? std::optional(Payment{*items, name}) : std::nullopt;
}
