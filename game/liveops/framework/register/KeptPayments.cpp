#include "game/liveops/framework/register/KeptPayments.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/common/EventRecord.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/services/accounts/cloudsave/GivenOnce.h"

namespace {

using Rewards = LiveEvent::Rewards;

constexpr char kKey[] = "KeptPayments";
constexpr char kCountKey[] = "KeptPaymentsMade";
// What earlier games have kept, as one sum.
constexpr char kOldPaymentsKey[] = "EventPaymentsToShow";
constexpr char kOldSourcesKey[] = "EventPaymentsFrom";
constexpr char kOldSinceKey[] = "EventPaymentsSince";
// These are the device's own, and no other one has them.
constexpr RewardableItemEnum kOfTheDevice[] = {RewardableItemEnum::Life, RewardableItemEnum::WildCard};

struct Payment {
  static void Describe(Description<Payment>& type) {
    type.Field("id", &Payment::id)
        .Field("since", &Payment::since)
        .Field("sources", &Payment::sources)
        .Field("rewards", &Payment::rewards);
  }
  bool IsMadeHere() const { return id.starts_with(GivenOnce::OwnName() + "/"); }
  bool operator==(const Payment&) const = default;

  // The installation that has paid, and a number.
  std::string id;
  // In Unix seconds.
  int64_t since = 0;
  std::vector<std::string> sources;
  Rewards rewards;
};

using Payments = std::vector<Payment>;

std::string NextId() {
  const int number = SPrefs::GetInt(kCountKey) + 1;
  SPrefs::SetInt(kCountKey, number);
  return Concat(GivenOnce::OwnName(), "/", number);
}

void Store(const Payments& payments) { payments.empty() ? SPrefs::DeleteKey(kKey) : EventRecord::Save(kKey, payments); }

Payments Stored() {
  Payments payments = EventRecord::Load<Payments>(kKey).value_or(Payments());
  if (!SPrefs::HasKey(kOldPaymentsKey)) return payments;
  payments.push_back(
      {.id = NextId(),
       .since = std::strtoll(SPrefs::GetString(kOldSinceKey).c_str(), nullptr, 10),
       .sources = EventRecord::Load<std::vector<std::string>>(kOldSourcesKey).value_or(Payment().sources),
       .rewards = EventRecord::Load<Rewards>(kOldPaymentsKey).value_or(Rewards())});
  for (const char* const key : {kOldPaymentsKey, kOldSourcesKey, kOldSinceKey}) SPrefs::DeleteKey(key);
  Store(payments);
  return payments;
}

Payments Read(const std::string& record) { return Json::Read<Payments>(record).value_or(Payments()); }

bool Has(const Payments& payments, const Payment& payment) {
  return std::ranges::count(payments, payment.id, &Payment::id) > 0;
}

void TakeOff(Payments& payments, ItemAmountPair reward) {
  for (Payment& payment : payments) {
    if (!payment.IsMadeHere()) continue;
    for (ItemAmountPair& paid : payment.rewards) {
      if (paid.itemType != reward.itemType) continue;
      const int amount = std::min(paid.amount, reward.amount);
      paid.amount -= amount;
      reward.amount -= amount;
    }
  }
}

// Two devices may have paid the same: the one that has taken it back does not speak of it.
Payments WithoutTakenBack() {
  Payments payments = Stored();
  const auto first = std::ranges::find_if(payments, &Payment::IsMadeHere);
  if (first != payments.end() && first->since > 0) {
    for (const ItemAmountPair& reward : GivenOnce::TakenBackSince(first->since)) {
      if (reward.amount > 0) TakeOff(payments, reward);
    }
  }
  for (Payment& payment : payments) std::erase_if(payment.rewards, [](const auto& paid) { return paid.amount <= 0; });
  std::erase_if(payments, [](const Payment& payment) { return payment.rewards.empty(); });
  return payments;
}

Payments Shared() {
  Payments payments = WithoutTakenBack();
  for (Payment& payment : payments) {
    std::erase_if(payment.rewards,
                  [](const ItemAmountPair& paid) { return std::ranges::count(kOfTheDevice, paid.itemType) > 0; });
  }
  std::erase_if(payments, [](const Payment& payment) { return payment.rewards.empty(); });
  // All devices write the same text, so that none takes it for news.
  std::ranges::sort(payments, {}, &Payment::id);
  return payments;
}

}  // namespace

void KeptPayments::Note(const Rewards& paid, const std::string& source) {
  Payments payments = Stored();
  // The event has noted its payment just before.
  payments.push_back({NextId(), GameUtilities::Now().Unix() - 1, {source}, paid});
  Store(payments);
}

KeptPayments::Unshown KeptPayments::All() {
  Unshown all;
  for (const Payment& payment : WithoutTakenBack()) {
    EventReset::Add(all.rewards, payment.rewards);
    std::ranges::copy(payment.sources, std::back_inserter(all.sources));
  }
  // It would come back with the end of the notes that tell of it.
  if (all.rewards.empty() && SPrefs::HasKey(kKey)) Forget();
  return all;
}

void KeptPayments::Forget() { Store({}); }

std::string KeptPayments::Record() { return Json::Write(Shared()); }

bool KeptPayments::HasChanged(const std::string& known) { return Shared() != Read(known); }

// What the copy had, and one side has no more, that side has shown.
void KeptPayments::Join(const std::string& theirs, const std::string& known) {
  const Payments before = Read(known);
  const Payments copy = Read(theirs);
  Payments joined = Stored();
  std::erase_if(joined, [&](const Payment& own) { return Has(before, own) && !Has(copy, own); });
  for (const Payment& payment : copy) {
    if (!Has(before, payment) && !Has(joined, payment)) joined.push_back(payment);
  }
  Store(joined);
}
