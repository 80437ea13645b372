#pragma once

#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

struct pg_conn;
struct pg_result;

// A connection to PostgreSQL, made on first use and again after it broke; one thread at a time.
class Postgres {
 public:
  // The database cannot be reached, or has gone in the middle. Any other failure is a std::runtime_error.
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
  // Undoes a transaction that is open, and never throws.
  void Abandon();

  // One statement with a value for each $1, $2 ..; it is planned for these very values.
  Rows Ask(const std::string& sql, const Values& values = {});
  // The same for a statement that comes often; it is planned once under that name.
  Rows AskPrepared(const char* name, const char* sql, const Values& values = {});
  // A text as a constant, for the statements that take no parameters: those that make an index.
  std::string Literal(std::string_view text);
  // The value for a parameter that is an array.
  static std::string Array(const Values& items);

 private:
  Rows Checked(pg_result* result);

  std::string address;
  std::unique_ptr<pg_conn, void (*)(pg_conn*)> connection;
  std::set<std::string_view> prepared;
};
