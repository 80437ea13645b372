#include "tools/host/PostgresDocuments.h"

#include <algorithm>

#include "engine/cloud/FieldJson.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

namespace {

// How long a cursor is valid, which tells up to which change a client has read. Deleted documents are remembered twice
// as long.
constexpr int64_t kCursorSeconds = 24 * 3600;

constexpr size_t kMaxTies = 1000;

// These statements create what is missing in the database. A row of `documents` without fields is a deleted document.
// `sort_key` returns a number's value for sorting. Other values come before or after all numbers.
constexpr const char* kTables[] = {
    "SELECT pg_advisory_xact_lock(0, 0)",
    R"(CREATE TABLE IF NOT EXISTS documents (collection text COLLATE "C", id text COLLATE "C", version xid8 NOT NULL,
       fields jsonb, deleted timestamptz, PRIMARY KEY (collection, id)))",
    "CREATE TABLE IF NOT EXISTS receipts (sender text PRIMARY KEY, number bigint NOT NULL, at timestamptz NOT NULL)",
    "CREATE TABLE IF NOT EXISTS seeds (digest text PRIMARY KEY)",
    // PostgreSQL empties an unlogged table after a crash, and a standby server doesn't get its rows. The database then
    // gets a new mark, and all older cursors become invalid.
    "CREATE UNLOGGED TABLE IF NOT EXISTS epoch (one boolean PRIMARY KEY, mark uuid NOT NULL)",
    R"(CREATE OR REPLACE FUNCTION sort_key(value jsonb) RETURNS numeric LANGUAGE sql IMMUTABLE AS $$
       SELECT CASE WHEN jsonb_typeof(value) = 'number' THEN value::numeric
                   WHEN jsonb_typeof(value) IN ('null', 'boolean') THEN '-Infinity'
                   WHEN value IS NOT NULL THEN 'Infinity' END $$)",
};

constexpr std::pair<const char*, const char*> kIndexes[] = {
    {"changes", "(version)"},
    {"news", "(collection, version)"},
    {"deletions", "(deleted) WHERE deleted IS NOT NULL"},
};

// For a database that was restored from a dump. PostgreSQL numbers the transactions of a new installation from the
// start, so new documents would seem older than the restored ones. This gives the restored documents the versions 3 to
// 502, in their old order. The installation itself has already used these numbers.
constexpr const char* kRenumber =
    "UPDATE documents SET version = (2 + rank)::text::xid8 FROM (SELECT collection AS c, id AS i, ntile(500) OVER "
    "(ORDER "
    "BY version) AS rank FROM documents WHERE (SELECT version FROM documents ORDER BY version DESC LIMIT 1) >= "
    "pg_snapshot_xmax(pg_current_snapshot())) AS old WHERE collection = c AND id = i";

#define UNSEEN                                                                                     \
  "version >= pg_snapshot_xmin($1) AND version < pg_snapshot_xmax(pg_current_snapshot()) AND NOT " \
  "pg_visible_in_snapshot(version, $1)"

std::string StoredName(const std::string& field) { return field.starts_with('$') ? "$" + field : field; }

// Returns the SQL order for a value. Equal numbers are sorted by id. Values that are no numbers count as equal here,
// and DocumentSelection::Pick sorts them later.
std::string OrderBy(const std::string& value, Sorted direction) {
  return Concat("sort_key(", value, ")", direction == Sorted::Down ? " DESC" : "", ", (CASE WHEN jsonb_typeof(", value,
                ") = 'number' THEN id END)");
}

