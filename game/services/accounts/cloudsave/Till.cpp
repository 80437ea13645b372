#include "game/services/accounts/cloudsave/Till.h"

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
// After this time another device may sell the product, because the game here may have been closed.
constexpr int kMinutesToPay = 3;
constexpr int kMinutesBetweenClocks = 3;

struct Customer {
  static void Describe(Description<Customer>& type) {
    type.Field("by", &Customer::by).Field("until", &Customer::until);
  }

  std::string by;
  // In Unix seconds.
  int64_t until = 0;
};

using Customers = std::map<std::string, Customer>;

DocumentRef Place() {
  const CollectionRef copy = Documents::In(ProgressDocuments::Root).At(DataSaveWithoutLogin::UserID()).In("Data");
  return copy.At(ProgressDocuments::GameOtherStringData);
}

Customers CustomersIn(const Document& copy) {
  Customers customers = Json::Read<Customers>(copy[ProgressDocuments::TillField].Text()).value_or(Customers());
  const DateTime now = GameUtilities::Now();
  // An entry that is valid for longer than possible comes from a device with a wrong clock.
  const int64_t latest = now.AddMinutes(kMinutesToPay + kMinutesBetweenClocks).Unix();
  std::erase_if(customers,
                [&](const auto& entry) { return entry.second.until < now.Unix() || entry.second.until > latest; });
  return customers;
}

Promise<CloudResult> TryToEnter(const std::string& product, const std::shared_ptr<bool>& isTaken) {
  const auto attempt = [=, place = Place()](Transaction& transaction) {
    const Document copy = transaction.Get(place);
    Customers customers = CustomersIn(copy);
    *isTaken = customers.contains(product) && customers[product].by != Installation::Name();
    if (*isTaken || !copy.IsFound()) return transaction.Cancel();
    customers[product] = {Installation::Name(), GameUtilities::Now().AddMinutes(kMinutesToPay).Unix()};
    transaction.Merge(place, {{ProgressDocuments::TillField, Json::Write(customers)}});
  };
  return Documents::Transact(attempt);
}

Routine WaitForTurn(std::string product, std::function<bool()> isBought, Answer answer) {
  const double end = Clock::Unscaled() + kLongestQueue;
  const auto isLate = [=] { return Clock::Unscaled() > end; };
  // If no answer comes, use the last one.
  for (bool isBusy = false;; co_await RealSeconds(kPause)) {
    const auto isTaken = std::make_shared<bool>();
    const Promise<CloudResult> entered = TryToEnter(product, isTaken);
    co_await Until([&] { return !entered.IsPending() || isLate(); });
    if (!entered.IsPending()) isBusy = *isTaken;
    // The device that has just left may have bought the product. It saves that before it leaves.
    const Promise<> heard = OnceOnly::Hear();
    co_await Until([&] { return !heard.IsPending() || isLate(); });
    if (isBought()) co_return answer.Resolve(PurchaseFailure::BoughtElsewhere);
    if (!isBusy) co_return answer.Resolve(std::nullopt);
    if (isLate()) co_return answer.Resolve(PurchaseFailure::Busy);
  }
}

}  // namespace

Answer Till::Enter(const std::string& product, std::function<bool()> isBought) {
  const Answer answer;
  RunFor(Forever(), WaitForTurn(product, std::move(isBought), answer));
  return answer;
}

void Till::Leave(const std::string& product) {
  const auto attempt = [product, place = Place()](Transaction& transaction) {
    Customers customers = CustomersIn(transaction.Get(place));
    const auto own = customers.find(product);
    if (own == customers.end() || own->second.by != Installation::Name()) return transaction.Cancel();
    customers.erase(own);
    transaction.Merge(place, {{ProgressDocuments::TillField, Json::Write(customers)}});
  };
  // If this fails, the entry ends by itself after `kMinutesToPay`.
  Documents::Transact(attempt).Then(Forever(), [](CloudResult) {});
}
