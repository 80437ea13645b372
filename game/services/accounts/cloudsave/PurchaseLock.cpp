#include "game/services/accounts/cloudsave/PurchaseLock.h"

#include "engine/cloud/Documents.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/Installation.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/OnceOnly.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

namespace {

using Answer = Promise<std::optional<PurchaseFailure>>;

// In seconds. Short, because the player has pressed a button and waits.
constexpr double kLongestQueue = 3;
constexpr double kPause = 0.5;
// After this time another device may sell the product. The game may have been closed on this one while the player was
// paying.
constexpr int kMinutesToPay = 3;
constexpr int kMinutesBetweenClocks = 3;

struct LockEntry {
  static void Describe(Description<LockEntry>& type) {
    type.Field("by", &LockEntry::by).Field("until", &LockEntry::until);
  }

  std::string by;
  // In Unix seconds.
  int64_t until = 0;
};

using LockEntries = std::map<std::string, LockEntry>;

DocumentRef Place() {
  const CollectionRef copy = Documents::In(ProgressDocuments::Root).At(DataSaveWithoutLogin::UserID()).In("Data");
  return copy.At(ProgressDocuments::GameOtherStringData);
}

LockEntries LockEntriesIn(const Document& copy) {
  LockEntries entries =
      Json::Read<LockEntries>(copy[ProgressDocuments::PurchaseLocksField].Text()).value_or(LockEntries());
  const DateTime now = GameUtilities::Now();
  // An entry that is valid for longer than possible comes from a device with a wrong clock.
  const int64_t latest = now.AddMinutes(kMinutesToPay + kMinutesBetweenClocks).Unix();
  std::erase_if(entries,
                [&](const auto& entry) { return entry.second.until < now.Unix() || entry.second.until > latest; });
  return entries;
}

Promise<CloudResult> TryToAcquire(const std::string& product, const std::shared_ptr<bool>& isTaken) {
  const auto attempt = [=, place = Place()](Transaction& transaction) {
    const Document copy = transaction.Get(place);
    LockEntries entries = LockEntriesIn(copy);
    *isTaken = entries.contains(product) && entries[product].by != Installation::Name();
    if (*isTaken || !copy.IsFound()) return transaction.Cancel();
    entries[product] = {Installation::Name(), GameUtilities::Now().AddMinutes(kMinutesToPay).Unix()};
    transaction.Merge(place, {{ProgressDocuments::PurchaseLocksField, Json::Write(entries)}});
  };
  return Documents::Transact(attempt);
}

Routine WaitForTurn(std::string product, std::function<bool()> isBought, Answer answer) {
  const double end = Clock::Unscaled() + kLongestQueue;
  const auto isLate = [=] { return Clock::Unscaled() > end; };
  // `isBusy` keeps the cloud's last answer, in case that no further one comes in time.
  for (bool isBusy = false;; co_await UnscaledSeconds(kPause)) {
    const auto isTaken = std::make_shared<bool>();
    const Promise<CloudResult> entered = TryToAcquire(product, isTaken);
    co_await Until([&] { return !entered.IsPending() || isLate(); });
    if (!entered.IsPending()) isBusy = *isTaken;
    // The device that held the lock may have bought the product. It saves the purchase before it releases the lock.
    const Promise<> heard = OnceOnly::Download();
    co_await Until([&] { return !heard.IsPending() || isLate(); });
    if (isBought()) co_return answer.Resolve(PurchaseFailure::BoughtElsewhere);
    if (!isBusy) co_return answer.Resolve(std::nullopt);
    if (isLate()) co_return answer.Resolve(PurchaseFailure::Busy);
  }
}

}  // namespace

Answer PurchaseLock::Acquire(const std::string& product, std::function<bool()> isBought) {
  const Answer answer;
  RunFor(Forever(), WaitForTurn(product, std::move(isBought), answer));
  return answer;
}

void PurchaseLock::Release(const std::string& product) {
  const auto attempt = [product, place = Place()](Transaction& transaction) {
    LockEntries entries = LockEntriesIn(transaction.Get(place));
    const auto own = entries.find(product);
    if (own == entries.end() || own->second.by != Installation::Name()) return transaction.Cancel();
    entries.erase(own);
    transaction.Merge(place, {{ProgressDocuments::PurchaseLocksField, Json::Write(entries)}});
  };
  // If this fails, the entry ends by itself after `kMinutesToPay`.
  Documents::Transact(attempt).Then(Forever(), [](CloudResult) {});
}