// The SQL query for a selection. It returns all documents that the selection wants, and a few more if SQL can't check a
// condition. DocumentSelection::Pick removes those. All names and values are parameters.
class Query {
 public:
  explicit Query(const DocumentSelection& selection) {
    sql = "SELECT id, version, fields FROM documents WHERE fields IS NOT NULL AND collection = " +
          Value(selection.collection);
    bool isExact = true;
    for (const DocumentSelection::Filter& filter : selection.filters) isExact &= Add(filter);
    if (selection.recentLimit && isExact) {
      // Sorts only ids and versions, and then reads the fields of the few documents that are left. "OFFSET 0" makes
      // PostgreSQL use the index of the filter.
      const std::string fitting = "SELECT id, version" + sql.substr(sql.find(" FROM"));
      sql = Concat("SELECT id, version, fields FROM documents WHERE collection = $1 AND id IN (SELECT id FROM (",
                   fitting, selection.filters.empty() ? "" : " OFFSET 0", ") AS fitting ORDER BY version DESC LIMIT ",
                   Value(Concat(*selection.recentLimit)), "::bigint)");
      return;
    }
    const bool isByIdAlone = selection.order.size() == 1 && selection.order.front().field == kDocumentId &&
                             selection.order.front().direction == Sorted::Up;
    if (isByIdAlone && selection.limit && isExact) {
      sql += Concat(" ORDER BY length(id), id LIMIT ", Value(Concat(*selection.limit)), "::bigint");
      return;
    }
    const auto isById = [](const DocumentSelection::Key& key) { return key.field == kDocumentId; };
    if (!selection.limit || !isExact || std::ranges::any_of(selection.order, isById)) return;

    std::vector<std::string> keys;
    for (const DocumentSelection::Key& key : selection.order) {
      keys.push_back(Field(key.field));
      sql += Concat(" AND sort_key(", keys.back(), ") IS NOT NULL");
    }
    std::string order = keys.empty() ? "id" : OrderBy(keys.front(), selection.order.front().direction);
    if (keys.size() > 1) order.resize(order.find(", (CASE"));
    sql += Concat(" ORDER BY ", order, " FETCH FIRST (", Value(Concat(*selection.limit)), "::bigint) ROWS WITH TIES");
    // Limits how many documents with the same value are read. Somebody could create thousands of them.
    sql = Concat("SELECT * FROM (", sql, ") AS first LIMIT ", *selection.limit + kMaxTies);
  }

  std::string sql;
  Postgres::Values values;

 private:
  std::string Value(std::string text) {
    values.push_back(std::move(text));
    return Concat("$", values.size());
  }
  std::string Field(const std::string& name) { return Concat("(fields -> ", Value(StoredName(name)), "::text)"); }

  // Adds a filter to the query. Returns false if SQL can't check the filter, which DocumentSelection::Pick then does.
  bool Add(const DocumentSelection::Filter& filter) {
    static const std::map<Is, const char*> kSigns = {
        {Is::Above, ">"}, {Is::AtLeast, ">="}, {Is::Below, "<"}, {Is::AtMost, "<="}};
    const bool isText =
        filter.value.GetKind() == FieldValue::Kind::Text && filter.value.Text().find('\0') == std::string::npos;
    if (filter.field == kDocumentId || (!isText && !filter.value.IsNumber())) return false;
    const std::string json = FieldJson::Write(filter.value).ToText();
    if (filter.test == Is::Equal || filter.test == Is::Contains) {
      const bool isEqual = filter.test == Is::Equal;
      sql += " AND " + Field(filter.field);
      sql += Concat(isEqual ? " = " : " @> ", Value(isEqual ? json : Concat("[", json, "]")), "::jsonb");
      return true;
    }
    if (isText || !kSigns.contains(filter.test)) return false;
    const std::string key = Concat("sort_key", Field(filter.field));
    sql += Concat(" AND ", key, " ", kSigns.at(filter.test), " ", Value(json), "::numeric AND abs(", key,
                  ") < 'Infinity'");
    return true;
  }
};

// Returns the document in a row. `first` is the column of its id. The version and the fields follow.
Document DocumentIn(const Postgres::Rows& rows, int row, int first, std::string_view collection) {
  std::string path = Concat(collection, "/", rows.Text(row, first));
  if (rows.IsNull(row, first + 2)) return {.path = std::move(path)};
  return {CloudResult::Found, std::move(path), FieldJson::Read(Json::Parse(rows.Text(row, first + 2))),
          rows.Integer(row, first + 1)};
}

// An array of texts that is given to a prepared statement. Inside a subquery PostgreSQL can't see how long the array
// is, and soon keeps one plan for arrays of any length. Otherwise it would plan the statement again for each short
// array, which takes longer than running it.
#define TEXTS(parameter) "(SELECT " parameter "::text[])"

// Returns the places as two arrays: their collections, and their ids. If a place is a whole collection, its id is
// empty.
template <class Places>
Postgres::Values Columns(const Places& places) {
  Postgres::Values collections;
  Postgres::Values ids;
  for (const std::string& place : places) {
    const DocumentSelection parts = IsDocumentPath(place) ? DocumentSelection::Of(place) : DocumentSelection{place};
    collections.push_back(parts.collection);
    ids.push_back(parts.id);
  }
  return {Postgres::Array(collections), Postgres::Array(ids)};
}

}  // namespace

