#include "tools/host/Holdings.h"

#include <algorithm>
#include <mutex>

#include "engine/objects/Strings.h"
#include "tools/host/HttpServer.h"

struct Holdings::Books {
  using Holders = StringMap<size_t>;

  static size_t HeldBy(const Holders& holders, const std::string& name) {
    const auto his = holders.find(name);
    return his == holders.end() ? 0 : his->second;
  }
  static void GiveBack(Holders& holders, const std::string& name, size_t amount) {
    const auto his = holders.find(name);
    if (his == holders.end()) return;
    his->second -= amount;
    if (his->second == 0) holders.erase(his);
  }

  const size_t most;
  const size_t mostEach;
  std::mutex mutex;
  size_t held = 0;
  Holders addresses;
  Holders households;
};

Holdings::Holdings(size_t most, size_t mostEach) : books(new Books{.most = most, .mostEach = mostEach}) {}

std::shared_ptr<const void> Holdings::Take(const std::string& address, const std::string& household, size_t amount) {
  constexpr size_t kShare = 8;
  const std::scoped_lock lock(books->mutex);
  // The less is left, the less of it for one, so that it takes very many to use up all.
  const size_t left = books->most - books->held;
  const size_t mostHis = std::min(books->mostEach, std::max(left / kShare, amount));
  if (amount > left) return nullptr;
  if (!HttpServer::IsOwnMachine(address) && Books::HeldBy(books->addresses, address) + amount > mostHis) return nullptr;
  // A household that holds nothing may have more than its share, or it could never have much at once.
  const size_t atHome = Books::HeldBy(books->households, household);
  if (!household.empty() && atHome > 0 && atHome + amount > mostHis / kShare) return nullptr;
  books->held += amount;
  books->addresses[address] += amount;
  if (!household.empty()) books->households[household] += amount;
  const auto giveBack = [books = books, address, household, amount](const void*) {
    const std::scoped_lock lock(books->mutex);
    books->held -= amount;
    Books::GiveBack(books->addresses, address, amount);
    Books::GiveBack(books->households, household, amount);
  };
  return {books.get(), giveBack};
}
