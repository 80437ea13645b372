#include "engine/files/PreferenceDatabase.h"

#include <unistd.h>

#include <bit>
#include <cerrno>
#include <limits>

namespace {

// SQLite first collects changes in a log beside each file. This limits the log to about a megabyte, so that the logs of
// both files fit into the disk space that the game reserves (UserFiles::SetReserve).
constexpr char kLogPages[] = "PRAGMA wal_autocheckpoint = 250";

Preferences::Value ValueIn(const Sqlite::Statement& row, int column) {
  switch (row.KindOf(column)) {
    case Sqlite::Kind::Integer: return int32_t(row.Integer(column));
    case Sqlite::Kind::Real: return float(row.Real(column));
    case Sqlite::Kind::Text: return std::string(row.Text(column));
    case Sqlite::Kind::Null: break;
  }
  // SQLite stores "not a number" as null.
  return std::numeric_limits<float>::quiet_NaN();
}

// Computes an entry's checksum with FNV-1a. Checksums are stored, so std::hash won't do: it may differ in the next
// version.
class Sum {
 public:
  void Add(std::string_view bytes) {
    constexpr uint64_t kPrime = 1099511628211;
    for (const unsigned char byte : bytes) sum = (sum ^ byte) * kPrime;
  }
  void Add(int32_t value) { Add(std::string_view(reinterpret_cast<const char*>(&value), sizeof value)); }
  // Adds 0 for -0 and for every "not a number", because the database may not return them bit by bit.
  void Add(float value) { Add(value == 0 || value != value ? 0 : std::bit_cast<int32_t>(value)); }
  int64_t Total() const { return int64_t(sum); }

 private:
  uint64_t sum = 14695981039346656037U;
};

int64_t SumOf(std::string_view key, const Preferences::Value& value) {
  Sum sum;
  sum.Add(key);
  sum.Add(int32_t(value.index()));
  std::visit([&](const auto& form) { sum.Add(form); }, value);
  return sum.Total();
}

bool IsSound(Sqlite& database) try {
  Sqlite::Statement problems = database.Ask("PRAGMA integrity_check(1)");
  return problems.Next() && problems.Text(0) == "ok";
} catch (const Sqlite::Error&) {
  return false;
}

PreferenceDatabase::Contents ContentsOf(Sqlite& database) {
  PreferenceDatabase::Contents contents{.number = database.UserVersion(), .isWhole = IsSound(database)};
  const auto take = [&](const Sqlite::Statement& row) {
    const Preferences::Value value = ValueIn(row, 1);
    if (row.Integer(2) != SumOf(row.Text(0), value)) {
      contents.isWhole = false;
    } else {
      contents.entries.emplace(row.Text(0), value);
    }
  };
  if (!database.ReadAll("entries", take)) contents.isWhole = false;
  return contents;
}

}  // namespace

PreferenceChanges PreferenceChanges::All(const PreferenceEntries& entries) {
  PreferenceChanges all{.deleteAllFirst = true};
  all.entries.insert(entries.begin(), entries.end());
  return all;
}

void PreferenceChanges::Add(PreferenceChanges later) {
  if (later.deleteAllFirst || IsEmpty()) {
    *this = std::move(later);
    return;
  }
  for (auto& [key, value] : later.entries) entries[key] = std::move(value);
}

void PreferenceDatabase::Open(Sqlite::Access access) try {
  database.reset();
  found = Look();
  auto opened = std::make_unique<Sqlite>(path, access, flush ? Sqlite::Flush::Always : Sqlite::Flush::Never);
  opened->Run(kLogPages);
  opened->Run("CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY NOT NULL, value, sum)");
  database = std::move(opened);
  state = State::Open;
} catch (const Sqlite::Error& error) {
  state = error.IsDamage() ? State::Damaged : error.IsInUse() ? State::InUse : State::Refused;
  // On a full disk, only the beginning of a new file may have been written. Delete it, or the next start would take it
  // for a damaged save.
  std::error_code ignored;
  if (state == State::Refused && found == Found::Nothing) std::filesystem::remove(path, ignored);
}

PreferenceDatabase::Found PreferenceDatabase::Look() const {
  std::error_code unknown;
  if (!std::filesystem::exists(path, unknown)) return Found::Nothing;
  return std::filesystem::file_size(path, unknown) == 0 ? Found::Empty : Found::Filled;
}

bool PreferenceDatabase::IsForbidden() const {
  return found == Found::Filled && access(path.c_str(), R_OK) != 0 && errno == EACCES;
}

bool PreferenceDatabase::HasContents() {
  return IsOpen() ? Number() > 0 : found == Found::Filled && access(path.c_str(), R_OK) == 0;
}

void PreferenceDatabase::Close() {
  database.reset();
  state = State::Closed;
}

void PreferenceDatabase::TreatRefusedAsDamaged() {
  if (state == State::Refused) state = State::Damaged;
}

PreferenceDatabase::Contents PreferenceDatabase::Read() try {
  if (found == Found::Empty) return {.isWhole = false};
  if (database) return ContentsOf(*database);
  if (found == Found::Nothing) return {};
  Sqlite damaged(path, Sqlite::Access::ReadOnly);
  // If the end of the file is missing, SQLite reads nothing at all without this setting.
  damaged.Run("PRAGMA writable_schema = ON");
  return ContentsOf(damaged);
} catch (const Sqlite::Error&) {
  return {.isWhole = false};
}

int32_t PreferenceDatabase::Number() try {
  return database ? database->UserVersion() : 0;
} catch (const Sqlite::Error&) {
  return 0;
}

void PreferenceDatabase::Commit(const PreferenceChanges& changes, int32_t number) {
  Sqlite::Transaction transaction(*database);
  if (changes.deleteAllFirst) database->Run("DELETE FROM entries");
  for (const auto& [key, value] : changes.entries) {
    const std::string& name = key;
    if (!value) {
      database->Run("DELETE FROM entries WHERE key = ?", name);
      continue;
    }
    const auto store = [&](const auto& form) {
      database->Run(
          "INSERT INTO entries VALUES (?, ?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value, "
          "sum = excluded.sum",
          name, form, SumOf(name, *value));
    };
    std::visit(store, *value);
  }
  database->SetUserVersion(number);
  transaction.Commit();
}

std::string PreferenceDatabase::StartNewFile() {
  database.reset();
  std::string aside = Sqlite::PutAside(path);
  Open(Sqlite::Access::Alone);
  return aside;
}
