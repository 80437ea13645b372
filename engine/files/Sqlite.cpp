/*
 * Opens a database file with SQLite and runs statements on it. The constructor settles locking,
 * flushing and the write-ahead log. After that, Ask takes a prepared statement from the cache,
 * binds the values and hands out a Statement, which resets it at the end so that it can be used
 * again. Check turns SQLite's failure codes into an Error. PutAside works on the file's name
 * alone, without a connection.
 */
#include "engine/files/Sqlite.h"

#include <sqlite3.h>

namespace {

constexpr int kSharedWaitMilliseconds = 5000;
constexpr int kSharedPauseMilliseconds = 1;
constexpr int kAloneWaitMilliseconds = 250;
constexpr int kLogAttempts = 20;
constexpr int kLogPauseMilliseconds = 5;
constexpr int kMaxAside = 4;

void Check(int code) {
  if (code != SQLITE_OK) throw Sqlite::Error(code, sqlite3_errstr(code));
}

// Waits for another process, in pauses of a millisecond. SQLite's own pauses grow to a tenth of a second, and in that
// time other processes would get the file again and again.
int WaitForOthers(void*, int pauses) {
  // SQLite passes the number of earlier calls for the same lock. After 5000 pauses, the 0 makes it
  // give up with SQLITE_BUSY.
  if (pauses * kSharedPauseMilliseconds >= kSharedWaitMilliseconds) return 0;
  sqlite3_sleep(kSharedPauseMilliseconds);
  return 1;
}

std::string UnchangingAddress(const std::filesystem::path& file) {
  std::string address = file.string();
  // The percent sign must be replaced first, or the codes for the other two would be encoded
  // again. "a?b%.db" becomes "file:a%3fb%25.db?immutable=1".
  for (const auto& [sign, code] : {std::pair("%", "%25"), std::pair("?", "%3f"), std::pair("#", "%23")}) {
    address = Strings::Replace(address, sign, code);
  }
  return "file:" + address + "?immutable=1";
}

// Only the file's owner may read or write it. SQLite gives the same permissions to the -wal and -shm files that it
// creates later.
void KeepFromOthers(const std::filesystem::path& file) {
  using std::filesystem::perms;
  std::error_code ignored;
  for (const char* const companion : {"", "-wal", "-shm"}) {
    std::filesystem::permissions(file.string() + companion, perms::group_all | perms::others_all,
                                 std::filesystem::perm_options::remove, ignored);
  }
}

}  // namespace

bool Sqlite::Error::IsDamage() const { return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR; }

bool Sqlite::Error::IsInUse() const { return code == SQLITE_BUSY; }

// The deleter only resets the statement, which ends its read and releases its locks. The cache in
// the database still owns it.
Sqlite::Statement::Statement(sqlite3_stmt* prepared) : prepared(prepared, sqlite3_reset) {}

bool Sqlite::Statement::Next() {
  const int code = sqlite3_step(prepared.get());
  if (code != SQLITE_ROW && code != SQLITE_DONE) Check(code);
  return code == SQLITE_ROW;
}

Sqlite::Kind Sqlite::Statement::KindOf(int column) const {
  switch (sqlite3_column_type(prepared.get(), column)) {
    case SQLITE_NULL: return Kind::Null;
    case SQLITE_INTEGER: return Kind::Integer;
    case SQLITE_FLOAT: return Kind::Real;
    // Blobs count as text too.
    default: return Kind::Text;
  }
}

int64_t Sqlite::Statement::Integer(int column) const { return sqlite3_column_int64(prepared.get(), column); }
double Sqlite::Statement::Real(int column) const { return sqlite3_column_double(prepared.get(), column); }

std::string_view Sqlite::Statement::Text(int column) const {
  const auto* bytes = static_cast<const char*>(sqlite3_column_blob(prepared.get(), column));
  // SQLite returns a null pointer for NULL and for an empty blob. Both become an empty text.
  return bytes ? std::string_view(bytes, sqlite3_column_bytes(prepared.get(), column)) : std::string_view();
}

void Sqlite::Statement::Bind(int place, int64_t value) { Check(sqlite3_bind_int64(prepared.get(), place, value)); }
void Sqlite::Statement::Bind(int place, double value) { Check(sqlite3_bind_double(prepared.get(), place, value)); }

void Sqlite::Statement::Bind(int place, std::string_view value) {
  // An empty view may have a null pointer, which SQLite would store as NULL instead of an empty
  // text.
  const char* const bytes = value.empty() ? "" : value.data();
  Check(sqlite3_bind_text64(prepared.get(), place, bytes, value.size(), SQLITE_TRANSIENT, SQLITE_UTF8));
}

// IMMEDIATE takes the write lock at once, so a busy database fails here and not in the middle of
// the changes.
Sqlite::Transaction::Transaction(Sqlite& database) : database(database) { database.Run("BEGIN IMMEDIATE"); }

