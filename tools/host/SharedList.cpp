#include "tools/host/SharedList.h"

#include <algorithm>

#include "engine/cloud/DocumentWire.h"

ListQuestion::ListQuestion(DocumentSelection answered) : common(std::move(answered)) {
  // Limits are rounded up to a multiple of this. So players who ask for different numbers of documents can share one
  // list.
  constexpr size_t kStep = 100;
  own.limit = common.limit;
  if (common.limit) common.limit = (*common.limit + kStep - 1) / kStep * kStep;
  if (common.order.empty() || common.order.front().direction != Sorted::Down) return;
  const auto isOwn = [&](const DocumentSelection::Filter& filter) {
    return filter.field == common.order.front().field && (filter.test == Is::Above || filter.test == Is::AtLeast);
  };
  std::ranges::copy_if(common.filters, std::back_inserter(own.filters), isOwn);
  std::erase_if(common.filters, isOwn);
}

SharedList::SharedList(DocumentStore& store, const DocumentSelection& common, std::string cursor)
    : cursor(std::move(cursor)) {
  DocumentList found = store.Read(common, std::nullopt);
  for (const Document& document : store.AsSeenBy(common, "", std::move(found.documents))) {
    Document key{CloudResult::Found, document.path, Fields()};
    if (!common.order.empty()) key.content = Fields{{common.order.front().field, document[common.order.front().field]}};
    entries.push_back({std::move(key), DocumentWire::Write(document).ToText()});
  }
}

std::string SharedList::TextFor(DocumentStore& store, const std::string& user, const DocumentSelection& own) const {
  std::vector<std::string> documents;
  for (const auto& [key, text] : entries) {
    if (documents.size() >= own.limit.value_or(SIZE_MAX)) break;
    if (!own.Fits(key)) continue;
    documents.push_back(text);
    const bool isHis = store.Rules().HasLongFields(key.Collection()) && store.Rules().MightWrite(user, key.path);
    if (!isHis) continue;
    for (const Document& whole : store.RowsAt({key.path})) documents.back() = DocumentWire::Write(whole).ToText();
  }
  return DocumentWire::WriteWhole(documents, cursor);
}

std::shared_ptr<const SharedList> SharedLists::Ask(const std::string& question, Time::time_point came,
                                                   const std::function<SharedList()>& look) {
  constexpr size_t kMaxKept = 20;
  std::shared_ptr<Entry> entry;
  {
    const std::scoped_lock lock(mutex);
    if (entries.size() >= kMaxKept && !entries.contains(question)) entries.clear();
    std::shared_ptr<Entry>& known = entries[question];
    if (!known) known = std::make_shared<Entry>();
    entry = known;
  }
  const std::scoped_lock lock(entry->mutex);
  if (!entry->list || entry->begun <= came) {
    const Time::time_point now = Time::now();
    entry->list = std::make_shared<const SharedList>(look());
    entry->begun = now;
  }
  return entry->list;
}
