#include "engine/cloud/EmbeddedDocuments.h"

#include <charconv>

#include "engine/cloud/FieldJson.h"
#include "engine/files/Digest.h"

namespace {

std::string WithUnixTimes(std::string_view text, DateTime now) {
  constexpr std::string_view kMark = "{$ago:";
  std::string dated;
  for (size_t at = text.find(kMark); at != text.npos; at = text.find(kMark)) {
    int64_t seconds = 0;
    const char* const end = std::from_chars(text.data() + at + kMark.size(), text.data() + text.size(), seconds).ptr;
    const size_t length = end - text.data();
    const bool isMark = text.substr(length).starts_with('}');
    dated += text.substr(0, isMark ? at : length);
    if (isMark) dated += std::to_string(now.Unix() - seconds);
    text.remove_prefix(length + isMark);
  }
  return dated.append(text);
}

}  // namespace

std::vector<DocumentWrite> ReadSeed(std::string_view text, std::string_view origin, DateTime now,
                                    std::string& problem) {
  const Json::Node seed = Json::Parse(WithUnixTimes(text, now), origin);
  problem = Json::Error();
  std::vector<DocumentWrite> writes;
  for (const Json::Node& entry : seed) {
    if (IsDocumentPath(entry.Key()) && entry.IsObject()) {
      writes.push_back({WriteKind::Set, entry.Key(), FieldJson::Read(entry, now).Members()});
    } else if (problem.empty()) {
      problem = Concat(origin, ":", entry.Line(), ": ", entry.Key(), ": expected a document's path with its fields");
    }
  }
  return writes;
}

EmbeddedDocuments::EmbeddedDocuments(std::filesystem::path file, DocumentRules rules, bool flush)
    : table(std::move(file), flush), rules(std::move(rules)) {}

Sqlite& EmbeddedDocuments::Database() {
  Sqlite& database = table.Database();
  if (prepared) return database;
  // A collection has the version of its last change: that is how other processes learn of it.
  database.Run("CREATE TABLE IF NOT EXISTS collections (path TEXT PRIMARY KEY NOT NULL, version INTEGER NOT NULL)");
  database.Run("CREATE INDEX IF NOT EXISTS changes ON collections (version)");
  database.Run("CREATE TABLE IF NOT EXISTS seeds (digest TEXT PRIMARY KEY NOT NULL)");
  prepared = true;
  return database;
}

std::string EmbeddedDocuments::Plant(std::string_view text, std::string_view origin, DateTime now) {
  const std::string digest = Digest::Hex(Digest::Sha256(text));
  if (Database().Ask("SELECT 1 FROM seeds WHERE digest = ?", digest).Next()) return {};
  std::string problem;
  const std::vector<DocumentWrite> writes = ReadSeed(text, origin, now, problem);

  Sqlite::Transaction transaction(Database());
  const int64_t version = NextVersion();
  for (const DocumentWrite& write : writes) {
    if (!Get(write.path).IsFound()) Store({CloudResult::Found, write.path, write.fields}, version);
  }
  if (problem.empty()) Database().Run("REPLACE INTO seeds VALUES (?)", digest);
  transaction.Commit();
  return problem;
}

DocumentList EmbeddedDocuments::Read(const DocumentSelection& selection) {
  return {.documents = selection.Pick(table.Rows(selection))};
}

std::optional<CloudResult> EmbeddedDocuments::Commit(const DocumentCommit& commit) {
  Sqlite::Transaction transaction(Database());
  for (const auto& [path, version] : commit.expected) {
    if (Get(path).version != version) return std::nullopt;
  }
  const CloudResult result = Apply(commit);
  if (result == CloudResult::Done) transaction.Commit();
  return result;
}

// Nothing is stored until all writes have passed, so the rules judge each by the database as it was before any.
CloudResult EmbeddedDocuments::Apply(const DocumentCommit& commit) {
  std::map<std::string, Document> results;
  for (const DocumentWrite& write : commit.writes) {
    Document& document = results.try_emplace(write.path, Get(write.path)).first->second;
    std::optional<Document> written = write.ApplyTo(document, commit.serverTime);
    if (!written) return document.IsFound() ? CloudResult::Exists : CloudResult::Missing;
    document = std::move(*written);
  }

  // Who founds a team may write below it in the same breath.
  const DocumentRules::Lookup lookUp = [&](const std::string& path) {
    const Document stored = Get(path);
    return !stored.IsFound() && results.contains(path) ? results.at(path) : stored;
  };
  for (const auto& [path, after] : results) {
    if (commit.user && !rules.Allow(*commit.user, Get(path), after, lookUp)) return CloudResult::Refused;
  }

  const int64_t version = NextVersion();
  for (const auto& [path, after] : results) {
    const Document before = Get(path);
    if (before.result == after.result && before.content == after.content) continue;
    if (!Store(after, version)) return CloudResult::Refused;
  }
  return CloudResult::Done;
}

bool EmbeddedDocuments::Store(Document document, int64_t version) {
  Database().Run("REPLACE INTO collections VALUES (?, ?)", document.Collection(), version);
  document.version = version;
  if (document.IsFound()) return table.Put(document);
  table.Erase(document.path);
  return true;
}

Document EmbeddedDocuments::Get(const std::string& path) { return table.Find(path).value_or(Document{.path = path}); }

int64_t EmbeddedDocuments::NextVersion() {
  Sqlite::Statement last = Database().Ask("SELECT max(version) FROM collections");
  return last.Next() ? last.Integer(0) + 1 : 1;
}

std::vector<std::string> EmbeddedDocuments::TakeChanged() {
  std::vector<std::string> changed;
  Sqlite::Statement row = Database().Ask("SELECT path, version FROM collections WHERE version > ?", toldVersion);
  int64_t newest = toldVersion;
  while (row.Next()) {
    changed.emplace_back(row.Text(0));
    newest = std::max(newest, row.Integer(1));
  }
  toldVersion = newest;
  return changed;
}
