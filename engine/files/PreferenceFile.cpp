#include "engine/files/PreferenceFile.h"

#include <limits>

namespace {

using Entries = StringMap<Preferences::Value>;

Preferences::Value ValueIn(const Sqlite::Statement& row, int column) {
  switch (row.KindOf(column)) {
    case Sqlite::Kind::Integer: return int32_t(row.Integer(column));
    case Sqlite::Kind::Real: return float(row.Real(column));
    case Sqlite::Kind::Text: return std::string(row.Text(column));
    case Sqlite::Kind::Null: break;
  }
  // The database keeps "not a number" as null.
  return std::numeric_limits<float>::quiet_NaN();
}

Entries ReadEntries(Sqlite& database) {
  Entries entries;
  Sqlite::Statement rows = database.Ask("SELECT key, value FROM entries");
  while (rows.Next()) entries.emplace(rows.Text(0), ValueIn(rows, 1));
  return entries;
}

}  // namespace

void PreferenceChanges::Add(PreferenceChanges later) {
  if (later.deleteAllFirst || IsEmpty()) {
    *this = std::move(later);
    return;
  }
  for (auto& [key, value] : later.entries) entries[key] = std::move(value);
}

bool PreferenceFile::Read(Entries& entries) {
  try {
    OpenForWriting(entries);
    return true;
  } catch (const Sqlite::Error& error) {
    if (!error.IsDamage() && (ReadOnly(entries) || error.IsPassing())) return false;
  }
  keptAs = Sqlite::PutAside(path);
  try {
    if (!keptAs.empty()) OpenForWriting(entries);
  } catch (const Sqlite::Error&) {
    return false;
  }
  return database != nullptr;
}

void PreferenceFile::OpenForWriting(Entries& entries) {
  auto opened = std::make_unique<Sqlite>(path, Sqlite::Access::Alone, flush);
  opened->Run("CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY NOT NULL, value)");
  entries = ReadEntries(*opened);
  database = std::move(opened);
}

bool PreferenceFile::ReadOnly(Entries& entries) const {
  try {
    Sqlite opened(path, Sqlite::Access::ReadOnly);
    entries = ReadEntries(opened);
    return true;
  } catch (const Sqlite::Error&) {
    return false;
  }
}

void PreferenceFile::Queue(PreferenceChanges changes) {
  const std::scoped_lock lock(queueing);
  queued.Add(std::move(changes));
}

bool PreferenceFile::HasUnwritten() {
  const std::scoped_lock lock(writing, queueing);
  return !queued.IsEmpty();
}

void PreferenceFile::Write() {
  const std::scoped_lock writer(writing);
  if (!database) return;
  std::unique_lock queue(queueing);
  PreferenceChanges changes = std::exchange(queued, {});
  queue.unlock();
  if (changes.IsEmpty()) return;
  try {
    Commit(changes);
    failed = false;
  } catch (const Sqlite::Error&) {
    failed = true;
    queue.lock();
    changes.Add(std::move(queued));
    queued = std::move(changes);
  }
}

void PreferenceFile::Commit(const PreferenceChanges& changes) {
  Sqlite::Transaction transaction(*database);
  if (changes.deleteAllFirst) database->Run("DELETE FROM entries");
  for (const auto& [key, value] : changes.entries) {
    const std::string& name = key;
    if (!value) {
      database->Run("DELETE FROM entries WHERE key = ?", name);
      continue;
    }
    std::visit([&](const auto& form) { database->Run("REPLACE INTO entries VALUES (?, ?)", name, form); }, *value);
  }
  transaction.Commit();
}
