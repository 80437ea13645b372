#include "engine/cloud/DocumentListener.h"

#include <algorithm>
#include <unordered_map>

#include "engine/time/Clock.h"

namespace {

constexpr double kRetrySeconds = 1;
constexpr double kMaxRefusalPause = 60;
// These two limit how much a listener loads when many players keep changing its documents. On average it loads one
// document every 0.1 s. After a quiet time it can load 300 without a pause, which is 30 s at that rate.
constexpr double kSecondsPerDocument = 0.1;
constexpr double kMaxBudgetSeconds = 30;

DocumentChanges Compare(const std::vector<Document>& before, std::vector<Document> now) {
  DocumentChanges changes{.all = std::move(now)};
  std::map<std::string_view, int64_t> unmet;
  for (const Document& document : before) unmet[document.path] = document.version;
  for (const Document& document : changes.all) {
    const auto known = unmet.extract(document.path);
    if (!known) {
      changes.added.push_back(document);
    } else if (known.mapped() != document.version) {
      changes.modified.push_back(document);
    }
  }
  for (const Document& document : before) {
    if (unmet.contains(document.path)) changes.removed.push_back(document);
  }
  return changes;
}

// Works out the changes from news that have only the changed documents. `all` is what the listener saw last. It can be
// long, so only the changed documents are sorted.
DocumentChanges Patch(std::vector<Document> all, const DocumentNews& news, const DocumentSelection& selection) {
  std::unordered_map<std::string_view, const Document*> told;
  for (const std::string& path : news.gone) told[path] = nullptr;
  for (const Document& document : news.fitting) told[document.path] = &document;

  DocumentChanges changes;
  std::erase_if(all, [&](const Document& held) {
    const auto found = told.extract(held.path);
    if (!found || (found.mapped() && found.mapped()->version == held.version)) return false;
    (found.mapped() ? changes.modified : changes.removed).push_back(found.mapped() ? *found.mapped() : held);
    return true;
  });
  for (const auto& [path, document] : told) {
    if (document) changes.added.push_back(*document);
  }
  const auto isBefore = [&](const Document& a, const Document& b) { return selection.IsBefore(a, b); };
  for (std::vector<Document>* const list : {&changes.added, &changes.modified}) {
    std::ranges::sort(*list, isBefore);
    for (const Document& document : *list) all.insert(std::ranges::upper_bound(all, document, isBefore), document);
  }
  changes.all = std::move(all);
  return changes;
}

}  // namespace

bool DocumentListener::TryBeginRead() {
  if (!stale || beingRead || Clock::SinceStart() < notBefore) return false;
  stale = false;
  beingRead = true;
  return true;
}

void DocumentListener::ReadLater() {
  stale = true;
  beingRead = false;
}

// Returns true if the news take a document out of a query that has reached its limit, or move one behind the last. Only
// the database knows which document comes next, so the whole query must be read again.
bool DocumentListener::NeedsFullRead(const DocumentNews& news) const {
  if (!selection.limit || heard.size() < *selection.limit) return false;
  const auto isHeard = [this](const std::string& path) { return std::ranges::count(heard, path, &Document::path) > 0; };
  const auto sinks = [&](const Document& now) { return isHeard(now.path) && selection.IsBefore(heard.back(), now); };
  return std::ranges::any_of(news.gone, isHeard) || std::ranges::any_of(news.fitting, sinks);
}

void DocumentListener::PauseAfter(size_t documents) {
  budgetUsedUntil = std::max(budgetUsedUntil, Clock::SinceStart()) + double(documents) * kSecondsPerDocument;
  notBefore = budgetUsedUntil - kMaxBudgetSeconds;
}

void DocumentListener::PauseAfterFailure(CloudResult result) {
  stale = true;
  notBefore = Clock::SinceStart() + kRetrySeconds;
  if (result != CloudResult::Refused) return;
  const bool isNews = refusalPause == 0;
  refusalPause = std::clamp(2 * refusalPause, kRetrySeconds, kMaxRefusalPause);
  notBefore = Clock::SinceStart() + refusalPause;
  if (isNews && !stopped) tellRefusal();
}

void DocumentListener::RetryNow() {
  if (std::exchange(refusalPause, 0) > 0) notBefore = 0;
}

void DocumentListener::ApplyNews(DocumentNews news) {
  beingRead = false;
  if (!news.IsFound()) return PauseAfterFailure(news.result);
  refusalPause = 0;
  if (!news.isWhole && NeedsFullRead(news)) {
    stale = true;
    return cursor.clear();
  }
  cursor = news.cursor;
  if (hasHeard) PauseAfter(news.fitting.size());
  DocumentChanges changes;
  if (news.isWhole) {
    changes = Compare(heard, std::move(news.fitting));
  } else if (selection.limit) {
    changes = Compare(heard, selection.Pick(Patch(heard, news, selection).all));
  } else {
    changes = Patch(std::move(heard), news, selection);
  }
  changes.isFirst = !std::exchange(hasHeard, true);
  changes.isWhole = news.isWhole;
  const bool differs = !changes.added.empty() || !changes.modified.empty() || !changes.removed.empty();
  if (!stopped && (changes.isFirst || differs)) hear(changes);
  heard = std::move(changes.all);
}