Postgres& PostgresDocuments::Database() {
  // During a change the connection must stay the same. A new one wouldn't have the locks.
  if (isChanging || (connection.IsConnected() && !epoch.empty())) return connection;
  epoch.clear();
  connection.Connect();
  // Makes PostgreSQL use the indexes, also with plans from the time when the tables were small. For rankings it must
  // use the index with the right order: it can't know how many players a country has. The timeouts free the locks of a
  // server that hangs, and end queries that take too long.
  connection.Ask(
      "SELECT set_config('enable_seqscan', 'off', false), set_config('jit', 'off', false), "
      "set_config('enable_sort', 'off', false), "
      "set_config('default_transaction_isolation', 'read committed', false), "
      "set_config('idle_in_transaction_session_timeout', '5s', false), "
      "set_config('statement_timeout', '30s', false)");
  // A restored dump brings along the mark of the old database, although its transactions are counted from the start
  // again. So the ids of the table and of the PostgreSQL installation are added to the mark.
  seal = connection
             .Ask(
                 "INSERT INTO epoch VALUES (true, gen_random_uuid()) ON CONFLICT (one) DO UPDATE SET one = true "
                 "RETURNING concat_ws(' ', mark, tableoid, (SELECT system_identifier FROM pg_control_system()))")
             .Text(0, 0);
  epoch = Crypto::Hex(Crypto::Md5(seal));
  return connection;
}

void PostgresDocuments::CreateTables(const Json::Node& indexes) {
  epoch.clear();
  connection.Connect();
  connection.Ask("BEGIN");
  for (const char* const sql : kTables) connection.Ask(sql);
  // Look first whether the index exists. Even "CREATE INDEX IF NOT EXISTS" stops all writers.
  for (const auto& [name, columns] : kIndexes) {
    if (connection.Ask("SELECT to_regclass($1)", {name}).IsNull(0, 0))
      connection.Ask(Concat("CREATE INDEX ", name, " ON documents ", columns));
  }
  for (const Json::Node& collection : indexes) {
    for (const Json::Node& use : collection) {
      for (const Json::Node& field : use) MakeIndex(collection.Key(), use.Key(), field);
    }
  }
  connection.Ask(kRenumber);
  connection.Ask("COMMIT");
}

// Creates an index if it is missing. Don't use it for fields in which players can store long texts: PostgreSQL refuses
// rows that are too long for an index.
void PostgresDocuments::MakeIndex(const std::string& collection, const std::string& use, const Json::Node& fields) {
  const auto valueOf = [&](const Json::Node& field) {
    return Concat("(fields -> ", connection.Literal(StoredName(field.Text())), "::text)");
  };
  const bool isWithin = fields.IsList();
  const std::string value = valueOf(isWithin ? fields[1] : fields);
  const std::string sorted = Concat("(", isWithin ? valueOf(fields[0]) + ", " : "", OrderBy(value, Sorted::Down), ")");
  const std::map<std::string, std::string> methods = {{"sorted", sorted},
                                                      {"equal", Concat("USING hash (", value, ")")},
                                                      {"contains", Concat("USING gin (", value, " jsonb_path_ops)")}};
  if (!methods.contains(use)) throw std::runtime_error(Concat("An index is sorted, equal or contains, not ", use, "."));
  const std::string names = isWithin ? Concat(fields[0].Text(), " ", fields[1].Text()) : fields.Text();
  const std::string name = Concat(use, "_", Crypto::Hex(Crypto::Md5(Concat(collection, " ", names))));
  if (!connection.Ask("SELECT to_regclass($1)", {name}).IsNull(0, 0)) return;
  connection.Ask(Concat("CREATE INDEX ", name, " ON documents ", methods.at(use),
                        " WHERE collection = ", connection.Literal(collection)));
}

std::string PostgresDocuments::Explain(const DocumentSelection& selection) {
  const Query query(selection);
  Database().Ask("ANALYZE documents");
  const Postgres::Rows rows = connection.Ask("EXPLAIN " + query.sql, query.values);
  std::string plan;
  for (int row = 0; row < rows.Count(); ++row) plan += Concat(rows.Text(row, 0), "\n");
  return plan;
}