Sqlite::Transaction::~Transaction() {
  sqlite3* const connection = database.connection.get();
  // Autocommit is on again after a commit, or if SQLite has already rolled back by itself. Run
  // isn't used here, because it could throw in a destructor.
  if (!sqlite3_get_autocommit(connection)) sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Sqlite::Transaction::Commit() { database.Run("COMMIT"); }

std::string Sqlite::PutAside(const std::filesystem::path& file) {
  std::error_code error;
  std::string aside;
  int number = 0;
  // If numbers 1 to 3 are taken, the loop ends at 4 without checking it, and the rename replaces
  // the older file 4.
  do {
    aside = Concat(file.string(), kAside, ++number);
  } while (number < kMaxAside && std::filesystem::exists(aside, error));
  std::filesystem::rename(file, aside, error);
  if (error) return {};
  for (const char* companion : {"-wal", "-shm"}) {
    // An old companion must go even if there is no new one. Otherwise SQLite could apply its log
    // to the wrong database.
    std::filesystem::remove(aside + companion, error);
    std::filesystem::rename(file.string() + companion, aside + companion, error);
  }
  return aside;
}

Sqlite::Sqlite(const std::filesystem::path& file, Access access, Flush flush) : connection(nullptr, sqlite3_close) {
  // SQLite would open a temporary database for an empty name.
  if (file.empty()) Check(SQLITE_CANTOPEN);
  const bool reading = access == Access::ReadOnly;
  std::error_code ignored;
  if (!reading) std::filesystem::create_directories(file.parent_path(), ignored);

  const std::string name = reading ? UnchangingAddress(file) : file.string();
  const int flags = reading ? SQLITE_OPEN_READONLY | SQLITE_OPEN_URI : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
  sqlite3* opened = nullptr;
  const int code = sqlite3_open_v2(name.c_str(), &opened, flags | SQLITE_OPEN_NOMUTEX, nullptr);
  // SQLite usually hands out a connection even if opening fails. It must be owned before Check
  // throws, or it would leak.
  connection.reset(opened);
  Check(code);
  if (reading) return;

  KeepFromOthers(file);
  const bool isShared = access == Access::Shared;
  sqlite3_busy_timeout(opened, access == Access::Alone ? kAloneWaitMilliseconds : 0);
  // A connection has only one busy handler, and sqlite3_busy_timeout sets it too. So this call
  // must come second.
  if (isShared) sqlite3_busy_handler(opened, WaitForOthers, nullptr);
  // This must come before the write-ahead log is first used. SQLite then keeps the log's index in
  // its own memory and needs no -shm file.
  if (!isShared) Run("PRAGMA locking_mode = EXCLUSIVE");
  constexpr const char* kFlushes[] = {"OFF", "NORMAL", "FULL"};
  Run(Concat("PRAGMA synchronous = ", kFlushes[int(flush)]));
  UseWriteAheadLog(isShared ? kLogAttempts : 1);
}

// Tries several times, because SQLite doesn't wait here: if two processes create a file at the same time, one of them
// fails at once.
void Sqlite::UseWriteAheadLog(int attempts) {
  int code = SQLITE_BUSY;
  for (int attempt = 0; attempt < attempts && code == SQLITE_BUSY; ++attempt) {
    if (attempt > 0) sqlite3_sleep(kLogPauseMilliseconds);
    code = sqlite3_exec(connection.get(), "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
  }
  Check(code);
}

// Reads from the newest row down. If that hits damage, it starts again from the oldest row up, to
// reach the rows on the other side. With damage at row 5 of 9, `take` gets 9 to 6 and then 1 to 4.
// An Error thrown by `take` counts as damage too.
bool Sqlite::ReadAll(std::string_view table, const std::function<void(const Statement&)>& take) {
  bool isWhole = true;
  for (const char* const order : {"DESC", "ASC"}) {
    try {
      Statement rows = Ask(Concat("SELECT * FROM ", table, " ORDER BY rowid ", order));
      while (rows.Next()) take(rows);
      return isWhole;
    } catch (const Error&) {
      isWhole = false;
    }
  }
  return isWhole;
}

int32_t Sqlite::UserVersion() {
  Statement row = Ask("PRAGMA user_version");
  return row.Next() ? int32_t(row.Integer(0)) : 0;
}

void Sqlite::SetUserVersion(int32_t number) {
  const std::string sql = Concat("PRAGMA user_version = ", number);
  Check(sqlite3_exec(connection.get(), sql.c_str(), nullptr, nullptr, nullptr));
}

// The returned pointer still belongs to `statements`. That member is declared after `connection`,
// so its statements are finalized before the connection closes.
sqlite3_stmt* Sqlite::Prepared(std::string_view sql) {
  if (const auto known = statements.find(sql); known != statements.end()) return known->second.get();
  sqlite3_stmt* prepared = nullptr;
  Check(sqlite3_prepare_v2(connection.get(), sql.data(), int(sql.size()), &prepared, nullptr));
  statements.try_emplace(std::string(sql), prepared, sqlite3_finalize);
  return prepared;
}
