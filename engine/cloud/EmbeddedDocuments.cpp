/*
 * Keeps documents, each collection's latest version, deletions, receipts and seed digests as
 * tables of one SQLite file. Writes go through Change, which offers the next version, lets the
 * caller decide on the rows it has read, and stores the result in the same transaction. Readers
 * bring a cursor back, and the version in it selects what was written or deleted since then.
 * Queries run over an index from CreateIndexes where one fits, and otherwise over the plain table.
 * Methods that catch a database error give it to MendAfter, which may rebuild the file, and then
 * throw it on.
 */
#include "engine/cloud/EmbeddedDocuments.h"

#include <algorithm>

#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

namespace {

// How many rows a query reads beyond its limit if they all have the same value in the first field of the order. The
// other fields then decide which of them come first.
constexpr size_t kMaxTies = 1000;

std::string Quoted(std::string_view text) { return Concat("'", Strings::Replace(std::string(text), "'", "''"), "'"); }

// CREATE INDEX takes no bound parameters, and SQLite uses an index on an expression only if the
// query has the same expression. Both are therefore built here: "score" gives json_extract(fields,
// '$."score"'). The inner quotes keep a dot in a name from being read as a step in the path.
std::string ValueOf(const std::string& field) {
  return Concat("json_extract(fields, ", Quoted(Concat("$.\"", field, "\"")), ")");
}

// Without a field, sorts by id. Shorter ids come first, so that numbers are in order: "9" before "10".
std::string OrderBy(const std::string& field) {
  // The id decides between equal values. RowsBy orders by the same text that CreateIndexes puts
  // into the index, so SQLite can read the rows in order instead of sorting them.
  return field.empty() ? "length(id), id" : Concat(ValueOf(field), " DESC, id");
}

}  // namespace

EmbeddedDocuments::EmbeddedDocuments(std::filesystem::path file, DocumentRules rules, Sqlite::Flush flush)
    : DocumentStore(std::move(rules)), table(std::move(file), flush) {}

// Runs the CREATE statements at the first use, and again after Mend has reset `prepared`. The flag
// is set last, so if a statement throws, the next call starts over, which IF NOT EXISTS allows.
Sqlite& EmbeddedDocuments::Database() {
  Sqlite& database = table.Database();
  if (prepared) return database;
  // This table has the version of each collection's last change. That is how other processes notice a change.
  database.Run("CREATE TABLE IF NOT EXISTS collections (path TEXT PRIMARY KEY NOT NULL, version INTEGER NOT NULL)");
  database.Run("CREATE INDEX IF NOT EXISTS changes ON collections (version)");
  // PathsSince names this index with INDEXED BY, so its query fails if the index is missing. As
  // the id is in the index too, that query doesn't have to read the documents' rows.
  database.Run("CREATE INDEX IF NOT EXISTS news ON documents (collection, version, id)");
  database.Run(
      "CREATE TABLE IF NOT EXISTS deleted (collection TEXT NOT NULL, id TEXT NOT NULL, version INTEGER NOT NULL, "
      "PRIMARY KEY (collection, id))");
  // The key is a text, so SQLite keeps a separate rowid for each row. Tidy relies on that as the
  // order of writing.
  database.Run("CREATE TABLE IF NOT EXISTS receipts (sender TEXT PRIMARY KEY NOT NULL, number INTEGER NOT NULL)");
  database.Run("CREATE TABLE IF NOT EXISTS seeds (digest TEXT PRIMARY KEY NOT NULL)");
  prepared = true;
  return database;
}

// The flag is cleared before the repair begins, so an error within Mend doesn't start another one.
// IsDamage is asked first, so other errors leave the flag as it is.
void EmbeddedDocuments::MendAfter(const Sqlite::Error& error) {
  // Repair the file only once. If it seems damaged again, the cause may be something else.
  if (error.IsDamage() && std::exchange(mends, false)) Mend();
}