std::vector<Document> PostgresDocuments::Rows(const DocumentSelection& selection) {
  const auto ask = [&] {
    if (selection.id.empty()) {
      const Query query(selection);
      return Database().Ask(query.sql, query.values);
    }
    return Database().AskPrepared(
        "one", "SELECT id, version, fields FROM documents WHERE collection = $1 AND id = $2 AND fields IS NOT NULL",
        {selection.collection, selection.id});
  };
  const Postgres::Rows rows = ask();
  std::vector<Document> documents;
  for (int row = 0; row < rows.Count(); ++row) documents.push_back(DocumentIn(rows, row, 0, selection.collection));
  return documents;
}

std::vector<Document> PostgresDocuments::RowsAt(const std::vector<std::string>& paths) {
  std::vector<Document> documents;
  if (paths.empty()) return documents;
  const Postgres::Rows rows = Database().AskPrepared(
      "several",
      "SELECT c, i, found.version, found.fields FROM unnest(" TEXTS("$1") ", " TEXTS("$2") ") AS place(c, i), "
      "LATERAL (SELECT version, fields FROM documents WHERE collection = c AND id = i LIMIT 1) AS "
      "found",
      Columns(paths));
  for (int row = 0; row < rows.Count(); ++row) documents.push_back(DocumentIn(rows, row, 1, rows.Text(row, 0)));
  return documents;
}

std::map<std::string, size_t> PostgresDocuments::SizesAt(const std::vector<std::string>& paths) {
  const Postgres::Rows rows = Database().AskPrepared(
      "sizes",
      "SELECT c, i, found.size FROM unnest(" TEXTS("$1") ", " TEXTS("$2") ") AS place(c, i), "
      "LATERAL (SELECT octet_length(fields::text) AS size FROM documents WHERE collection = c AND id = i AND "
      "fields IS NOT NULL LIMIT 1) AS found",
      Columns(paths));
  std::map<std::string, size_t> sizes;
  for (int row = 0; row < rows.Count(); ++row)
    sizes[Concat(rows.Text(row, 0), "/", rows.Text(row, 1))] = rows.Integer(row, 2);
  return sizes;
}

// Returns a cursor with a signature. Otherwise a stranger could invent a snapshot with which the database has to look
// through all documents.
std::string PostgresDocuments::CursorAt(std::string_view snapshot) const {
  const std::string text = Concat(epoch, " ", SignedToken::RealNow(), " ", snapshot);
  return Concat(text, " ", Crypto::Hex(Crypto::HmacSha256(seal, text)));
}

std::string PostgresDocuments::PresentCursor() {
  return CursorAt(Database().AskPrepared("present", "SELECT pg_current_snapshot()").Text(0, 0));
}

std::optional<std::string> PostgresDocuments::SnapshotOf(const std::string& cursor) {
  Database();
  const std::vector<std::string> parts = Strings::Split(cursor, ' ');
  if (parts.size() != 4 || parts[0] != epoch) return {};
  if (Json::Node(parts[1]).AsInteger() < SignedToken::RealNow() - kCursorSeconds) return {};
  const std::string text = cursor.substr(0, cursor.rfind(' '));
  return Crypto::AreEqual(parts[3], Crypto::Hex(Crypto::HmacSha256(seal, text))) ? std::optional(parts[2])
                                                                                 : std::nullopt;
}

DocumentNews PostgresDocuments::RowsSince(const DocumentSelection& selection, const std::string& cursor) {
  const std::optional<std::string> snapshot = SnapshotOf(cursor);
  if (!snapshot) return {.isWhole = true, .cursor = PresentCursor()};
#define NEWS                                                                                                        \
  "SELECT pg_current_snapshot(), id, version, fields FROM (SELECT) AS once LEFT JOIN documents ON collection = $2 " \
  "AND " UNSEEN
  const Postgres::Rows rows =
      selection.id.empty()
          ? connection.AskPrepared("news", NEWS " LIMIT $3::bigint",
                                   {*snapshot, selection.collection, Concat(kMaxNews + 1)})
          : connection.AskPrepared("news of one", NEWS " AND id = $3", {*snapshot, selection.collection, selection.id});
  DocumentNews news{.cursor = CursorAt(rows.Text(0, 0))};
  news.isWhole = size_t(rows.Count()) > kMaxNews;
  if (news.isWhole) return news;
  for (int row = 0; row < rows.Count() && !rows.IsNull(row, 1); ++row) {
    news.fitting.push_back(DocumentIn(rows, row, 1, selection.collection));
  }
  return news;
}

