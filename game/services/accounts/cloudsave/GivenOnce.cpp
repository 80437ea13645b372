#include "game/services/accounts/cloudsave/GivenOnce.h"

#include <algorithm>
#include <tuple>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/Purses.h"

namespace {

using GivenOnce::Rewards;

// For so long two devices may miss each other. The notes stay a day longer, as their clocks may differ.
constexpr int kDaysToMeet = 7;

struct Payment {
  static void Describe(Description<Payment>& type) {
    type.Field("gift", &Payment::gift)
        .Field("by", &Payment::by)
        .Field("from", &Payment::from)
        .Field("until", &Payment::until)
        .Field("paid", &Payment::paid)
        .Field("rewards", &Payment::rewards)
        .Field("isTakenBack", &Payment::isTakenBack);
  }

  bool IsSame(const Payment& other) const { return gift == other.gift && by == other.by && from == other.from; }
  bool IsSameGift(const Payment& other) const { return gift == other.gift && from < other.until && other.from < until; }

  std::string gift;
  std::string by;
  // In Unix seconds.
  int64_t from = 0;
  int64_t until = 0;
  // A prize may be fetched long after its event.
  int64_t paid = 0;
  Rewards rewards;
  bool isTakenBack = false;
};

using Payments = std::vector<Payment>;

Payments ReadPayments(const std::string& text) { return Json::Read<Payments>(text).value_or(Payments()); }
Payments NotedPayments() { return ReadPayments(SPrefs::GetString(GivenOnce::Key)); }

bool IsOlderThan(const Payment& payment, int days) {
  return std::max(payment.until, payment.paid) < GameUtilities::Now().AddDays(-days).Unix();
}

std::string TextOf(Payments payments) {
  std::erase_if(payments, [](const Payment& payment) { return IsOlderThan(payment, kDaysToMeet + 1); });
  // All devices write the same text, so that none takes it for news.
  std::ranges::sort(payments, {}, [](const Payment& payment) {
    return std::tie(payment.paid, payment.gift, payment.by, payment.from);
  });
  return payments.empty() ? std::string() : Json::Write(payments);
}

int AmountIn(const Rewards& rewards, RewardableItemEnum kind) {
  int amount = 0;
  for (const ItemAmountPair& reward : rewards) amount += reward.itemType == kind ? reward.amount : 0;
  return amount;
}

// Of two prizes with the same kinds of things the larger amounts stay; else the gift stays that came first.
Rewards PaidTwice(const Rewards& own, const Rewards& theirs) {
  Rewards twice;
  for (const ItemAmountPair& reward : own) {
    const int amount = std::min(AmountIn(own, reward.itemType), AmountIn(theirs, reward.itemType));
    if (amount > 0 && AmountIn(twice, reward.itemType) == 0) twice.emplace_back(reward.itemType, amount);
  }
  return twice.empty() ? own : twice;
}

void TakeBack(const ItemAmountPair& reward) {
  constexpr std::pair<RewardableItemEnum, UnlimitedTypeEnum> kTimed[] = {
      {RewardableItemEnum::Unlimited_Life, UnlimitedTypeEnum::Life},
      {RewardableItemEnum::Unlimited_BombAndRocket, UnlimitedTypeEnum::BombAndRocket},
      {RewardableItemEnum::Unlimited_MultiColorBooster, UnlimitedTypeEnum::MultiColorBooster},
      {RewardableItemEnum::Unlimited_Propeller, UnlimitedTypeEnum::Propeller}};
  const auto* const timed =
      std::ranges::find(kTimed, reward.itemType, &std::pair<RewardableItemEnum, UnlimitedTypeEnum>::first);
  // Wildcards are the device's own, and are not added up.
  if (reward.itemType == RewardableItemEnum::WildCard) return;
  if (timed == std::end(kTimed)) return DataStoreManager::SetAmount(reward.itemType, -reward.amount);
  const Ref<UnlimitedTypeManager> items = UnlimitedTypeManager::Instance;
  if (!items || !items->IsActive(timed->second)) return;
  const int seconds = reward.amount * 60;
  if (items->GetRemainingTime(timed->second) > seconds) {
    items->Activate(timed->second, -seconds);
  } else {
    items->End(timed->second);
  }
}

}  // namespace

