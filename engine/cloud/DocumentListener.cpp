#include "engine/cloud/DocumentListener.h"

#include "engine/time/Clock.h"

namespace {

constexpr double kRetrySeconds = 1;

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

}  // namespace

bool DocumentListener::TakeTurn() {
  if (!stale || beingRead || Clock::SinceStart() < notBefore) return false;
  stale = false;
  beingRead = true;
  return true;
}

void DocumentListener::Hear(DocumentList reading) {
  beingRead = false;
  if (!reading.IsFound()) {
    stale = true;
    notBefore = Clock::SinceStart() + kRetrySeconds;
    return;
  }
  const bool isFirst = !heard;
  DocumentChanges changes = Compare(std::move(heard).value_or(std::vector<Document>()), std::move(reading.documents));
  changes.isFirst = isFirst;
  heard = changes.all;
  const bool differs = !changes.added.empty() || !changes.modified.empty() || !changes.removed.empty();
  if (!stopped && (isFirst || differs)) hear(changes);
}
