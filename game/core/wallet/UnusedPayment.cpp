#include "game/core/wallet/UnusedPayment.h"

#include "game/core/store/SPrefs.h"

namespace {

constexpr char kCoinsKey[] = "UnusedPayment";
constexpr char kNameKey[] = "UnusedPaymentName";

}  // namespace

void UnusedPayment::Note(int coins, std::string_view name) {
  SPrefs::SetInt(kCoinsKey, coins);
  SPrefs::SetString(kNameKey, name);
}

void UnusedPayment::Forget() {
  if (!IsNoted()) return;
  SPrefs::DeleteKey(kCoinsKey);
  SPrefs::DeleteKey(kNameKey);
}

bool UnusedPayment::IsNoted() { return SPrefs::HasKey(kCoinsKey); }

std::optional<UnusedPayment::Payment> UnusedPayment::Take() {
  if (!IsNoted()) return {};
  const Payment payment{SPrefs::GetInt(kCoinsKey), SPrefs::GetString(kNameKey)};
  Forget();
  return payment;
}
