#include "tools/host/Postgres.h"

#include <postgresql/libpq-fe.h>

#include <charconv>

namespace {

std::vector<const char*> Pointers(const Postgres::Values& values) {
  std::vector<const char*> pointers;
  for (const std::string& value : values) pointers.push_back(value.c_str());
  return pointers;
}

}  // namespace

Postgres::Rows::Rows(pg_result* result) : result(result, PQclear) {}
int Postgres::Rows::Count() const { return PQntuples(result.get()); }
bool Postgres::Rows::IsNull(int row, int column) const { return PQgetisnull(result.get(), row, column) != 0; }

std::string_view Postgres::Rows::Text(int row, int column) const {
  return {PQgetvalue(result.get(), row, column), size_t(PQgetlength(result.get(), row, column))};
}

int64_t Postgres::Rows::Integer(int row, int column) const {
  const std::string_view text = Text(row, column);
  int64_t number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

Postgres::Postgres(std::string address) : address(std::move(address)), connection(nullptr, PQfinish) {}

// Reading what has arrived shows whether the database has closed the connection. The first call may only read its last
// message, so there is a second one.
bool Postgres::IsConnected() const {
  PGconn* const open = connection.get();
  return open && PQconsumeInput(open) && PQconsumeInput(open) && PQstatus(open) == CONNECTION_OK;
}

void Postgres::Connect() {
  // The keepalives notice if the database's machine was reset while it worked on a query. Otherwise the server would
  // wait for the answer for two hours. `tcp_user_timeout` only helps if the query itself didn't arrive.
  const char* const names[] = {"connect_timeout",  "tcp_user_timeout", "keepalives_idle", "keepalives_interval",
                               "keepalives_count", "client_encoding",  "dbname",          nullptr};
  // If a setting is given twice, the later one counts. So the address comes last and can change the others.
  const char* const values[] = {"3", "8000", "5", "2", "2", "UTF8", address.c_str(), nullptr};
  prepared.clear();
  // Check the address before connecting. The library's own message about a malformed address would show the password in
  // it.
  PQconninfoOption* const parsed = PQconninfoParse(address.c_str(), nullptr);
  if (!parsed) throw std::runtime_error("The address of the database is malformed.");
  PQconninfoFree(parsed);
  connection.reset(PQconnectdbParams(names, values, 1));
  if (PQstatus(connection.get()) != CONNECTION_OK) {
    const std::string why = PQerrorMessage(connection.get());
    const bool isFull = why.find("connection slots") != why.npos || why.find("too many clients") != why.npos;
    throw Unreachable((isFull ? "PostgreSQL has no free connections, so raise its max_connections: " : "") + why);
  }
  PQsetNoticeProcessor(connection.get(), [](void*, const char*) {}, nullptr);
}

void Postgres::Abandon() {
  if (PQtransactionStatus(connection.get()) != PQTRANS_IDLE) Rows(PQexec(connection.get(), "ROLLBACK"));
}

Postgres::Rows Postgres::Checked(pg_result* result) {
  Rows rows(result);
  const ExecStatusType status = PQresultStatus(result);
  if (status == PGRES_COMMAND_OK || status == PGRES_TUPLES_OK) return rows;
  // These errors mean that the database is out of reach: those without a code, and those about the connection (08),
  // resources (53), a shutdown or timeout (57), or a standby server that takes no writes (25006).
  const char* const field = PQresultErrorField(result, PG_DIAG_SQLSTATE);
  const std::string_view code = field ? field : "08";
  const char* const primary = PQresultErrorField(result, PG_DIAG_MESSAGE_PRIMARY);
  const std::string why = primary ? primary : PQerrorMessage(connection.get());
  if (!code.starts_with("08") && !code.starts_with("53") && !code.starts_with("57") && code != "25006") {
    throw std::runtime_error(why);
  }
  connection.reset();
  throw Unreachable(why);
}

Postgres::Rows Postgres::Ask(const std::string& sql, const Values& values) {
  return Checked(PQexecParams(connection.get(), sql.c_str(), int(values.size()), nullptr, Pointers(values).data(),
                              nullptr, nullptr, 0));
}

void Postgres::Prepare(const char* name, const char* sql) {
  if (prepared.contains(name)) return;
  Checked(PQprepare(connection.get(), name, sql, 0, nullptr));
  prepared.insert(name);
}

Postgres::Rows Postgres::AskPrepared(const char* name, const char* sql, const Values& values) {
  Prepare(name, sql);
  return Checked(
      PQexecPrepared(connection.get(), name, int(values.size()), Pointers(values).data(), nullptr, nullptr, 0));
}

std::vector<Postgres::Rows> Postgres::AskTogether(std::initializer_list<Statement> statements) {
  for (const Statement& one : statements) Prepare(one.name, one.sql);
  PGconn* const open = connection.get();
  bool isSent = PQenterPipelineMode(open) != 0;
  for (const Statement& one : statements) {
    isSent = isSent && PQsendQueryPrepared(open, one.name, int(one.values.size()), Pointers(one.values).data(), nullptr,
                                           nullptr, 0) != 0;
  }
  isSent = isSent && PQpipelineSync(open) != 0;

  // Read all results, even if a statement has failed. Otherwise the connection couldn't be used any more.
  std::vector<Rows> results;
  bool isThrough = false;
  while (isSent && !isThrough && PQstatus(open) == CONNECTION_OK) {
    Rows rows(PQgetResult(open));
    isThrough = PQresultStatus(rows.result.get()) == PGRES_PIPELINE_SYNC;
    // Null only marks the end of a statement's results.
    if (rows.result && !isThrough) results.push_back(std::move(rows));
  }
  const bool isUsable = isThrough && PQexitPipelineMode(open) != 0;
  for (Rows& rows : results) rows = Checked(rows.result.release());
  // The connection has broken, and no result said so.
  if (!isUsable) Checked(nullptr);
  return results;
}

std::string Postgres::Literal(std::string_view text) {
  const std::unique_ptr<char, void (*)(void*)> escaped(PQescapeLiteral(connection.get(), text.data(), text.size()),
                                                       PQfreemem);
  if (!escaped) throw std::runtime_error(PQerrorMessage(connection.get()));
  return escaped.get();
}

std::string Postgres::Array(const Values& items) {
  std::string text = "{";
  for (const std::string& item : items) {
    text += text.size() > 1 ? ",\"" : "\"";
    for (const char sign : item) {
      if (sign == '"' || sign == '\\') text += '\\';
      text += sign;
    }
    text += '"';
  }
  return text + "}";
}
