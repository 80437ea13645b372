#include "tools/host/Holdings.h"

#include <algorithm>
#include <mutex>

#include "engine/objects/Strings.h"
#include "tools/host/HttpServer.h"

struct Holdings::Books {
  const size_t most;
  const size_t mostEach;
  std::mutex mutex;
  size_t held = 0;
  StringMap<size_t> heldBy;
};

Holdings::Holdings(size_t most, size_t mostEach) : books(new Books{.most = most, .mostEach = mostEach}) {}

std::shared_ptr<const void> Holdings::Take(const std::string& address, size_t amount) {
  const std::scoped_lock lock(books->mutex);
  size_t& his = books->heldBy[address];
  // The less is left, the less of it for one, so that it takes very many to use up all.
  constexpr size_t kShare = 8;
  const size_t left = books->most - books->held;
  const size_t mostHis = std::min(books->mostEach, std::max(left / kShare, amount));
  const bool isLeft = amount <= left && (HttpServer::IsOwnMachine(address) || his + amount <= mostHis);
  if (isLeft) {
    books->held += amount;
    his += amount;
  }
  if (his == 0) books->heldBy.erase(address);
  if (!isLeft) return nullptr;
  const auto giveBack = [books = books, address, amount](const void*) {
    const std::scoped_lock lock(books->mutex);
    books->held -= amount;
    const auto entry = books->heldBy.find(address);
    if (entry == books->heldBy.end()) return;
    entry->second -= amount;
    if (entry->second == 0) books->heldBy.erase(entry);
  };
  return {books.get(), giveBack};
}
