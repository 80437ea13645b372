/*
 * Answers tests from copies in memory where it can, and reads the store only when a copy is absent
 * or fails. The mutex is held neither during a test nor during a read.
 */
#include "tools/host/FreshCopies.h"

namespace {

constexpr size_t kMaxCopies = 100'000;

}  // namespace

bool FreshCopies::Holds(DocumentStore& store, const std::string& path, const Test& test) {
  std::unique_lock lock(mutex);
  const auto known = copies.find(path);
  const std::shared_ptr<const Document> copy = known == copies.end() ? nullptr : known->second;
  const uint64_t before = changes;
  lock.unlock();
  if (copy && test(*copy)) return true;

  DocumentList found = store.Read(DocumentSelection::Of(path), std::nullopt);
  if (found.documents.empty() || !test(found.documents.front())) return false;
  lock.lock();
  if (copies.size() >= kMaxCopies) copies.clear();
  // A Forget during the read has raised `changes`, so what was read may already be outdated: it
  // answers this call but isn't kept.
  if (before == changes) copies[path] = std::make_shared<const Document>(std::move(found.documents.front()));
  return true;
}

void FreshCopies::Forget(const ChangedPlaces& changed) {
  if (!changed.isAll && changed.places.empty()) return;
  const std::scoped_lock lock(mutex);
  ++changes;
  if (changed.isAll) copies.clear();
  for (const std::string& path : changed.places) copies.erase(path);
}