// Copies all rows that can still be read to a new file. Leaves out the list of seeds, so that the next start adds the
// seeds' missing documents again.
void EmbeddedDocuments::Mend() {
  std::map<std::pair<std::string, std::string>, std::pair<int64_t, std::string>> documents;
  std::map<std::string, int64_t> newest;
  std::map<std::string, int64_t> receipts;
  Sqlite& damaged = table.Database();
  damaged.ReadAll("documents", [&](const Sqlite::Statement& row) {
    const std::string collection(row.Text(0));
    documents.try_emplace({collection, std::string(row.Text(1))}, row.Integer(2), row.Text(3));
    // The collections' versions are worked out from the documents: rows with versions 4 and 9 give
    // 9. The old table of collections isn't read, and deletions aren't carried over.
    newest[collection] = std::max(newest[collection], row.Integer(2));
  });
  damaged.ReadAll("receipts", [&](const Sqlite::Statement& row) { receipts.emplace(row.Text(0), row.Integer(1)); });
  const int32_t number = damaged.UserVersion();
  table.StartNewFile();
  // These indexes are only in the old file, and a query that names one of them would fail. Until
  // CreateIndexes is called again, Rows reads the plain table.
  indexes.clear();
  prepared = false;

  Sqlite::Transaction transaction(Database());
  // The new number makes VersionAt refuse the old file's cursors: "3 17" doesn't begin with "4 ".
  // They must not be accepted, because deletions are lost and the versions may now be lower than
  // before.
  Database().SetUserVersion(number + 1);
  for (const auto& [place, row] : documents) {
    Database().Run("INSERT INTO documents VALUES (?, ?, ?, ?)", place.first, place.second, row.first, row.second);
  }
  for (const auto& [collection, version] : newest) {
    Database().Run("INSERT INTO collections VALUES (?, ?)", collection, version);
  }
  for (const auto& [sender, last] : receipts) Database().Run("INSERT INTO receipts VALUES (?, ?)", sender, last);
  transaction.Commit();
}

void EmbeddedDocuments::CreateIndexes(const Json::Node& wanted) {
  for (const Json::Node& collection : wanted) {
    const auto add = [&](const std::string& equal, const std::string& sorted) {
      const std::string columns = Concat(equal.empty() ? "" : ValueOf(equal) + ", ", OrderBy(sorted));
      // The name depends only on the collection and the columns. The same wish thus finds its
      // index again at the next start, while a changed one gets a new name and leaves the old
      // index to DropOthers.
      const std::string name = Concat("by_", Crypto::Hex(Crypto::Md5(Concat(collection.Key(), " ", columns))));
      indexes.push_back({name, collection.Key(), equal, sorted});
      // The index has only this collection's rows, so SQLite can use it only for a query with the
      // same condition. That is why RowsBy writes the collection into its text instead of binding
      // it.
      Database().Run(Concat("CREATE INDEX IF NOT EXISTS ", name, " ON documents (", columns,
                            ") WHERE collection = ", Quoted(collection.Key())));
    };
    for (const Json::Node& field : collection["equal"]) add(field.Text(), "");
    for (const Json::Node& field : collection["sorted"])
      field.IsList() ? add(field[0].Text(), field[1].Text()) : add("", field.Text());
  }
  DropOthers();
}

// Deletes the indexes that are no longer used, because each one makes every write slower.
void EmbeddedDocuments::DropOthers() {
  // The names are collected first, because SQLite refuses to drop an index while a statement on
  // the same connection is still reading.
  std::vector<std::string> others;
  for (auto row = Database().Ask("SELECT name FROM sqlite_master WHERE type = 'index' AND name GLOB 'by_*'");
       row.Next();) {
    if (std::ranges::count(indexes, row.Text(0), &Index::name) == 0) others.emplace_back(row.Text(0));
  }
  for (const std::string& name : others) Database().Run("DROP INDEX IF EXISTS " + name);
}

