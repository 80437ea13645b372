#include "engine/cloud/HostedDocuments.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <set>
#include <thread>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/FieldJson.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

namespace {

using namespace std::chrono_literals;

constexpr double kAnswerSeconds = 10;
constexpr double kAnswerSecondsInSilence = 3;
// A request gets more time the longer it is. A player's first save has 200 KB, which takes a weak phone network longer
// than kAnswerSeconds.
constexpr double kSlowestBytesPerSecond = 10'000;
// The timeout for a request that waits for changes. The server answers it earlier, even if nothing has changed.
constexpr double kWaitSeconds = 40;
constexpr auto kRepeatFor = 10s;
constexpr auto kRepeatPause = 100ms;
constexpr auto kReconnectPause = 500ms;
constexpr int kLongestBackOffMilliseconds = 1000;

// The maximum length of the questions in one request, in bytes. nginx.conf lets only a few requests of 10,000 bytes or
// more run at once, and the server takes only 8 KB from devices without a session token.
constexpr size_t kMaxQuestionBytes = 8000;

// If more places than this differ from the list that the server remembers, the game sends its whole list again.
constexpr size_t kMaxDifferingPlaces = 10;

constexpr int kOk = 200;
constexpr int kMalformed = 400;
constexpr int kNotBelieved = 401;
constexpr int kForbidden = 403;
constexpr int kConflict = 409;
constexpr int kTooLarge = 413;
constexpr int kTooMany = 429;
constexpr int kUnavailable = 503;

// 0 means that there was no answer. A proxy in front of the server sends 502 or 504, which mean the same as 503.
bool IsOutOfReach(int status) { return status == 0 || std::abs(status - kUnavailable) <= 1; }

// Whether the server may have refused the session token. It takes only short requests from devices without a valid one,
// and refuses longer ones as too large.
bool IsTokenRefused(int status) { return status == kNotBelieved || status == kTooLarge; }

CloudResult FailureOf(int status) {
  if (IsOutOfReach(status)) return CloudResult::Offline;
  return status == kForbidden || status == kTooLarge ? CloudResult::Refused : CloudResult::Failed;
}

// Reads the answer to one of several questions. If it can't be read, only this question has failed.
DocumentNews ReadAnswer(const Json::Node& answer) try {
  return answer.IsObject() ? DocumentWire::ReadNews(answer) : DocumentNews{FailureOf(answer.Int())};
} catch (const DocumentWire::Malformed&) {
  return {CloudResult::Failed};
}

std::string RandomName() {
  std::random_device source;
  return Crypto::Hex(Crypto::Md5(Concat(source(), " ", source(), " ", source(), " ", source())));
}

}  // namespace

// Asks the server in which places something has changed. Keeps its cursor when the connection breaks, so that no change
// is missed.
class HostedDocuments::Watch {
 public:
  Watch(const Options& options, const ServerConnection& beside)
      : connection(options.address), sessionTokenFor(options.sessionTokenFor), onChanged(options.onChanged) {
    connection.EndWith(beside);
    if (options.waitsAside) thread = std::thread([this] { Run(); });
  }

  ~Watch() {
    if (!thread.joinable()) return;
    {
      const std::scoped_lock lock(mutex);
      ending = true;
      Nudge();
    }
    thread.join();
  }

  std::vector<std::string> Take(const std::vector<std::string>& places) {
    std::unique_lock lock(mutex);
    if (std::set<std::string> now(places.begin(), places.end()); now != wanted) {
      wanted = std::move(now);
      if (thread.joinable()) Nudge();
    }
    if (!thread.joinable() && !wanted.empty()) Ask(lock, false);
    const std::set<std::string> taken = std::exchange(changed, {});
    return {taken.begin(), taken.end()};
  }

  std::string Cursor() {
    const std::scoped_lock lock(mutex);
    return cursor;
  }

 private:
  void Nudge() {
    wake.notify_all();
    // Only interrupt a running request. Otherwise the next one would fail, and the watch would pause.
    if (isAsking) connection.Interrupt();
  }

