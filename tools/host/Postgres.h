#pragma once

#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

struct pg_conn;
struct pg_result;

// A connection to PostgreSQL, for one thread at a time. Call `Connect` before the first statement, and whenever
// `IsConnected` returns false.
class Postgres {
 public:
  // Thrown if the database can't be reached, or if the connection breaks. Other failures are a plain
  // std::runtime_error.
  struct Unreachable : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  class Rows {
   public:
    explicit Rows(pg_result* result);
    int Count() const;
    bool IsNull(int row, int column) const;
    std::string_view Text(int row, int column) const;
    int64_t Integer(int row, int column) const;

   private:
    friend class Postgres;
    std::unique_ptr<pg_result, void (*)(pg_result*)> result;
  };

  using Values = std::vector<std::string>;

  explicit Postgres(std::string address);

  bool IsConnected() const;
  void Connect();
  // Undoes an open transaction. Never throws.
  void Abandon();

  // Runs one statement, with a value for each $1, $2 .. in it. PostgreSQL plans it for these values.
  Rows Ask(const std::string& sql, const Values& values = {});
  // Like `Ask`, for a statement that is used often. PostgreSQL prepares it only once, under this name.
  Rows AskPrepared(const char* name, const char* sql, const Values& values = {});
  struct Statement {
    const char* name;
    const char* sql;
    Values values = {};
  };
  // Runs several prepared statements in their order, and returns the rows of each. They are all sent at once, so they
  // take only one round trip. If one fails, the later ones don't run.
  std::vector<Rows> AskTogether(std::initializer_list<Statement> statements);
  // Returns the text as an SQL constant. CREATE INDEX needs this, because it can't have parameters.
  std::string Literal(std::string_view text);
  // Returns the texts as one value, for a parameter that is an array.
  static std::string Array(const Values& items);

 private:
  void Prepare(const char* name, const char* sql);
  Rows Checked(pg_result* result);

  std::string address;
  std::unique_ptr<pg_conn, void (*)(pg_conn*)> connection;
  std::set<std::string_view> prepared;
};