std::string GivenOnce::OwnName() { return Installation::Name(); }

GivenOnce::Time GivenOnce::Time::Today() {
  const DateTime today = GameUtilities::Now().Date();
  return {today, today.AddDays(1)};
}

GivenOnce::Time GivenOnce::Time::Until(DateTime end) { return {GameUtilities::Now(), end}; }

GivenOnce::Time GivenOnce::Time::ForGood() { return {DateTime::FromUnix(0), GameUtilities::Now().AddDays(1)}; }

void GivenOnce::Note(std::string_view gift, const Time& time, const Rewards& rewards) {
  Payments payments = NotedPayments();
  payments.push_back({.gift = std::string(gift),
                      .by = OwnName(),
                      .from = time.from.Unix(),
                      .until = time.until.Unix(),
                      .paid = GameUtilities::Now().Unix(),
                      .rewards = rewards});
  SPrefs::SetString(Key, TextOf(std::move(payments)));
  OnNoted.Raise();
}

bool GivenOnce::IsGiven(std::string_view gift) {
  const DateTime now = GameUtilities::Now();
  return IsGiven(gift, {now, now.AddSeconds(1)});
}

bool GivenOnce::IsGiven(std::string_view gift, const Time& time) {
  const Payment asked{.gift = std::string(gift), .from = time.from.Unix(), .until = time.until.Unix()};
  return std::ranges::any_of(NotedPayments(), [&](const Payment& payment) { return payment.IsSameGift(asked); });
}

DateTime GivenOnce::DueFrom(std::string_view gift, DateTime moment) {
  Payments payments = NotedPayments();
  std::ranges::sort(payments, {}, &Payment::from);
  for (const Payment& payment : payments) {
    if (payment.gift == gift && payment.from <= moment.Unix() && moment.Unix() < payment.until)
      moment = DateTime::FromUnix(payment.until);
  }
  return moment;
}

bool GivenOnce::HasUnsaved() {
  const Payments saved = ReadPayments(KnownCopy::Look(Key));
  return std::ranges::any_of(NotedPayments(), [&](const Payment& payment) {
    const auto isSame = [&](const Payment& other) { return payment.IsSame(other); };
    return payment.by == OwnName() && !IsOlderThan(payment, kDaysToMeet) && std::ranges::none_of(saved, isSame);
  });
}

void GivenOnce::TakeBackWhatIsTwice(const Fields& document) {
  const auto text = document.find(Key);
  // Balances that are not added up hold everything once.
  if (text == document.end() || !Purses::AreShared()) return;
  const Payments theirs = ReadPayments(text->second.Text());
  Payments own = NotedPayments();
  const std::string name = OwnName();
  for (Payment& payment : own) {
    const auto isSame = [&](const Payment& other) { return payment.IsSame(other); };
    if (payment.by != name || payment.isTakenBack || IsOlderThan(payment, kDaysToMeet)) continue;
    if (std::ranges::any_of(theirs, isSame)) continue;
    Rewards paidElsewhere;
    for (const Payment& other : theirs) {
      if (other.by != name && payment.IsSameGift(other))
        std::ranges::copy(other.rewards, std::back_inserter(paidElsewhere));
    }
    if (paidElsewhere.empty()) continue;
    for (const ItemAmountPair& reward : PaidTwice(payment.rewards, paidElsewhere)) TakeBack(reward);
    payment.isTakenBack = true;
  }
  SPrefs::SetString(Key, TextOf(std::move(own)));
}

Rewards GivenOnce::TakenBackSince(int64_t paid) {
  Rewards takenBack;
  const std::string name = OwnName();
  for (const Payment& payment : NotedPayments()) {
    if (payment.by == name && payment.isTakenBack && payment.paid >= paid)
      std::ranges::copy(payment.rewards, std::back_inserter(takenBack));
  }
  return takenBack;
}

std::string GivenOnce::Join(const std::string& own, const std::string& theirs) {
  Payments joined;
  for (const std::string& text : {own, theirs}) {
    for (const Payment& payment : ReadPayments(text)) {
      const auto isSame = [&](const Payment& other) { return payment.IsSame(other); };
      if (std::ranges::none_of(joined, isSame)) joined.push_back(payment);
    }
  }
  return TextOf(std::move(joined));
}