  void Run() {
    std::unique_lock lock(mutex);
    while (true) {
      wake.wait(lock, [this] { return ending || !wanted.empty(); });
      if (ending) return;
      const std::set<std::string> asked = wanted;
      if (!Ask(lock, true)) {
        wake.wait_for(lock, kReconnectPause, [&] { return ending || wanted != asked; });
        wake.wait_until(lock, connection.RestsUntil(), [this] { return ending; });
      }
      if (changed.empty() || !onChanged) continue;
      lock.unlock();
      onChanged();
      lock.lock();
    }
  }

  // Asks the server once for changes. Returns false if that has failed.
  // After the first answer for a new place, the place counts as changed. Its listener may have read it a moment before,
  // and would miss a change in between.
  bool Ask(std::unique_lock<std::mutex>& lock, bool mayWait) {
    if (connection.HasEnded() || std::chrono::steady_clock::now() < connection.RestsUntil()) return false;
    const std::set<std::string> asked = wanted;
    std::vector<std::string> differing;
    std::ranges::set_symmetric_difference(asked, listed, std::back_inserter(differing));
    const bool isWhole = listName.empty() || differing.size() > kMaxDifferingPlaces;
    Json::Node question =
        isWhole ? DocumentWire::Write(ChangedPlaces{.places = {asked.begin(), asked.end()}, .cursor = cursor})
                : DocumentWire::Write(ChangedPlaces{.places = std::move(differing), .cursor = cursor}, "differing");
    if (!isWhole) question.Set("list", listName);
    question.Set("wait", mayWait && std::ranges::includes(covered, asked));
    isAsking = true;
    lock.unlock();
    const std::string pass = sessionTokenFor("", needsNewToken);
    std::vector<std::string> headers;
    if (!pass.empty()) headers = {"Authorization: Bearer " + pass};
    const ServerConnection::Answer answer =
        connection.Post("documents/changes", question.ToText(), headers, kWaitSeconds);
    needsNewToken = IsTokenRefused(answer.status);
    lock.lock();
    isAsking = false;
    // This server doesn't remember the list. It may have restarted, or other servers have answered until now. So send
    // the whole list at once.
    if (answer.status == kMalformed && !isWhole) {
      listName.clear();
      return Ask(lock, mayWait);
    }
    if (answer.status != kOk) return false;
    try {
      const Json::Node heard = Json::Parse(answer.body);
      const ChangedPlaces told = DocumentWire::ReadPlaces(heard);
      if (isWhole) {
        listed = asked;
        listName = heard["list"].Text();
      }
      if (told.isAll) covered.clear();
      changed.insert(told.places.begin(), told.places.end());
      std::ranges::set_difference(asked, covered, std::inserter(changed, changed.end()));
      covered = asked;
      cursor = told.cursor;
      return true;
    } catch (const DocumentWire::Malformed&) {
      return false;
    }
  }

  ServerConnection connection;
  // The server only tells devices with a session token about changes. The player does not matter.
  const std::function<std::string(const std::string&, bool)> sessionTokenFor;
  bool needsNewToken = false;
  const std::function<void()> onChanged;
  std::mutex mutex;
  std::condition_variable wake;
  std::set<std::string> wanted;
  std::set<std::string> covered;
  std::set<std::string> changed;
  // The last list of places that was sent as a whole, and the server's name for it. The name is empty if no server
  // remembers the list; older servers never do.
  std::set<std::string> listed;
  std::string listName;
  std::string cursor;
  bool isAsking = false;
  bool ending = false;
  std::thread thread;
};

HostedDocuments::HostedDocuments(Options options)
    : options(std::move(options)), connection(this->options.address), sender(RandomName()) {}

HostedDocuments::~HostedDocuments() = default;

double HostedDocuments::LookPeriod() const { return options.waitsAside ? 0 : Documents::LookPeriod(); }