// Only texts count, because RowsBy binds the value as a text, and in this comparison SQLite treats
// the text '5' and the number 5 as different. The result points into the selection's filters and
// is valid only as long as they are.
const DocumentSelection::Filter* EmbeddedDocuments::Index::Sought(const DocumentSelection& selection) const {
  const auto isSought = [this](const DocumentSelection::Filter& filter) {
    return filter.field == equal && filter.test == Is::Equal && filter.value.GetKind() == FieldValue::Kind::Text;
  };
  const auto found = std::ranges::find_if(selection.filters, isSought);
  return found == selection.filters.end() ? nullptr : &*found;
}

// Whether the index leads to all documents that the selection would pick.
bool EmbeddedDocuments::Index::Serves(const DocumentSelection& selection) const {
  const DocumentSelection::Filter* const sought = equal.empty() ? nullptr : Sought(selection);
  if (selection.collection != collection || (!equal.empty() && !sought)) return false;
  // Such an index leads to all rows with the sought value. RowsBy applies no further filters, so
  // it may also return rows that the others would exclude.
  if (sorted.empty()) return true;
  // A filter such as "score > 100" changes nothing: the documents with the highest scores of all are also the highest
  // above 100.
  const auto leavesTheBest = [&](const DocumentSelection::Filter& filter) {
    return &filter == sought || (filter.field == sorted && (filter.test == Is::Above || filter.test == Is::AtLeast));
  };
  // The index runs downwards and is read only about as far as the limit, so both the limit and
  // this order are needed. A filter such as "score < 100" rules it out: the first rows might all
  // be above 100, and the fitting ones would not be reached.
  return selection.limit && !selection.order.empty() && selection.order.front().field == sorted &&
         selection.order.front().direction == Sorted::Down && std::ranges::all_of(selection.filters, leavesTheBest);
}

// Expects that Serves has accepted the selection. With a second field in the order, LIMIT could
// cut off ties that this field has to decide. Without `sorted` the rows come by id, and a second
// filter could reject some of them, so that too few would be left.
bool EmbeddedDocuments::Index::Sorts(const DocumentSelection& selection) const {
  if (!selection.limit || selection.order.size() != 1) return false;
  const auto& [field, direction] = selection.order.front();
  return !sorted.empty() || (selection.filters.size() == 1 && field == kDocumentId && direction == Sorted::Up);
}

