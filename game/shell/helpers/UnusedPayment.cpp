#include "game/shell/helpers/UnusedPayment.h"

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

namespace {

struct Keys {
  const char* items;
  const char* name;
};

// By UnusedPayment::By.
constexpr Keys kKeys[] = {{"UnusedPayment", "UnusedPaymentName"}, {"UngivenVideoReward", "UngivenVideoRewardName"}};

const Keys& KeysOf(UnusedPayment::By by) { return kKeys[size_t(by)]; }

void Store(UnusedPayment::By by, const std::vector<ItemAmountPair>& items, std::string_view name) {
  SPrefs::SetString(KeysOf(by).items, Json::Write(items));
  SPrefs::SetString(KeysOf(by).name, name);
}

}  // namespace

void UnusedPayment::Note(const std::vector<ItemAmountPair>& items, std::string_view name) {
  Store(By::Coins, items, name);
}

void UnusedPayment::NoteVideo(const std::vector<ItemAmountPair>& items) { Store(By::Video, items, "Watch Ad Rewards"); }

void UnusedPayment::Forget(By by) {
  if (!IsNoted(by)) return;
  SPrefs::DeleteKey(KeysOf(by).items);
  SPrefs::DeleteKey(KeysOf(by).name);
}

bool UnusedPayment::IsNoted(By by) { return SPrefs::HasKey(KeysOf(by).items); }

std::optional<UnusedPayment::Payment> UnusedPayment::Take(By by) {
  const auto items = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(KeysOf(by).items));
  const std::string name = SPrefs::GetString(KeysOf(by).name);
  Forget(by);
  return items ? std::optional(Payment{*items, name}) : std::nullopt;
}