std::vector<std::string> HostedDocuments::TakeChanged(const std::vector<std::string>& places) {
  if (!watch) watch = std::make_unique<Watch>(options, connection);
  return watch->Take(places);
}

void HostedDocuments::EndSoon() { connection.EndWithin(ServerConnection::kFarewellSeconds); }

// Requests are sent one after the other. If the server hangs, the later ones would wait for 10 s each time. So after a
// request without an answer, the next three get only 3 s. The fourth gets the full time again, because the server may
// just be slow.
double HostedDocuments::TimeoutSeconds() const {
  constexpr int kRounds = 4;
  return silencesInARow % kRounds == 0 ? kAnswerSeconds : kAnswerSecondsInSilence;
}

// Sends a request. If the server answers that there were too many, waits as long as it asks for and tries again. To the
// game, the server then just seems slow.
ServerConnection::Answer HostedDocuments::Ask(std::string_view path, const std::string& body,
                                              const DocumentUser& user) {
  const auto limit = std::chrono::steady_clock::now() + kRepeatFor;
  while (true) {
    if (!connection.Rest(limit)) return {};
    ServerConnection::Answer answer = AskOnce(path, body, user);
    if (answer.status != kTooMany) return answer;
  }
}

ServerConnection::Answer HostedDocuments::AskOnce(std::string_view path, const std::string& body,
                                                  const DocumentUser& user) {
  ServerConnection::Answer answer;
  // Check this first, because getting a session token can take a request too.
  if (connection.HasEnded()) return answer;
  for (const bool wasRefused : {false, true}) {
    std::vector<std::string> headers;
    const std::string pass = options.sessionTokenFor(user.value_or(""), wasRefused);
    if (!pass.empty()) headers = {"Authorization: Bearer " + pass, "Player: " + Crypto::ToBase64(user.value_or(""))};
    answer = connection.Post(path, body, headers, TimeoutSeconds() + double(body.size()) / kSlowestBytesPerSecond);
    if (!IsTokenRefused(answer.status)) break;
  }
  // Only the server itself sends its time. If that is missing, something else has refused, such as a filter or a
  // hotel's sign-in page. That counts as no answer.
  if (answer.status == kForbidden && !answer.time) return {};
  silencesInARow = answer.status == 0 ? silencesInARow + 1 : 0;
  return answer;
}

DocumentNews HostedDocuments::AskForDocuments(std::string_view path, const std::string& body,
                                              const DocumentUser& user) {
  const ServerConnection::Answer answer = Ask(path, body, user);
  return answer.status == kOk ? DocumentWire::ReadNews(Json::Parse(answer.body))
                              : DocumentNews{FailureOf(answer.status)};
}

DocumentList HostedDocuments::Read(const DocumentSelection& selection, const DocumentUser& user) {
  DocumentNews all = AskForDocuments("documents/read", DocumentWire::Write(selection).ToText(), user);
  return {all.result, std::move(all.fitting)};
}

Json::Node HostedDocuments::Write(const NewsQuestion& question) const {
  Json::Node node = DocumentWire::Write(question.selection);
  node.Set("cursor", question.cursor);
  if (watch) node.Set("seen", watch->Cursor());
  return node;
}

DocumentNews HostedDocuments::ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                                       const std::string& cursor) {
  return AskForDocuments("documents/news", Write({selection, cursor}).ToText(), user);
}

