#include "tools/host/DocumentServer.h"

#include <algorithm>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/SignedToken.h"
#include "engine/objects/Strings.h"

namespace {

// The kinds of requests. DocumentServer::WorkKinds returns their queues in the same order.
enum WorkKind : size_t { kShortSaves, kLongSaves, kDeeds, kAccounts, kQuestions, kFiles };

// Saves with a larger body have a queue of their own. A won level saves a few thousand bytes, a player's first save
// everything there is.
constexpr size_t kLongSave = 16 << 10;
// The maximum size of a save. Other requests have lower limits, because a parsed body can take fifty times its size in
// memory.
constexpr size_t kLargestSave = 4 << 20;
constexpr size_t kLargestQuestion = 128 << 10;
// For requests that wait for a change. They stay in memory until they are answered.
constexpr size_t kLargestQuestionForChanges = 32 << 10;
constexpr size_t kLargestOfStranger = 8 << 10;
constexpr std::string_view kSave = "documents/commit";
constexpr std::string_view kBearer = "Bearer ";

// Chooses the queue by the path and the length alone. If a short save turns out to change long documents, it moves to
// the queue for long saves later.
WorkKind WorkKindOf(const HttpRequest& request) {
  if (request.method != "POST") return kFiles;
  if (request.path == kSave) return request.body.size() > kLongSave ? kLongSaves : kShortSaves;
  if (request.path == "documents/deed") return kDeeds;
  return request.path.starts_with("documents/") ? kQuestions : kAccounts;
}

DateTime MachineTime() {
  return DateTime::FromUnixMilliseconds(std::chrono::system_clock::now().time_since_epoch() /
                                        std::chrono::milliseconds(1));
}

DocumentServer::Options Checked(DocumentServer::Options options) {
  if (!options.clock) options.clock = MachineTime;
  options.http.clock = options.clock;
  return options;
}

}  // namespace

DocumentServer::DocumentServer(Options given)
    : options(Checked(std::move(given))),
      keeper(*options.makeStore()),
      callers(options.callers),
      ceilings(options.limits),
      files(options.content),
      watch(options.makeStore(), std::bind_front(&Callers::Forget, &callers)),
      writeHandler(callers, ceilings, options.clock),
      readHandler(callers, watch),
      queues(WorkKinds(), options.makeStore),
      http(WithLimits(options.http), std::bind_front(&DocumentServer::Admit, this)) {}

std::vector<WorkQueues::Kind> DocumentServer::WorkKinds() {
  const auto save = std::bind_front(&WriteHandler::Do, &writeHandler);
  const auto singly = [](auto answer) {
    return [answer](DocumentStore& store, std::vector<Job>& jobs) {
      try {
        answer(store, jobs.front());
      } catch (...) {
        jobs.front().reply(Exchange::AnswerToException());
      }
    };
  };
  return {// Short saves. They pile up and share a transaction. One thread works while the other waits for the disk.
          {.threads = 2,
           .mostAtOnce = 50,
           .gathering = std::chrono::microseconds(300),
           .work =
               [this](DocumentStore& store, std::vector<Job>& jobs) {
                 writeHandler.DoShort(store, jobs, [this](Job job) { queues.HandOver(kLongSaves, std::move(job)); });
               }},
          // Long saves. After each one the thread pauses for as long as it took, so that other requests get to the
          // database.
          {.worksHalfTheTime = true, .work = save},
          // Deeds. They read documents before they write.
          {.threads = 3, .mostAtOnce = 10, .work = save},
          // Sign-ins, session tokens, new devices and new players.
          {.threads = 2,
           .work = singly([this](DocumentStore& store, const Job& job) { job.reply(AnswerAccounts(store, job)); })},
          // Reads of documents and lists, and questions about changes.
          {.threads = 5, .work = singly(std::bind_front(&ReadHandler::Answer, &readHandler))},
          // Downloads, which are read from the disk. ServedFiles allows only one thread.
          {.work = singly([this](DocumentStore&, const Job& job) { job.reply(files.Answer(job.request)); })}};
}

HttpServer::Options DocumentServer::WithLimits(HttpServer::Options http) const {
  http.acceptsBody = [this](size_t size, const std::string& path, const std::string& authorization) {
    // Anybody may send that much. Don't check the session token here, because `Admit` does it anyway.
    if (size <= kLargestOfStranger) return true;
    if (authorization.empty() || ReadSessionToken(authorization).IsNull()) return false;
    if (path == "documents/changes") return size <= kLargestQuestionForChanges;
    return size <= (path == kSave ? kLargestSave : kLargestQuestion);
  };
  return http;
}

Json::Node DocumentServer::ReadSessionToken(const std::string& authorization) const {
  const std::string token = authorization.starts_with(kBearer) ? authorization.substr(kBearer.size()) : "";
  return SignedToken::Read(options.signingKey.empty() ? keeper.SessionTokenKey() : options.signingKey, token,
                           SignedToken::RealNow());
}

void DocumentServer::Admit(HttpRequest request, HttpServer::Reply reply) {
  Job job{std::move(request), std::move(reply)};
  if (!job.request.authorization.empty()) {
    job.claims = ReadSessionToken(job.request.authorization);
    if (job.claims.IsNull()) return job.reply(Exchange::BadSessionToken());
    job.device = job.claims["marks"][0].Text();
  }
  const WorkKind kind = WorkKindOf(job.request);
  queues.Add(kind, std::move(job));
}

HttpAnswer DocumentServer::AnswerAccounts(DocumentStore& store, const Job& job) {
  const std::string& path = job.request.path;
  const std::string& address = job.request.address;
  const Json::Node question = Exchange::ReadQuestion(job.request);
  if (path == "players/new") return AddPlayer(store, question, job);
  // Every answer has the server's time in a header, so this one needs no content.
  if (path == "time") return Exchange::AsJson(Json::Node::Object());
  if (path == "accounts/device") return keeper.AdmitDevice(store, question);
  std::optional<Document> device = keeper.FindDevice(store, question);
  if (device && !device->IsFound()) {
    if (const int seconds = ceilings.CountRegistration(address)) return AccountKeeper::RetryLater(seconds);
    device = keeper.StoreSecret(store, *device, question);
  }
  if (path == "accounts/pass") return keeper.RenewSessionToken(store, device, question);
  if (path == "accounts/salt") return keeper.TellSalt(question);
  if (path == "accounts/sign-in")
    return keeper.SignIn(store, device, question, [&] { return ceilings.CountRegistration(address); });
  throw Refusal{404, "There is no such request."};
}

HttpAnswer DocumentServer::AddPlayer(DocumentStore& store, const Json::Node& question, const Job& job) {
  const Caller caller = callers.IdentifyDevice(store, job);
  const NewPlayer player = DocumentWire::ReadNewPlayer(question);
  callers.CheckEntry(store, player, caller);
  // A player who asks again because the answer was lost doesn't count as a new one. If there are too many, answer with
  // 403: after a 429 the game would pause all its requests.
  if (store.PlayerOf(player).empty() && ceilings.CountRegistration(job.request.address) > 0)
    throw Refusal{403, "There have been enough new players from your address today."};
  const std::string id = store.RegisterPlayer(player);
  if (id.empty()) throw Refusal{403, "There is no id for that player."};
  Json::Node answer;
  answer.Set("id", id);
  return Exchange::AsJson(answer);
}