ChangedPlaces PostgresDocuments::ChangedIn(const std::string& collection, const std::string& cursor) {
  const std::optional<std::string> snapshot = SnapshotOf(cursor);
  if (!snapshot) return {.isAll = true, .cursor = PresentCursor()};
  const Postgres::Rows rows = connection.AskPrepared(
      "changes in one",
      "SELECT pg_current_snapshot(), id FROM (SELECT) AS once LEFT JOIN documents ON collection = $2 AND " UNSEEN
      " LIMIT $3::bigint",
      {*snapshot, collection, Concat(kMaxNews + 1)});
  ChangedPlaces changed{.isAll = size_t(rows.Count()) > kMaxNews, .cursor = CursorAt(rows.Text(0, 0))};
  for (int row = 0; row < rows.Count() && !rows.IsNull(row, 1); ++row)
    changed.places.push_back(Concat(collection, "/", rows.Text(row, 1)));
  return changed;
}

ChangedPlaces PostgresDocuments::ChangedSince(const std::string& cursor, const std::vector<std::string>* places) {
  const std::optional<std::string> snapshot = SnapshotOf(cursor);
  if (!snapshot) return {.isAll = true, .cursor = PresentCursor()};
  constexpr const char* kAll =
      "SELECT pg_current_snapshot(), collection || '/' || id FROM (SELECT) AS once LEFT JOIN documents ON " UNSEEN;
  constexpr const char* kSome =
      "SELECT pg_current_snapshot(), CASE WHEN i = '' THEN c ELSE c || '/' || i END FROM (SELECT) AS once "
      "LEFT JOIN unnest($2::text[], $3::text[]) AS place(c, i) ON CASE WHEN i = '' "
      "THEN (SELECT true FROM documents WHERE collection = c AND " UNSEEN
      " LIMIT 1) "
      "ELSE (SELECT true FROM documents WHERE collection = c AND id = i AND " UNSEEN ") END";
  Postgres::Values values = places ? Columns(*places) : Postgres::Values();
  values.insert(values.begin(), *snapshot);
  const Postgres::Rows rows = places ? connection.AskPrepared("some changes", kSome, values)
                                     : connection.AskPrepared("all changes", kAll, values);
  ChangedPlaces changed{.cursor = CursorAt(rows.Text(0, 0))};
  for (int row = 0; row < rows.Count() && !rows.IsNull(row, 1); ++row) changed.places.emplace_back(rows.Text(row, 1));
  return changed;
}

void PostgresDocuments::Change(const Wanted& wanted, const Decide& decide) try {
  Database();
  isChanging = true;
  Store(decide(Hold(wanted)));
  isChanging = false;
} catch (...) {
  isChanging = false;
  connection.Abandon();
  throw;
}

// Begins a transaction, locks the documents of a change and reads them. It locks their paths and not their rows,
// because two writers could otherwise create the same document. All writers lock in the same order, so that none waits
// forever.
DocumentStore::LockedRows PostgresDocuments::Hold(const Wanted& wanted) {
  constexpr const char* kLock =
      "SELECT pg_current_xact_id(), count(pg_advisory_xact_lock(key)) FROM "
      "(SELECT hashtextextended(path, 0) AS key FROM unnest($1::text[]) AS path ORDER BY key) AS keys";
  constexpr const char* kHold =
      "SELECT c, i, found.version::text, found.fields FROM unnest(" TEXTS("$1") ", " TEXTS("$2") ") AS place(c, i), "
      "LATERAL (SELECT version, fields FROM documents WHERE collection = c AND id = i LIMIT 1) AS found "
      "UNION ALL SELECT c, i, found.version::text, NULL FROM unnest(" TEXTS("$3") ", " TEXTS("$4") ") AS place(c, i), "
      "LATERAL (SELECT version FROM documents WHERE collection = c AND id = i AND fields IS NOT NULL LIMIT 1) AS found "
      "UNION ALL SELECT NULL, sender, number::text, NULL FROM receipts WHERE sender = ANY(" TEXTS("$5") "::text[])";
  std::set<std::string> paths = wanted.documents;
  paths.insert(wanted.versions.begin(), wanted.versions.end());
  Postgres::Values values = Columns(wanted.documents);
  for (std::string& column : Columns(wanted.versions)) values.push_back(std::move(column));
  values.push_back(Postgres::Array({wanted.senders.begin(), wanted.senders.end()}));
  const std::vector<Postgres::Rows> results =
      connection.AskTogether({{"begin", "BEGIN"},
                              {"lock", kLock, {Postgres::Array({paths.begin(), paths.end()})}},
                              {"hold", kHold, std::move(values)}});
  LockedRows held{.version = results[1].Integer(0, 0)};
  for (const std::string& path : wanted.documents) held.documents[path] = {.path = path};
  const Postgres::Rows& rows = results[2];
  for (int row = 0; row < rows.Count(); ++row) {
    if (rows.IsNull(row, 0)) {
      held.receipts[std::string(rows.Text(row, 1))] = rows.Integer(row, 2);
      continue;
    }
    const std::string path = Concat(rows.Text(row, 0), "/", rows.Text(row, 1));
    if (wanted.versions.contains(path)) {
      held.versions[path] = rows.Integer(row, 2);
      continue;
    }
    held.documents.at(path) = DocumentIn(rows, row, 1, rows.Text(row, 0));
  }
  return held;
}

