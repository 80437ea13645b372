#include "tools/host/Exchange.h"

#include <algorithm>
#include <atomic>
#include <cstdio>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Sqlite.h"
#include "engine/json/Bounded.h"
#include "engine/objects/Strings.h"
#include "tools/host/Postgres.h"

namespace {

// The maximum number of values in a request. Each value takes time and memory to read, however short it is. A save has
// at most 20,000 fields.
constexpr Json::Bounds kQuestion{.mostValues = 5000, .deepest = 20};
constexpr Json::Bounds kCommit{.mostValues = 30'000, .deepest = 20};

// Writes to the log why a request has failed. Writes at most one line a second, because strangers can make requests
// fail as often as they like.
void LogFailure(std::string_view why) {
  using Time = std::chrono::steady_clock;
  constexpr size_t kLongestLine = 300;
  constexpr std::chrono::seconds kPause{1};
  static std::atomic<Time::time_point> next;
  Time::time_point free = next;
  const Time::time_point now = Time::now();
  if (now < free || !next.compare_exchange_strong(free, now + kPause)) return;
  const std::string time = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000).ToText("u");
  std::fprintf(stderr, "%s A request failed: %.*s\n", time.c_str(), int(std::min(why.size(), kLongestLine)),
               why.data());
}

// Returns the answer for a database that can't be reached. Also logs the error, because nothing can be saved until the
// operator repairs the database.
HttpAnswer OutOfReach(const std::exception& error) {
  LogFailure(Concat("the database is out of reach: ", error.what()));
  return Exchange::Sentence(503, "The database is out of reach.");
}

}  // namespace

Json::Node Exchange::ReadQuestion(const HttpRequest& request) {
  Json::Node question = Json::ParseWithin(request.path == "documents/commit" ? kCommit : kQuestion, request.body);
  if (!question.IsObject()) throw Refusal{400, "The body is no JSON object, or holds too much."};
  return question;
}

HttpAnswer Exchange::Sentence(int status, std::string_view text) { return {status, Concat(text, "\n")}; }
HttpAnswer Exchange::AsJson(const Json::Node& node) { return {200, node.ToText(), "application/json"}; }
HttpAnswer Exchange::BadSessionToken() { return Sentence(401, "The token is forged, or has run out."); }

HttpAnswer Exchange::AnswerToException() {
  try {
    throw;
  } catch (const Refusal& refusal) {
    HttpAnswer answer = Sentence(refusal.status, refusal.sentence);
    answer.retryAfter = refusal.retryAfter;
    return answer;
  } catch (const DocumentWire::Malformed& malformed) {
    return Sentence(400, malformed.what());
  } catch (const Postgres::Unreachable& error) {
    return OutOfReach(error);
  } catch (const Sqlite::Error& error) {
    return OutOfReach(error);
  } catch (const std::exception& error) {
    LogFailure(error.what());
    return Sentence(500, "The server could not do that.");
  }
}
