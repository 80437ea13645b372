#include "engine/cloud/DocumentCache.h"

namespace {

// On a busy server, a game hears of tens of thousands of players within hours. With all of them in the cache, each list
// of players would take a second to store.
constexpr int kMaxCopies = 3000;
// Looking for the oldest copies takes longer than storing one. So it is done only after this many documents.
constexpr size_t kHeardBetweenLooks = 300;

// Whether the cached copy stays instead of the document that a selection has returned. A query returns long fields as
// null, so its documents must not replace cached ones of the same version.
bool Stays(const Document& copy, const Document& document, const DocumentSelection& selection) {
  return copy.version == document.version && (selection.id.empty() || copy.content == document.content);
}

}  // namespace

void DocumentCache::Keep(const DocumentSelection& selection, const DocumentList& answer) try {
  if (!answer.IsFound()) return;
  Sqlite::Transaction transaction(table.Database());
  std::map<std::string, Document> held;
  for (const Document& copy : table.Rows(selection)) held[copy.path] = copy;
  for (const Document& document : answer) {
    const auto copy = held.extract(document.path);
    if (!copy || !Stays(copy.mapped(), document, selection)) table.Put(document);
  }
  const bool wasCut = selection.limit && answer.documents.size() >= *selection.limit;
  for (const auto& [path, copy] : held) {
    if (!wasCut && selection.Fits(copy)) table.Erase(path);
  }
  if (!selection.id.empty() && answer.documents.empty()) table.Put({.path = selection.collection + "/" + selection.id});
  DeleteOldest(answer.documents.size());
  transaction.Commit();
} catch (const Sqlite::Error& error) {
  table.StartNewFileIfDamaged(error);
}

void DocumentCache::Keep(const DocumentSelection& selection, const DocumentNews& news) try {
  if (news.isWhole) return Keep(selection, DocumentList{news.result, news.fitting});
  if (news.fitting.empty() && news.gone.empty()) return;
  Sqlite::Transaction transaction(table.Database());
  for (const Document& document : news.fitting) {
    const std::optional<Document> copy = table.Find(document.path);
    if (!copy || !Stays(*copy, document, selection)) table.Put(document);
  }
  for (const std::string& path : news.gone) {
    const std::optional<Document> copy = table.Find(path);
    if (copy && selection.Fits(*copy)) table.Erase(path);
    if (!selection.id.empty()) table.Put({.path = path});
  }
  DeleteOldest(news.fitting.size());
  transaction.Commit();
} catch (const Sqlite::Error& error) {
  table.StartNewFileIfDamaged(error);
}

void DocumentCache::DeleteOldest(size_t heard) {
  heardSinceLook += heard;
  if (heardSinceLook < kHeardBetweenLooks) return;
  table.KeepLatest(kMaxCopies);
  heardSinceLook = 0;
}

void DocumentCache::Keep(const DocumentCommit& commit) try {
  Sqlite::Transaction transaction(table.Database());
  for (const DocumentWrite& write : commit.writes) {
    const bool keepsFields = write.kind == WriteKind::Merge || write.kind == WriteKind::Update;
    const std::optional<Document> copy = keepsFields ? table.Find(write.path) : Document{.path = write.path};
    // Without a cached copy, the fields that this write doesn't change are unknown.
    if (!copy) continue;
    std::optional<Document> written = write.ApplyTo(*copy, commit.serverTime);
    if (!written) continue;
    // The database's new version isn't known here. No document in the database has the version -1, so the next read
    // replaces the copy.
    if (written->IsFound()) written->version = -1;
    table.Put(*written);
  }
  transaction.Commit();
} catch (const Sqlite::Error& error) {
  table.StartNewFileIfDamaged(error);
}

DocumentList DocumentCache::Read(const DocumentSelection& selection) try {
  std::vector<Document> rows = table.Rows(selection);
  if (rows.empty() && !selection.id.empty()) return {CloudResult::Offline};
  return {.documents = selection.Pick(std::move(rows))};
} catch (const Sqlite::Error& error) {
  table.StartNewFileIfDamaged(error);
  return {CloudResult::Failed};
}

void DocumentCache::Clear() try { table.Clear(); } catch (const Sqlite::Error& error) {
  table.StartNewFileIfDamaged(error);
}
