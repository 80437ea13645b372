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

// A connection to a database file, for the engine's own stores; one thread at a time. Every failure throws an Error,
// which the store catches at its border. Nobody but the file's owner can read it.
class Sqlite {
 public:
  // Alone keeps other processes out, and waits a moment for one that is about to end; AloneAtOnce does not wait.
  // ReadOnly touches nothing and sees the file as it was last closed.
  enum class Access { Shared, Alone, AloneAtOnce, ReadOnly };
  enum class Kind { Null, Integer, Real, Text };
  // A transaction always outlives the process. A power cut can cost the file, the last transactions, or none.
  enum class Flush { Never, Sometimes, Always };

  class Error : public std::runtime_error {
   public:
    Error(int code, const char* text) : std::runtime_error(text), code(code) {}
    // The file is no database, or not the expected one.
    bool IsDamage() const;
    // Another process has the file.
    bool IsInUse() const;

   private:
    int code;
  };

  // The rows of one question. Texts are good until the next row.
  class Statement {
   public:
    bool Next();
    // Null for a column that the table lacks.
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

  // Takes the right to write; undone unless committed.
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
  // Renames a database to "<name>.unreadable-1" or the next free number, and gives that name; empty when it cannot. Of
  // a disk that fails again and again the first few stay, which held most, and the last one.
  static std::string PutAside(const std::filesystem::path& file);

  // Makes the file and its folders.
  Sqlite(const std::filesystem::path& file, Access access, Flush flush = Flush::Never);

  // One statement, with a value for each "?". It is prepared once, so the same one cannot be open twice.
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

  // All rows of a table. Of a damaged one those before the page that cannot be read and those behind it, maybe some of
  // them twice; then false. Of rows with one key the first one holds.
  bool ReadAll(std::string_view table, const std::function<void(const Statement&)>& take);

  // A number that stands in the file's head, for the store's own use; 0 in a new file. A transaction covers it.
  int32_t UserVersion();
  void SetUserVersion(int32_t number);

 private:
  sqlite3_stmt* Prepared(std::string_view sql);
  void UseWriteAheadLog(int attempts);

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection;
  StringMap<std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>> statements;
};
