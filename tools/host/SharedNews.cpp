#include "tools/host/SharedNews.h"

#include "engine/cloud/FieldJson.h"
#include "engine/objects/Strings.h"

namespace {

constexpr size_t kMaxBytesOnShelf = 2 << 20;

}  // namespace

std::optional<ChangeLog::Changes> SharedNews::Ask(DocumentStore& store, const std::string& collection,
                                                  const std::string& cursor) const {
  ChangeLog::Changes found{.cursor = log.Present()};
  const ChangedPlaces changed = store.ChangedIn(collection, ChangeLog::StoreCursor(cursor));
  const ChangedPlaces unheard = store.ChangedIn(collection, ChangeLog::StoreCursor(found.cursor));
  if (changed.isAll || unheard.isAll) return {};
  const std::set<std::string> fresh(unheard.places.begin(), unheard.places.end());
  for (const std::string& path : changed.places)
    found.documents.push_back(
        {Document{.path = path}.Id(), fresh.contains(path) ? UINT64_MAX : log.LastChangeOf(path)});
  return found;
}

std::optional<DocumentNews> SharedNews::Read(DocumentStore& store, const DocumentSelection& selection,
                                             const std::string& user, const std::string& cursor,
                                             const std::string& seen) {
  if (!store.Rules().LimitQuery(selection, user)) return {};
  std::optional<ChangeLog::Changes> changes;
  if (log.Knows(seen)) changes = log.In(selection.collection, cursor);
  if (!changes && selection.id.empty()) changes = Ask(store, selection.collection, cursor);
  if (!changes || changes->documents.size() > DocumentStore::kMaxNews) return {};
  if (!selection.id.empty())
    std::erase_if(changes->documents, [&](const ChangeLog::Change& one) { return one.id != selection.id; });
  DocumentNews news{.cursor = changes->cursor};
  for (const auto& document : Fetch(store, selection, changes->documents)) {
    if (selection.Fits(*document)) {
      news.fitting.push_back(*document);
    } else {
      news.gone.push_back(document->path);
    }
  }
  // Players see their own document with all its fields.
  if (!store.Rules().HasLongFields(selection.collection)) return news;
  for (Document& document : news.fitting) {
    if (!store.Rules().MightWrite(user, document.path)) continue;
    for (Document& own : store.RowsAt({document.path})) document = std::move(own);
  }
  return news;
}

std::vector<std::shared_ptr<const Document>> SharedNews::Fetch(DocumentStore& store, const DocumentSelection& selection,
                                                               const std::vector<ChangeLog::Change>& changes) {
  std::vector<std::shared_ptr<const Document>> documents;
  if (changes.empty()) return documents;
  Shelf& shelf = shelves[std::hash<std::string>()(selection.collection) % shelves.size()];
  const std::scoped_lock lock(shelf.mutex);
  auto& copies = selection.id.empty() ? shelf.listed : shelf.whole;
  std::vector<std::string> outdated;
  for (const auto& [id, step] : changes) {
    std::string path = Concat(selection.collection, "/", id);
    const auto copy = copies.find(path);
    if (copy == copies.end() || copy->second.step < step) outdated.push_back(std::move(path));
  }
  if (!outdated.empty()) Fill(shelf, store, selection, outdated);
  for (const auto& [id, step] : changes) documents.push_back(copies.at(Concat(selection.collection, "/", id)).document);
  if (shelf.bytes > kMaxBytesOnShelf) {
    shelf.whole.clear();
    shelf.listed.clear();
    shelf.bytes = 0;
  }
  return documents;
}

void SharedNews::Fill(Shelf& shelf, DocumentStore& store, const DocumentSelection& selection,
                      const std::vector<std::string>& paths) const {
  const uint64_t step = log.Step();
  std::map<std::string, Document> found;
  for (const std::string& path : paths) found[path] = {.path = path};
  // Players share these copies, so they contain only what everybody may see.
  for (Document& document : store.AsSeenBy(selection, "", store.RowsAt(paths)))
    found[document.path] = std::move(document);
  for (auto& [path, document] : found) {
    shelf.bytes += path.size() + FieldJson::Write(document.content).ToText().size();
    (selection.id.empty() ? shelf.listed : shelf.whole)[path] = {std::make_shared<const Document>(std::move(document)),
                                                                 step};
  }
}
