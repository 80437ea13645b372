#include "tools/host/DocumentServer.h"

#include <algorithm>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/SignedToken.h"
#include "engine/objects/Strings.h"

namespace {

// In the order of DocumentServer::Lines.
enum WorkKind : size_t { kShortSaves, kLongSaves, kDeeds, kAccounts, kQuestions, kFiles };

// A won level saves a few thousand bytes, a first save all that there is.
constexpr size_t kLongSave = 16 << 10;
// A body takes up to fifty times its size once it is parsed. Only a player's saves can be so large.
constexpr size_t kLargestSave = 4 << 20;
constexpr size_t kLargestQuestion = 128 << 10;
// It is kept for as long as he waits.
constexpr size_t kLargestQuestionForChanges = 32 << 10;
constexpr size_t kLargestOfStranger = 8 << 10;
constexpr std::string_view kSave = "documents/commit";
constexpr std::string_view kBearer = "Bearer ";

// Told by the path and the length alone. A short save that changes long documents goes on to the long ones.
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
  return {// Few threads, so that they pile up and share a transaction; one works while the other waits for the disk.
          {.threads = 2,
           .mostAtOnce = 50,
           .work =
               [this](DocumentStore& store, std::vector<Job>& jobs) {
                 writeHandler.DoShort(store, jobs, [this](Job job) { queues.HandOver(kLongSaves, std::move(job)); });
               }},
          // Much to store takes long, so the others come to the database in between.
          {.worksHalfTheTime = true, .work = save},
          // They read before they write.
          {.threads = 3, .mostAtOnce = 10, .work = save},
          // Who signs in or is new.
          {.threads = 2,
           .work = singly([this](DocumentStore& store, const Job& job) { job.reply(AnswerAccounts(store, job)); })},
          // Documents, lists and news.
          {.threads = 5, .work = singly(std::bind_front(&ReadHandler::Answer, &readHandler))},
          // They come from the disk.
          {.work = singly([this](DocumentStore&, const Job& job) { job.reply(files.Answer(job.request)); })}};
}

HttpServer::Options DocumentServer::WithLimits(HttpServer::Options http) const {
  http.largestBody = [this](const std::string& path, const std::string& authorization) {
    if (authorization.empty() || ReadSessionToken(authorization).IsNull()) return kLargestOfStranger;
    if (path == "documents/changes") return kLargestQuestionForChanges;
    return path == kSave ? kLargestSave : kLargestQuestion;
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
  // Each answer tells it.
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
  // Who asks again, as his answer was lost, is no new one. With a 429 the game would let all its requests rest.
  if (store.PlayerOf(player).empty() && ceilings.CountRegistration(job.request.address) > 0)
    throw Refusal{403, "There have been enough new players from your address today."};
  const std::string id = store.RegisterPlayer(player);
  if (id.empty()) throw Refusal{403, "There is no id for that player."};
  Json::Node answer;
  answer.Set("id", id);
  return Exchange::AsJson(answer);
}
