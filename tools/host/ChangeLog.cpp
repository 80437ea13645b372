#include "tools/host/ChangeLog.h"

#include <algorithm>
#include <random>

#include "engine/objects/Strings.h"

namespace {

// The maximum number of changes that are kept for one collection. Players who have missed more ask the database.
constexpr size_t kMaxInPlace = 1000;
// The maximum for all collections together. That many take some 40 MB.
constexpr size_t kMaxChanges = 300'000;

}  // namespace

ChangeLog::ChangeLog() : name(Concat(kSign, std::random_device()(), "-", std::random_device()(), "-")) {}

void ChangeLog::Add(const ChangedPlaces& changed) {
  const std::scoped_lock lock(mutex);
  storeCursor = changed.cursor;
  if (!changed.isAll && changed.places.empty()) return;
  ++step;
  if (changed.isAll) {
    collections.clear();
    count = 0;
    floor = step;
  }
  for (const std::string& path : changed.places) Note(path);
  if (count > kMaxChanges) ForgetOldest();
}

void ChangeLog::Note(const std::string& path) {
  const Document document{.path = path};
  Recent& recent = collections.try_emplace(document.Collection(), Recent{.since = floor}).first->second;
  count += 1 - std::erase_if(recent.changes, [id = document.Id()](const Change& one) { return one.id == id; });
  recent.changes.push_back({document.Id(), step});
  if (recent.changes.size() <= kMaxInPlace) return;
  recent.since = recent.changes.front().step;
  recent.changes.erase(recent.changes.begin());
  --count;
}

// Removes the collections that haven't changed for the longest time. Usually nobody follows them.
void ChangeLog::ForgetOldest() {
  std::vector<std::pair<uint64_t, std::string>> byAge;
  for (const auto& [collection, recent] : collections) byAge.emplace_back(recent.changes.back().step, collection);
  std::ranges::sort(byAge);
  for (const auto& [last, collection] : byAge) {
    if (count <= kMaxChanges / 2) break;
    floor = last;
    count -= collections.extract(collection).mapped().changes.size();
  }
}

std::string ChangeLog::Cursor() const { return storeCursor.empty() ? "" : Concat(storeCursor, name, step); }

std::string ChangeLog::Present() const {
  const std::scoped_lock lock(mutex);
  return Cursor();
}

uint64_t ChangeLog::Step() const {
  const std::scoped_lock lock(mutex);
  return step;
}

std::optional<uint64_t> ChangeLog::StepOf(const std::string& cursor) const {
  const size_t sign = cursor.find(kSign);
  if (sign == cursor.npos || cursor.compare(sign, name.size(), name) != 0) return {};
  const std::optional<int64_t> number = Json::Node(cursor.substr(sign + name.size())).AsInteger();
  return number > 0 && uint64_t(*number) <= step ? std::optional(uint64_t(*number)) : std::nullopt;
}

bool ChangeLog::Knows(const std::string& cursor) const {
  const std::scoped_lock lock(mutex);
  return StepOf(cursor).has_value();
}

std::span<const ChangeLog::Change> ChangeLog::After(uint64_t since, const Recent& recent) {
  const auto first = std::ranges::upper_bound(recent.changes, since, {}, &Change::step);
  return {first, recent.changes.end()};
}

std::optional<ChangedPlaces> ChangeLog::Since(const std::string& cursor, const std::vector<std::string>& asked) const {
  const std::scoped_lock lock(mutex);
  const std::optional<uint64_t> since = StepOf(cursor);
  if (!since || since < floor) return {};
  ChangedPlaces changed{.cursor = Cursor()};
  for (const std::string& place : asked) {
    const DocumentSelection parts = IsDocumentPath(place) ? DocumentSelection::Of(place) : DocumentSelection{place};
    const auto known = collections.find(parts.collection);
    if (known == collections.end()) continue;
    const auto isAsked = [&](const Change& one) { return parts.id.empty() || one.id == parts.id; };
    // If some changes after the cursor have been removed, one of them may have been in this place. Then report the
    // place too.
    if (known->second.since > since || std::ranges::any_of(After(*since, known->second), isAsked))
      changed.places.push_back(place);
  }
  return changed;
}

std::optional<ChangeLog::Changes> ChangeLog::In(const std::string& collection, const std::string& cursor) const {
  const std::scoped_lock lock(mutex);
  const std::optional<uint64_t> since = StepOf(cursor);
  if (!since || since < floor) return {};
  Changes found{.cursor = Cursor()};
  const auto known = collections.find(collection);
  if (known == collections.end()) return found;
  if (known->second.since > since) return {};
  const std::span<const Change> changes = After(*since, known->second);
  found.documents.assign(changes.begin(), changes.end());
  return found;
}

uint64_t ChangeLog::LastChangeOf(const std::string& path) const {
  const std::scoped_lock lock(mutex);
  const Document document{.path = path};
  const auto known = collections.find(document.Collection());
  if (known == collections.end()) return floor;
  const auto change = std::ranges::find(known->second.changes, document.Id(), &Change::id);
  return change == known->second.changes.end() ? known->second.since : change->step;
}