std::vector<Document> EmbeddedDocuments::Rows(const DocumentSelection& selection) try {
  const auto index = std::ranges::find_if(indexes, [&](const Index& one) { return one.Serves(selection); });
  return selection.id.empty() && index != indexes.end() ? RowsBy(*index, selection) : table.Rows(selection);
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

// Serves must have accepted the selection, because the limit and the sought filter are used here
// without a check. The result may have more rows than the limit.
std::vector<Document> EmbeddedDocuments::RowsBy(const Index& index, const DocumentSelection& selection) {
  const std::string key = index.sorted.empty() ? "0" : ValueOf(index.sorted);
  std::string ask = Concat("SELECT id, version, fields, ", key, " FROM documents INDEXED BY ", index.name,
                           " WHERE collection = ", Quoted(index.collection));
  if (!index.equal.empty()) ask += Concat(" AND ", ValueOf(index.equal), " = ?");
  ask += " ORDER BY " + OrderBy(index.sorted);
  if (index.Sorts(selection)) ask += Concat(" LIMIT ", *selection.limit);
  Sqlite::Statement row =
      index.equal.empty() ? Database().Ask(ask) : Database().Ask(ask, index.Sought(selection)->value.Text());
  std::vector<Document> documents;
  const size_t most = index.sorted.empty() ? SIZE_MAX : *selection.limit;
  // Reads beyond the limit while the value equals that of the row before. With a limit of 2 and
  // scores of 90, 80, 80 and 70, it returns three rows and stops at the 70.
  for (double last = 0; row.Next() && (documents.size() < most || row.Real(3) == last); last = row.Real(3)) {
    // With a limit of 10, this stops at 1010 rows. The subtraction comes after the check of the
    // size, so it can't go below zero, whereas most + kMaxTies would overflow for SIZE_MAX.
    if (documents.size() >= kMaxTies && documents.size() - kMaxTies >= most) break;
    documents.push_back(table.FromRow(index.collection, row));
  }
  return documents;
}

std::map<std::string, size_t> EmbeddedDocuments::SizesAt(const std::vector<std::string>& paths) try {
  std::map<std::string, size_t> sizes;
  for (const std::string& path : paths) {
    const DocumentSelection place = DocumentSelection::Of(path);
    Sqlite::Statement row = Database().Ask("SELECT length(fields) FROM documents WHERE collection = ? AND id = ?",
                                           place.collection, place.id);
    if (row.Next()) sizes[path] = row.Integer(0);
  }
  return sizes;
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

bool EmbeddedDocuments::HasSeed(const std::string& digest) try {
  return Database().Ask("SELECT 1 FROM seeds WHERE digest = ?", digest).Next();
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

void EmbeddedDocuments::NoteSeed(const std::string& digest) { Database().Run("REPLACE INTO seeds VALUES (?)", digest); }

void EmbeddedDocuments::Change(const Wanted& wanted, const Decide& decide) try {
  Sqlite::Transaction transaction(Database());
  // The version must be read within the transaction that stores the rows, or two writers could
  // take the same one. In an empty file it is 1.
  LockedRows held{.version = NewestVersion() + 1};
  // A path without a document still gets an entry, with the empty Document from Get. A sender
  // without a receipt gets none.
  for (const std::string& path : wanted.documents) held.documents[path] = Get(path);
  for (const std::string& path : wanted.versions) held.versions[path] = table.VersionOf(path);
  for (const std::string& sender : wanted.senders) {
    Sqlite::Statement row = Database().Ask("SELECT number FROM receipts WHERE sender = ?", sender);
    if (row.Next()) held.receipts[sender] = row.Integer(0);
  }
  const RowsToStore decided = decide(std::move(held));
  for (const auto& [path, one] : decided.documents) Store(one.first, one.second, decided.version);
  for (const auto& [sender, number] : decided.receipts) {
    Database().Run("REPLACE INTO receipts VALUES (?, ?)", sender, number);
  }
  transaction.Commit();
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

// A deletion raises the collection's version too, because NewestVersion and ChangedSince look for
// changes only in that table. The row in `deleted` then lets PathsSince report which document has
// gone.
void EmbeddedDocuments::Store(const Document& document, const std::string& text, int64_t version) {
  Database().Run("REPLACE INTO collections VALUES (?, ?)", document.Collection(), version);
  if (document.IsFound()) return table.Put(document, text);
  table.Erase(document.path);
  Database().Run("REPLACE INTO deleted VALUES (?, ?, ?)", document.Collection(), document.Id(), version);
}

std::string EmbeddedDocuments::CursorAt(int64_t version) { return Concat(Database().UserVersion(), " ", version); }

// The space is part of the mark, so that file 3 doesn't accept a cursor of file 31. A version
// beyond the newest is refused as well. If the rest is no integer, the empty optional counts as
// less than `newest` and is returned as it is.
std::optional<int64_t> EmbeddedDocuments::VersionAt(const std::string& cursor, int64_t newest) {
  const std::string mark = Concat(Database().UserVersion(), " ");
  if (!cursor.starts_with(mark)) return {};
  const std::optional<int64_t> version = Json::Node(cursor.substr(mark.size())).AsInteger();
  return version <= newest ? version : std::nullopt;
}

Document EmbeddedDocuments::Get(const std::string& path) { return table.Find(path).value_or(Document{.path = path}); }

int64_t EmbeddedDocuments::NewestVersion() {
  Sqlite::Statement last = Database().Ask("SELECT max(version) FROM collections");
  return last.Next() ? last.Integer(0) : 0;
}

// UNION drops duplicates, so a document that was deleted and written again comes only once, even
// if both tables have a row for it.
std::vector<std::string> EmbeddedDocuments::PathsSince(const std::string& collection, int64_t version) {
  Sqlite::Statement row = Database().Ask(
      "SELECT id FROM documents INDEXED BY news WHERE collection = ?1 AND version > ?2 "
      "UNION SELECT id FROM deleted WHERE collection = ?1 AND version > ?2",
      collection, version);
  std::vector<std::string> paths;
  while (row.Next()) paths.push_back(Concat(collection, "/", row.Text(0)));
  return paths;
}

DocumentNews EmbeddedDocuments::RowsSince(const DocumentSelection& selection, const std::string& cursor) try {
  // The newest version is read before the paths. A change that another process makes in between is
  // then reported twice at worst, but not missed.
  const int64_t newest = NewestVersion();
  const std::optional<int64_t> since = VersionAt(cursor, newest);
  DocumentNews news{.isWhole = !since, .cursor = CursorAt(newest)};
  if (!since) return news;
  const std::vector<std::string> paths = PathsSince(selection.collection, *since);
  news.isWhole = selection.id.empty() && paths.size() > kMaxNews;
  if (news.isWhole) return news;
  for (const std::string& path : paths) {
    // The selection's filters aren't applied here. A deleted document is passed on as an empty one
    // with its path, so that the reader learns of it.
    if (selection.id.empty() || path == selection.Place()) news.fitting.push_back(Get(path));
  }
  return news;
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

// Keeps only the latest receipts. REPLACE moves a sender's row to the end, so the first rows are from senders who have
// not written for the longest time.
bool EmbeddedDocuments::Tidy() try {
  constexpr int kMaxReceipts = 100'000;
  // If the highest rowid is 100,250, the rows up to 250 go. The gaps that REPLACE leaves count
  // too, so fewer than kMaxReceipts may stay. In an empty table max(rowid) is NULL, and nothing is
  // deleted.
  Database().Run("DELETE FROM receipts WHERE rowid <= (SELECT max(rowid) FROM receipts) - ?", kMaxReceipts);
  return false;
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

ChangedPlaces EmbeddedDocuments::ChangedIn(const std::string& collection, const std::string& cursor) try {
  const int64_t newest = NewestVersion();
  const std::optional<int64_t> since = VersionAt(cursor, newest);
  ChangedPlaces changed{.isAll = !since, .cursor = CursorAt(newest)};
  if (since && *since < newest) changed.places = PathsSince(collection, *since);
  changed.isAll |= changed.places.size() > kMaxNews;
  return changed;
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}

// First finds the collections with a newer version, then the changed paths in each. With `places`,
// a changed collection is listed itself if it was asked for. With null, all changed documents are
// listed, but no collections.
ChangedPlaces EmbeddedDocuments::ChangedSince(const std::string& cursor, const std::vector<std::string>* places) try {
  const int64_t newest = NewestVersion();
  const std::optional<int64_t> since = VersionAt(cursor, newest);
  ChangedPlaces changed{.isAll = !since, .cursor = CursorAt(newest)};
  if (!since || since == newest) return changed;

  std::vector<std::string> collections;
  for (auto row = Database().Ask("SELECT path FROM collections WHERE version > ?", *since); row.Next();) {
    collections.emplace_back(row.Text(0));
  }
  const auto isAsked = [places](const std::string& place) { return std::ranges::count(*places, place) > 0; };
  for (const std::string& collection : collections) {
    if (places && isAsked(collection)) changed.places.push_back(collection);
    for (std::string& path : PathsSince(collection, *since)) {
      if (!places || isAsked(path)) changed.places.push_back(std::move(path));
    }
  }
  return changed;
} catch (const Sqlite::Error& error) {
  MendAfter(error);
  throw;
}