// Stores what was decided, and ends the transaction.
void PostgresDocuments::Store(const RowsToStore& decided) {
  constexpr const char* kStore =
      "WITH noted AS (INSERT INTO receipts SELECT s, n, now() FROM unnest($4::text[], $5::bigint[]) AS r(s, n) "
      "ON CONFLICT (sender) DO UPDATE SET number = greatest(receipts.number, excluded.number), at = excluded.at) "
      "INSERT INTO documents SELECT c, i, pg_current_xact_id(), nullif(f, '')::jsonb, CASE WHEN f = '' THEN now() END "
      "FROM unnest($1::text[], $2::text[], $3::text[]) AS written(c, i, f) ON CONFLICT (collection, id) "
      "DO UPDATE SET version = excluded.version, fields = excluded.fields, deleted = excluded.deleted";
  if (decided.documents.empty() && decided.receipts.empty()) return void(connection.AskPrepared("commit", "COMMIT"));
  Postgres::Values paths;
  Postgres::Values contents;
  for (const auto& [path, one] : decided.documents) {
    paths.push_back(path);
    contents.push_back(one.second);
  }
  Postgres::Values senders;
  Postgres::Values numbers;
  for (const auto& [sender, number] : decided.receipts) {
    senders.push_back(sender);
    numbers.push_back(Concat(number));
  }
  Postgres::Values values = Columns(paths);
  values.insert(values.end(), {Postgres::Array(contents), Postgres::Array(senders), Postgres::Array(numbers)});
  connection.AskTogether({{"store", kStore, std::move(values)}, {"commit", "COMMIT"}});
}

bool PostgresDocuments::HasSeed(const std::string& digest) {
  return Database().Ask("SELECT FROM seeds WHERE digest = $1", {digest}).Count() > 0;
}

void PostgresDocuments::NoteSeed(const std::string& digest) {
  Database().Ask("INSERT INTO seeds VALUES ($1) ON CONFLICT DO NOTHING", {digest});
}

// Deletes only a few rows at a time. Players who wait for changes have to wait for this too, and no query may take
// long.
bool PostgresDocuments::Tidy() {
  constexpr int kMaxAtOnce = 1000;
  const std::string age = Concat(2 * kCursorSeconds, " seconds");
  const int deleted = Database()
                          .Ask(
                              "DELETE FROM documents WHERE deleted < now() - $1::interval AND (collection, id) IN "
                              "(SELECT collection, id FROM documents WHERE deleted < now() - $1::interval LIMIT $2) "
                              "RETURNING id",
                              {age, Concat(kMaxAtOnce)})
                          .Count();
  const Postgres::Rows few = connection.Ask(
      "WITH few AS (SELECT sender FROM receipts WHERE sender > $1 ORDER BY sender LIMIT $2), gone AS "
      "(DELETE FROM receipts USING few WHERE receipts.sender = few.sender AND at < now() - $3::interval) "
      "SELECT count(*), max(sender) FROM few",
      {tidiedTo, Concat(kMaxAtOnce), age});
  const bool isThrough = few.Integer(0, 0) < kMaxAtOnce;
  tidiedTo = isThrough ? "" : few.Text(0, 1);
  return deleted == kMaxAtOnce || !isThrough;
}