std::vector<DocumentNews> HostedDocuments::ReadManyNews(const std::vector<NewsQuestion>& questions,
                                                        const DocumentUser& user) {
  std::string list;
  for (const NewsQuestion& question : questions) {
    const std::string text = Write(question).ToText();
    if (!list.empty() && list.size() + text.size() > kMaxQuestionBytes) break;
    list += Concat(list.empty() ? "" : ",", text);
  }
  const ServerConnection::Answer answer = Ask("documents/news", Concat(R"({"questions":[)", list, "]}"), user);
  const Json::Node told = Json::Parse(answer.body);
  // An older server doesn't know lists of questions. A newer one can't read a list if one of its questions has an
  // invalid text. And if the game has sent no session token, the server refuses each question, but not the whole
  // request. AskOnce gets a new token only if the whole request is refused. In these cases, ask only the first
  // question. The others get their turn later.
  if (answer.status == kMalformed || told["answers"][0].Int() == kNotBelieved)
    return {ReadNews(questions.front().selection, user, questions.front().cursor)};
  std::vector<DocumentNews> news;
  for (const Json::Node& one : told["answers"]) {
    if (news.size() < questions.size()) news.push_back(ReadAnswer(one));
  }
  if (!news.empty()) return news;
  // Without an answer, a document may be too large for this network. Only the first question then counts as failed, and
  // the others are asked again without it. Otherwise this document would keep all others from being read.
  const bool isUnanswered = answer.status == 0 && answer.wasSent;
  return std::vector(isUnanswered ? 1 : questions.size(), DocumentNews{FailureOf(answer.status)});
}

std::optional<CloudResult> HostedDocuments::Commit(const DocumentCommit& commit) {
  const std::optional<Changed> changed =
      Change("documents/commit", DocumentWire::Write(commit), commit.user, !commit.writes.empty());
  return changed ? std::optional(changed->result) : std::nullopt;
}

DeedAnswer HostedDocuments::Perform(const DeedCall& call) {
  std::optional<Changed> changed = Change("documents/deed", DocumentWire::Write(call), call.player, true);
  return changed ? DeedAnswer{changed->result, FieldJson::Read(changed->answer["told"])} : DeedAnswer();
}

std::optional<HostedDocuments::Changed> HostedDocuments::Change(std::string_view path, Json::Node question,
                                                                const DocumentUser& user, bool isWorthRepeating) {
  question.Set("sender", sender);
  question.Set("number", ++commitsSent);
  const std::string body = question.ToText();
  // JSON with a text that is not valid UTF-8 cannot be parsed, so the server could not read it.
  if (Json::Parse(body).IsNull()) return Changed{CloudResult::Refused};

  const auto limit = std::chrono::steady_clock::now() + kRepeatFor;
  ServerConnection::Answer answer = Ask(path, body, user);
  if (IsOutOfReach(answer.status) && (!answer.wasSent || !isWorthRepeating)) return Changed{CloudResult::Offline};
  // Repeat the request at least once. If its connection was dead, the first try has taken all the time.
  for (bool isRepeated = false; IsOutOfReach(answer.status); isRepeated = true) {
    const bool isOver = isRepeated && std::chrono::steady_clock::now() > limit;
    if (isOver || connection.HasEnded()) return Changed{CloudResult::Failed};
    std::this_thread::sleep_for(kRepeatPause);
    answer = Ask(path, body, user);
  }
  if (answer.status == kConflict) {
    BackOff();
    return std::nullopt;
  }
  conflictsInARow = 0;
  if (answer.status != kOk) return Changed{FailureOf(answer.status)};
  Json::Node told = Json::Parse(answer.body);
  const auto result = ParseEnum<CloudResult>(told["result"].Text());
  return Changed{result.value_or(CloudResult::Failed), std::move(told)};
}

std::string HostedDocuments::RegisterPlayer(const NewPlayer& player) {
  const ServerConnection::Answer answer = Ask("players/new", DocumentWire::Write(player).ToText(), player.leaves);
  return answer.status == kOk ? Json::Parse(answer.body)["id"].Text() : "";
}

std::optional<DateTime> HostedDocuments::TellTime(DateTime /*own*/) { return Ask("time", "{}", std::nullopt).time; }

// Waits for a random time after a conflict. If many players tried again at once, only one of them would succeed each
// time.
void HostedDocuments::BackOff() {
  constexpr int kMaxDoublings = 10;
  const int longest = std::min(4 << std::min(conflictsInARow++, kMaxDoublings), kLongestBackOffMilliseconds);
  std::this_thread::sleep_for(std::chrono::milliseconds(std::uniform_int_distribution(0, longest)(chance)));
}
