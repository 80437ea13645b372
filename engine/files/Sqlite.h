#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/objects/Strings.h"

struct sqlite3;
struct sqlite3_stmt;

// A connection to a database file, for the engine's own stores. Only one thread may use it at a time. Every failure
// throws an Error; catch it in the store, so that no other code has to deal with it. Only the file's owner can read the
// file.
class Sqlite {
 public:
  // How the file is shared with other processes:
  //   Shared: they can use it too.
  //   Alone: they can't. Waits a moment for one that is about to end.
  //   AloneAtOnce: like Alone, but doesn't wait.
  //   ReadOnly: changes nothing, and doesn't see changes that are only in the -wal file.
  enum class Access { Shared, Alone, AloneAtOnce, ReadOnly };
  enum class Kind { Null, Integer, Real, Text };
  // How much a power cut can destroy. Transactions always survive if only the game crashes.
  //   Never: the whole file.
  //   Sometimes: the last transactions.
  //   Always: nothing.
  enum class Flush { Never, Sometimes, Always };

  class Error : public std::runtime_error {
   public:
    Error(int code, const char* text) : std::runtime_error(text), code(code) {}
    // True if the file is damaged, is no database, or has other tables than expected.
    bool IsDamage() const;
    // True if another process is using the file.
    bool IsInUse() const;

   private:
    int code;
  };

  // A running SQL statement and its rows. A text is valid only until the next row.
  class Statement {
   public:
    bool Next();
    // Also returns Kind::Null if the table has no such column.
    Kind KindOf(int column) const;
    int64_t Integer(int column) const;
    double Real(int column) const;
    std::string_view Text(int column) const;

   private:
    friend class Sqlite;
    explicit Statement(sqlite3_stmt* prepared);
    void Bind(int place, int64_t value);
    void Bind(int place, int32_t value) { Bind(place, int64_t(value)); }
    void Bind(int place, double value);
    void Bind(int place, std::string_view value);

    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> prepared;
  };

  // Locks the database for writing. If Commit is not called, the destructor undoes all changes.
  class Transaction {
   public:
    explicit Transaction(Sqlite& database);
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    ~Transaction();
    void Commit();

   private:
    Sqlite& database;
  };

  static constexpr char kAside[] = ".unreadable-";
  // Renames a damaged database to "<name>.unreadable-1" or the next free number. Returns the new name, or an empty text
  // if that fails. Keeps at most four such files: the first three, which probably hold the most, and the latest.
  static std::string PutAside(const std::filesystem::path& file);

  // Creates the file and its folders if they are missing, except for ReadOnly.
  Sqlite(const std::filesystem::path& file, Access access, Flush flush = Flush::Never);

  // Runs one SQL statement, with a value for each "?". The prepared statement is used again, so don't run the same SQL
  // while you still read its rows.
  template <class... Values>
  Statement Ask(std::string_view sql, const Values&... values) {
    Statement statement(Prepared(sql));
    [[maybe_unused]] int place = 0;
    (statement.Bind(++place, values), ...);
    return statement;
  }
  template <class... Values>
  void Run(std::string_view sql, const Values&... values) {
    Ask(sql, values...).Next();
  }

  // Calls `take` for all rows of a table. If a part of the file can't be read, this skips that part, may pass some rows
  // twice, and returns false. If several rows have the same key, use the first: it was added last.
  bool ReadAll(std::string_view table, const std::function<void(const Statement&)>& take);

  // A number in the file's header that each store can use as it likes. It is 0 in a new file. Within a transaction, a
  // change to it is undone with the rest.
  int32_t UserVersion();
  void SetUserVersion(int32_t number);

 private:
  sqlite3_stmt* Prepared(std::string_view sql);
  void UseWriteAheadLog(int attempts);

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection;
  StringMap<std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>> statements;
};
