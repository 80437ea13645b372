#include "tools/host/SharedNews.h"

#include "engine/cloud/FieldJson.h"
#include "engine/objects/Strings.h"

namespace {

constexpr size_t kMostBytesOnShelf = 2 << 20;

}  // namespace

DocumentNews SharedNews::Read(DocumentStore& store, const DocumentSelection& selection, const std::string& user,
                              const std::string& cursor, const std::string& seen) {
  // Taken before the store is read, so that what comes meanwhile is told again rather than not at all.
  const std::string present = log.Present();
  std::optional<ChangeLog::Changes> changes;
  if (log.Knows(seen)) changes = log.In(selection.collection, cursor);
  if (!changes || changes->documents.size() > DocumentStore::kMostNews || !store.Rules().Answered(selection, user)) {
    DocumentNews news = store.ReadNews(selection, user, ChangeLog::ForStore(cursor));
    if (!present.empty()) news.cursor = present;
    return news;
  }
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
  // His own he sees whole.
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
  if (shelf.bytes > kMostBytesOnShelf) {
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
  // As a stranger sees them.
  for (Document& document : store.Shown(selection, "", store.RowsAt(paths))) found[document.path] = std::move(document);
  for (auto& [path, document] : found) {
    shelf.bytes += path.size() + FieldJson::Write(document.content).ToText().size();
    (selection.id.empty() ? shelf.listed : shelf.whole)[path] = {std::make_shared<const Document>(std::move(document)),
                                                                 step};
  }
}
