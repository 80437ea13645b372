#include "engine/cloud/DocumentTable.h"

#include "engine/cloud/FieldJson.h"

namespace {

constexpr size_t kMaxParsedBytes = 32 << 20;

}  // namespace

Sqlite& DocumentTable::Database() {
  if (database) return *database;
  try {
    Open(file);
  } catch (const Sqlite::Error& error) {
    Open(error.IsDamage() && !Sqlite::PutAside(file).empty() ? file : ":memory:");
  }
  return *database;
}

void DocumentTable::Open(const std::filesystem::path& path) {
  auto opened = std::make_unique<Sqlite>(path, Sqlite::Access::Shared, flush);
  opened->Run(
      "CREATE TABLE IF NOT EXISTS documents (collection TEXT NOT NULL, id TEXT NOT NULL, version INTEGER NOT NULL, "
      "fields TEXT NOT NULL, PRIMARY KEY (collection, id))");
  database = std::move(opened);
}

Document DocumentTable::FromRow(const std::string& collection, const Sqlite::Statement& row) {
  const std::string path = Concat(collection, "/", row.Text(0));
  const int64_t version = row.Integer(1);
  if (version == 0) return {.path = path};
  const auto known = parsed.find(path);
  if (known != parsed.end() && known->second.document.version == version) return known->second.document;
  const std::string_view fields = row.Text(2);
  const Document document{CloudResult::Found, path, FieldJson::Read(Json::Parse(fields)), version};
  Remember(document, fields.size());
  return document;
}

void DocumentTable::Remember(const Document& document, size_t size) {
  if (parsedBytes + size > kMaxParsedBytes) {
    parsed.clear();
    parsedBytes = 0;
  }
  Parsed& known = parsed[document.path];
  parsedBytes += size - known.size;
  known = {document, size};
}

std::optional<Document> DocumentTable::Find(const std::string& path) {
  std::vector<Document> rows = Rows(DocumentSelection::Of(path));
  return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

int64_t DocumentTable::VersionOf(const std::string& path) {
  const DocumentSelection place = DocumentSelection::Of(path);
  Sqlite::Statement row =
      Database().Ask("SELECT version FROM documents WHERE collection = ? AND id = ?", place.collection, place.id);
  return row.Next() ? row.Integer(0) : 0;
}

std::vector<Document> DocumentTable::Rows(const DocumentSelection& selection) {
  const std::string ask = "SELECT id, version, fields FROM documents WHERE collection = ?";
  Sqlite::Statement row = selection.id.empty()
                              ? Database().Ask(ask + " ORDER BY id", selection.collection)
                              : Database().Ask(ask + " AND id = ?", selection.collection, selection.id);
  std::vector<Document> documents;
  while (row.Next()) documents.push_back(FromRow(selection.collection, row));
  return documents;
}

void DocumentTable::Put(const Document& document) { Put(document, FieldJson::Write(document.content).ToText()); }

void DocumentTable::Put(const Document& document, const std::string& text) {
  Database().Run("REPLACE INTO documents VALUES (?, ?, ?, ?)", document.Collection(), document.Id(), document.version,
                 text);
  // Forget the parsed document, even if the version is the same. If this transaction is undone, its version is used
  // again. And a cached document may have been incomplete, because a query leaves out long fields.
  if (const auto known = parsed.find(document.path); known != parsed.end()) {
    parsedBytes -= known->second.size;
    parsed.erase(known);
  }
}

void DocumentTable::Erase(const std::string& path) {
  const DocumentSelection place = DocumentSelection::Of(path);
  Database().Run("DELETE FROM documents WHERE collection = ? AND id = ?", place.collection, place.id);
}

// The last rows are the documents that were stored last, because Put moves a document that it replaces to the end.
void DocumentTable::KeepLatest(int count) {
  Database().Run(
      "DELETE FROM documents WHERE rowid <= (SELECT rowid FROM documents ORDER BY rowid DESC LIMIT 1 OFFSET ?)", count);
}

void DocumentTable::Clear() { Database().Run("DELETE FROM documents"); }

void DocumentTable::StartNewFileIfDamaged(const Sqlite::Error& error) {
  if (error.IsDamage() && database) StartNewFile();
}

void DocumentTable::StartNewFile() {
  database.reset();
  parsed.clear();
  parsedBytes = 0;
  Sqlite::PutAside(file);
}
