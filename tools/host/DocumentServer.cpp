#include "tools/host/DocumentServer.h"

#include <algorithm>
#include <cstdio>

#include "engine/cloud/FieldJson.h"
#include "engine/cloud/KnownQuery.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Digest.h"
#include "engine/files/Sqlite.h"
#include "engine/json/Bounded.h"
#include "engine/web/Serving.h"
#include "tools/host/PlayerOwners.h"
#include "tools/host/Postgres.h"

namespace {

// Each kind of work has its own, so that nobody's save waits behind it.
constexpr int kWorkers = 5;
constexpr int kLongWorkers = 2;
constexpr int kDeedWorkers = 4;
constexpr int kReadWorkers = 3;
constexpr int kListWorkers = 3;
constexpr size_t kListsAtOnce = 200;
constexpr int kNewsWorkers = 5;
constexpr int kHeavyWorkers = 2;
constexpr int kFileWorkers = 2;
// Few, so that commits pile up and share a transaction; two, so that one works while the other waits for the disk.
constexpr int kCommitters = 2;
constexpr size_t kCommitsAtOnce = 100;
constexpr size_t kDeedsAtOnce = 50;
constexpr size_t kMostRepeats = 3;
// Who deletes himself changes three for each friend.
constexpr size_t kManyForADeed = 100;
// Each takes one of the locks that the whole database has, 6,400 unless it was given more.
constexpr size_t kPathsAtOnce = 1000;
constexpr size_t kMostAccountsOfNewPlayer = 3;
// A won level saves a few thousand bytes, a first save all that there is.
constexpr size_t kLargeCommit = 16 << 10;
constexpr size_t kLargeCommitsAtOnce = 4;
// A won level of a long-time player stores some 50 KB.
constexpr double kLargeSave = 64 << 10;
// Seconds of a processor. A cloud copy of long play takes 0.001.
constexpr double kDearReading = 0.005;
constexpr int kMostConflicts = 25;
// A body takes up to fifty times its size once it is parsed, and a worker for a second. Only a player's saves can be so
// large.
constexpr size_t kLargestCommit = 4 << 20;
constexpr size_t kLargeBody = 128 << 10;
// It is kept for as long as he waits. A player with all his friends follows some 250 places.
constexpr size_t kLargestQuestionForChanges = 32 << 10;
constexpr size_t kLargestOfStranger = 8 << 10;
// Places by those who wait for changes; each takes 300 bytes.
constexpr size_t kMostFollowed = 3'000'000;
constexpr size_t kMostFollowedByNew = kMostFollowed / 3;
constexpr size_t kMostFollowedByOne = 1500;
constexpr size_t kMostFollowedFromAddress = 400'000;
constexpr int kSecondsForRoom = 20;
constexpr std::string_view kSignIn = "accounts/sign-in";
constexpr std::string_view kDeed = "documents/deed";
constexpr std::string_view kCommitting = "documents/commit";
constexpr std::string_view kRead = "documents/read";
constexpr std::string_view kNews = "documents/news";
constexpr std::string_view kChanges = "documents/changes";
constexpr std::string_view kBearer = "Bearer ";
constexpr int kDoormen = 2;

constexpr double kSecondsSaved = 10;
constexpr double kMinute = 60;
constexpr double kDay = 24 * 3600;
constexpr double kMegabyte = 1e6;
// For each byte that he may send: a save sends what has changed, and stores the whole.
constexpr double kStoresForWritten = 10;
// What an account or a player costs, as each may fill some thousand documents.
constexpr double kPlayerBytes = 100'000;
// So many new devices can come from an address at once.
constexpr double kPartOfDayAtOnce = 0.2;
constexpr int64_t kNewSeconds = 24 * 3600;
constexpr double kMinutesSaved = 10;
constexpr double kMinutesOfNewsSaved = 5;
// Seconds of a processor that one may take up and still count as light: each second, and at once. A start takes some
// 0.05, a won level 0.005.
constexpr double kLightWorkASecond = 0.005;
constexpr double kLightWorkSaved = 0.1;
// The same for hearing what others do. Who needs more asks for what he has heard already.
constexpr double kHeardWorkASecond = 0.02;
constexpr double kHeardWorkSaved = 0.5;
// What it costs to read, judge and store a document.
constexpr double kWorkForByte = 4e-8;

// Each value takes some time and memory to read, however short it is. A save has at most 20,000 fields.
constexpr Json::Bounds kQuestion{.mostValues = 5000, .deepest = 20};
constexpr Json::Bounds kCommit{.mostValues = 30'000, .deepest = 20};

bool IsLong(const HttpRequest& request) { return request.body.size() > kLargeCommit; }

Json::Node Question(const HttpRequest& request) {
  return Json::ParseWithin(request.path == kCommitting ? kCommit : kQuestion, request.body);
}

struct Refusal {
  int status;
  const char* sentence;
};

void KeepOut(const std::string& place) {
  if (AccountKeeper::IsPrivate(place)) throw Refusal{403, "That is the server's own."};
}

HttpAnswer Sentence(int status, std::string_view text) { return {status, Concat(text, "\n")}; }
HttpAnswer ComeAgain(int seconds, HttpAnswer answer) {
  answer.retryAfter = seconds;
  return answer;
}
HttpAnswer TooMuch(int seconds) {
  return ComeAgain(seconds, Sentence(429, "That was too much at once. Come again later."));
}
HttpAnswer BadPass() { return Sentence(401, "The token is forged, or has run out."); }
HttpAnswer AsJson(const Json::Node& node) { return {200, node.ToText(), "application/json"}; }

// Strangers can make requests fail, as often and with as long texts as they like.
void LogFailure(std::string_view why) {
  constexpr size_t kLongestLine = 300;
  constexpr double kLinesSaved = 100;
  static Allowances lines(1, kLinesSaved);
  if (lines.Take("", 1) == 0)
    std::fprintf(stderr, "A request failed: %.*s\n", int(std::min(why.size(), kLongestLine)), why.data());
}

// Until the operator does something about it, nothing can be saved.
HttpAnswer OutOfReach(const std::exception& error) {
  constexpr double kLinesASecond = 1 / 60.;
  static Allowances lines(kLinesASecond, 1);
  if (lines.Take("", 1) == 0) std::fprintf(stderr, "The database is out of reach: %s\n", error.what());
  return Sentence(503, "The database is out of reach.");
}

// For a catch block. The database's own words stay here.
HttpAnswer AnswerToException() {
  try {
    throw;
  } catch (const Refusal& refusal) {
    return Sentence(refusal.status, refusal.sentence);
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

HttpAnswer AnswerTo(std::optional<CloudResult> result, const Fields& told) {
  if (!result) return Sentence(409, "A document has changed since it was read.");
  if (result == CloudResult::Refused)
    return Sentence(403, "The rules do not allow that write, or it cannot be stored.");
  Json::Node node;
  node.Set("result", EnumName(*result));
  if (!told.empty()) node.Set("told", FieldJson::Write(told));
  return AsJson(node);
}

void AddTextsIn(const FieldValue& value, std::vector<std::string>& texts) {
  if (value.GetKind() == FieldValue::Kind::Text) texts.push_back(value.Text());
  for (const FieldValue& item : value.Items()) AddTextsIn(item, texts);
  for (const auto& [name, member] : value.Members()) AddTextsIn(member, texts);
}

// Whoever knew another's could else use up his numbers.
std::string SenderOf(const std::string& name, const std::string& device) {
  return name.empty() ? "" : Concat(device, " ", name);
}

bool IsWide(const DocumentCommit& deed) { return deed.expected.size() > kManyForADeed; }

// In bytes: each field takes some work too, however short it is.
double BurdenOf(const DocumentCommit& commit, size_t bytes) {
  constexpr double kBytesForField = 20;
  size_t fields = commit.expected.size();
  for (const DocumentWrite& write : commit.writes) fields += write.fields.size();
  return double(bytes) + kBytesForField * double(fields);
}

// What lies further ahead is from a day on which the clock was wrong.
bool IsNew(std::optional<int64_t> since) { return std::abs(SignedToken::RealNow() - since.value_or(0)) < kNewSeconds; }

Asker Known(Asker stranger, const Json::Node& pass) {
  stranger.player = pass["marks"][0].Text();
  stranger.isNew = IsNew(pass["since"].AsInteger());
  return stranger;
}

// As whom he asks for a pass, so that he need not wait for all strangers at his address. It is proved only later.
std::string DeviceIn(const HttpRequest& request) {
  constexpr size_t kLongestAtTheDoor = 2000;
  const bool asks = request.path.starts_with("accounts/") && request.body.size() <= kLongestAtTheDoor;
  return asks ? Question(request)["device"].Text() : "";
}

// What is dear only shows once it is done. So who is not known yet does not stand behind all that are dear.
Asker Apart(Asker asker) {
  asker.household += " unknown";
  return asker;
}

// How long this thread has worked.
double WorkDone() {
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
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
      requests(options.limits.playerRequests, options.limits.addressRequests, kSecondsSaved),
      writtenBytes(options.limits.playerMegabytes * kMegabyte / kDay,
                   options.limits.addressMegabytes * kMegabyte / kDay, kDay),
      storedBytes(kStoresForWritten * options.limits.playerMegabytes * kMegabyte / kDay,
                  kStoresForWritten * options.limits.addressMegabytes * kMegabyte / kDay, kDay),
      news(options.limits.playerNews / kMinute, options.limits.addressNews / kMinute, kMinutesOfNewsSaved * kMinute),
      newDeeds(options.limits.newDeeds / kMinute, options.limits.newDeeds * kMinutesSaved),
      newPlayers(options.limits.newPlayers / kDay, options.limits.newPlayers),
      newDevices(options.limits.newDevices / kDay, options.limits.newDevices * kPartOfDayAtOnce),
      lightWork(kLightWorkASecond, kLightWorkSaved),
      heardWork(kHeardWorkASecond, kHeardWorkSaved),
      watch(options.makeStore(), [this](const ChangedPlaces& changed) { copies.Forget(changed); }),
      committers(kCommitters, kCommitsAtOnce, options.makeStore, std::bind_front(&DocumentServer::CommitAll, this)),
      largeCommitters(kCommitters, kLargeCommitsAtOnce, options.makeStore,
                      std::bind_front(&DocumentServer::CommitAll, this)),
      deedCommitters(kCommitters, kCommitsAtOnce, options.makeStore, std::bind_front(&DocumentServer::CommitAll, this)),
      deedRepeaters(1, kDeedsAtOnce, options.makeStore, std::bind_front(&DocumentServer::DoAllAnew, this)),
      heavyCommitters(1, 1, options.makeStore, std::bind_front(&DocumentServer::CommitHeavy, this)),
      workers(kWorkers, 1, options.makeStore,
              [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      longWorkers(kLongWorkers, 1, options.makeStore,
                  [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      deedWorkers(kDeedWorkers, 1, options.makeStore,
                  [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      readWorkers(kReadWorkers, 1, options.makeStore, std::bind_front(&DocumentServer::AnswerReading, this)),
      listWorkers(kListWorkers, kListsAtOnce, options.makeStore, std::bind_front(&DocumentServer::ReadLists, this)),
      choiceWorkers(kListWorkers, 1, options.makeStore, std::bind_front(&DocumentServer::ReadLists, this)),
      newsWorkers(kNewsWorkers, 1, options.makeStore, std::bind_front(&DocumentServer::AnswerReading, this)),
      heavyWorkers(kHeavyWorkers, 1, options.makeStore,
                   [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      fileWorkers(kFileWorkers, 1, options.makeStore,
                  [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      registrar(1, 1, options.makeStore,
                [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      doormen(kDoormen, 1, options.makeStore,
              [this](DocumentStore& store, std::vector<Job>& jobs) { Answer(store, jobs.front()); }),
      followed(kMostFollowed, kMostFollowedByOne),
      followedByCrowds(kMostFollowed, kMostFollowedFromAddress),
      followedByNew(kMostFollowedByNew, kMostFollowedFromAddress),
      http(WithLimits(options.http), std::bind_front(&DocumentServer::Admit, this)) {}

HttpServer::Options DocumentServer::WithLimits(HttpServer::Options http) const {
  http.largestBody = [this](const std::string& path, const std::string& authorization) {
    if (authorization.empty() || ReadPass(authorization).IsNull()) return kLargestOfStranger;
    if (path == kChanges) return kLargestQuestionForChanges;
    return path == kCommitting ? kLargestCommit : kLargeBody;
  };
  return http;
}

Json::Node DocumentServer::ReadPass(const std::string& authorization) const {
  const std::string pass = authorization.starts_with(kBearer) ? authorization.substr(kBearer.size()) : "";
  return SignedToken::Read(options.signingKey.empty() ? keeper.PassKey() : options.signingKey, pass,
                           SignedToken::RealNow());
}

void DocumentServer::Admit(HttpRequest request, HttpServer::Reply reply) {
  Json::Node claims;
  if (!request.authorization.empty()) claims = ReadPass(request.authorization);
  if (!request.authorization.empty() && claims.IsNull()) return reply(BadPass());
  Asker asker{request.address};
  if (claims.IsNull()) {
    asker.says = DeviceIn(request);
  } else {
    asker = Known(std::move(asker), claims);
    // All may come from a proxy there that was not named.
    if (HttpServer::IsOwnMachine(request.address) && !asker.player.empty()) asker.address = asker.player;
  }

  StoreWorkers<Job>& line = request.method != "POST"        ? fileWorkers
                            : request.path == "players/new" ? registrar
                            : request.path == kSignIn       ? doormen
                            : IsHeavy(request, asker)       ? heavyWorkers
                            : IsLong(request)               ? longWorkers
                            : request.path == kNews         ? newsWorkers
                            : request.path == kDeed         ? deedWorkers
                            : request.path == kRead         ? readWorkers
                                                            : workers;
  line.Add({std::move(request), std::move(reply), std::move(claims), asker}, asker);
}

bool DocumentServer::IsHeavy(const HttpRequest& request, const Asker& asker) {
  return request.body.size() > kLargeBody || !lightWork.HasLeft(asker.NameForAccounts());
}

// Whoever shows a device's secret is that device, however many strangers ask from there.
HttpAnswer DocumentServer::AnswerAccounts(DocumentStore& store, Job& job, const Json::Node& question) {
  const std::string& path = job.request.path;
  const bool asksForSecret = path == "accounts/device";
  std::optional<Document> device = asksForSecret ? std::nullopt : keeper.FindDevice(store, question);
  Asker asker{job.request.address};
  const bool isFirst = device && !device->IsFound();
  if (device && !isFirst) {
    asker.player = device->Id();
    asker.isNew = IsNew((*device)["since"].AsInteger());
  }
  int wait = Charge(job.request, asker);
  if (wait == 0 && isFirst && !HttpServer::IsOwnMachine(asker.address)) wait = newDevices.Take(asker.address, 1);
  if (wait > 0) return AccountKeeper::ComeAgain(wait);
  if (isFirst) device = keeper.Enter(store, *device, question);
  if (asksForSecret) return keeper.AdmitDevice(store, question);
  if (path == "accounts/pass") return keeper.RenewPass(store, device, question);
  if (path == "accounts/salt") return keeper.TellSalt(question);
  const auto admitAccount = [&] {
    return HttpServer::IsOwnMachine(asker.address) ? 0 : newDevices.Take(asker.address, 1);
  };
  if (path == kSignIn) return keeper.SignIn(store, device, question, admitAccount);
  throw Refusal{404, "There is no such request."};
}

int DocumentServer::Charge(const HttpRequest& request, const Asker& asker) {
  const bool isDeed = request.path == kDeed;
  const bool makes = request.path == kSignIn || request.path == "players/new";
  const double written = makes ? kPlayerBytes : isDeed || request.path == kCommitting ? request.body.size() : 0;
  int wait = requests.Take(asker, 1);
  if (wait == 0 && written > 0) wait = writtenBytes.Take(asker, written);
  return wait == 0 && isDeed && asker.isNew ? newDeeds.Take(asker.player, 1) : wait;
}

// Everybody's game fetches what is changed there.
int DocumentServer::ChargeForNews(const DocumentStore& store, const DocumentCommit& commit, const Asker& asker) {
  const auto isHeard = [&](const DocumentWrite& write) {
    return store.Rules().IsListed(Document{.path = write.path}.Collection());
  };
  const auto count = double(std::ranges::count_if(commit.writes, isHeard));
  return count > 0 ? news.Take(asker, count) : 0;
}

// What a deed writes is always somebody else's too, and goes to him whole.
void DocumentServer::ChargeForDeed(const PendingCommit& done, size_t bytes) {
  // It may have to clear up behind others.
  constexpr size_t kMostWrites = 3;
  constexpr double kBytesOfOne = 32'000;
  const double count = double(std::min(done.commit.writes.size(), kMostWrites)) + double(bytes) / kBytesOfOne;
  news.Spend(done.asker, count);
}

void DocumentServer::Answer(DocumentStore& store, Job& job) {
  const double start = WorkDone();
  AnswerOrRefuse(store, job);
  const std::string& name = job.asker.NameForAccounts();
  const double work = WorkDone() - start;
  const bool isHearing = job.request.path == kNews;
  if (!job.isOthersDoing && (isHearing || job.request.path == kRead)) {
    readings.Note(name, work);
    readings.Note(job.asker.Neighbours(), work);
  }
  if (!job.isOthersDoing || (isHearing && heardWork.Take(name, work) > 0)) lightWork.Spend(name, work);
}

// Of who is not known yet it may be as much as of the others in his crowd. Asked only now, as many may come at once.
void DocumentServer::AnswerReading(DocumentStore& store, std::vector<Job>& jobs) {
  Job& job = jobs.front();
  const Asker asker = job.asker;
  const std::optional<double> own = readings.Of(asker.NameForAccounts());
  if (own.value_or(readings.Of(asker.Neighbours()).value_or(0)) <= kDearReading) return Answer(store, job);
  longWorkers.Add(std::move(job), own ? asker : Apart(asker));
}

void DocumentServer::AnswerOrRefuse(DocumentStore& store, Job& job) try {
  const HttpRequest& request = job.request;
  const HttpServer::Reply& reply = job.reply;
  const Caller caller = Identify(store, job);
  const bool isAtTheDoor = request.method == "POST" && request.path.starts_with("accounts/");
  if (const int seconds = isAtTheDoor ? 0 : Charge(request, job.asker)) return reply(TooMuch(seconds));
  if (request.method == "GET" || request.method == "HEAD") return reply(ServeFile(request.path));
  if (request.method != "POST") throw Refusal{405, "Only GET, HEAD and POST are served."};
  const Json::Node question = Question(request);
  if (!question.IsObject()) throw Refusal{400, "The body is no JSON object, or holds too much."};
  if (isAtTheDoor) return reply(AnswerAccounts(store, job, question));
  // Each answer tells it.
  if (request.path == "time") return reply(AsJson(Json::Node::Object()));
  const bool isReading = request.path == kRead || request.path == kNews;
  if (caller.device.empty() && !(isReading && IsPublic(store, question)))
    throw Refusal{401, "Only a device with a pass may ask that."};

  if (request.path == "players/new") return reply(AddPlayer(store, question, caller));
  if (isReading) return Read(store, question, caller, job);
  if (request.path == kCommitting) {
    DocumentCommit commit = DocumentWire::ReadCommit(question);
    commit.sender = SenderOf(commit.sender, caller.device);
    if (const int seconds = std::max(ChargeForNews(store, commit, job.asker), storedBytes.Take(job.asker, 0)))
      return reply(TooMuch(seconds));
    Guard(store, commit, caller);
    commit.user = ProvenPlayer(store, caller);
    commit.serverTime = options.clock();
    // Before anything of others is held for it. Nor does the answer then tell what is there.
    const auto isHopeless = [&](const DocumentWrite& write) {
      return !store.Rules().MightWrite(*commit.user, write.path) || !store.MightHold(write, commit.serverTime);
    };
    const auto isHidden = [&](const auto& expected) {
      const bool isWritten = std::ranges::count(commit.writes, expected.first, &DocumentWrite::path) > 0;
      return !isWritten && !store.Rules().AllowVersion(*commit.user, expected.first);
    };
    if (std::ranges::any_of(commit.writes, isHopeless) || std::ranges::any_of(commit.expected, isHidden))
      return reply(AnswerTo(CloudResult::Refused, {}));
    return Commit({std::move(commit), reply, job.asker}, job, caller);
  }
  if (request.path == kDeed) {
    DeedCall call = DocumentWire::ReadDeed(question);
    call.sender = SenderOf(call.sender, caller.device);
    call.player = ProvenPlayer(store, caller);
    call.now = options.clock();
    if (call.player.empty()) throw Refusal{403, "Only a player can do that."};
    if (const int seconds = std::max(news.Take(job.asker, 0), storedBytes.Take(job.asker, 0)))
      return reply(TooMuch(seconds));
    Deed::Outcome outcome = store.Prepare(call);
    // Others decide how often he has to do that.
    if (job.asker.isNew && outcome.excused == SIZE_MAX) newDeeds.Spend(job.asker.player, -1);
    const auto mightBeStored = [&](const DocumentWrite& write) { return store.MightHold(write, call.now); };
    if (!std::ranges::all_of(outcome.commit.writes, mightBeStored)) return reply(AnswerTo(CloudResult::Refused, {}));
    return Commit({std::move(outcome.commit), reply, job.asker, std::make_shared<DeedCall>(std::move(call)),
                   std::move(outcome.told), outcome.excused},
                  job, caller);
  }
  if (request.path != kChanges) throw Refusal{404, "There is no such request."};
  const ChangedPlaces asked = DocumentWire::ReadPlaces(question);
  std::ranges::for_each(asked.places, KeepOut);
  const Asker& asker = job.asker;
  const size_t places = asked.places.size();
  std::vector<std::shared_ptr<const void>> room = {followed.Take(caller.device, "", places),
                                                   followedByCrowds.Take(asker.Crowd(), asker.Home(), places)};
  if (asker.isNew) room.push_back(followedByNew.Take(asker.address, asker.household, places));
  if (std::ranges::count(room, nullptr) > 0)
    return reply(ComeAgain(kSecondsForRoom, Sentence(429, "You follow too much at once.")));
  const auto tell = [reply, room](const ChangedPlaces& changed) { reply(AsJson(DocumentWire::Write(changed))); };
  if (question["wait"].Bool()) return watch.Wait(store, asked, request.client, tell);
  tell(store.ChangedSince(ChangeLog::ForStore(asked.cursor), &asked.places));
} catch (...) {
  job.reply(AnswerToException());
}

// Whoever asks again and again, by whatever other spelling, has it read now and then only.
HttpAnswer DocumentServer::ServeFile(const std::string& asked) {
  constexpr std::chrono::milliseconds kFresh{250};
  const std::string path = std::filesystem::path(asked).lexically_normal();
  const auto now = std::chrono::steady_clock::now();
  {
    const std::scoped_lock lock(servingFiles);
    const auto known = servedFiles.find(path);
    if (known != servedFiles.end() && known->second.first > now) return known->second.second;
  }
  HttpAnswer answer = ReadFile(path);
  if (!answer.shared) return answer;
  const std::scoped_lock lock(servingFiles);
  std::erase_if(servedFiles, [now](const auto& one) { return one.second.first <= now; });
  servedFiles[path] = {std::chrono::steady_clock::now() + kFresh, answer};
  return answer;
}

HttpAnswer DocumentServer::ReadFile(const std::string& path) {
  WebAnswer file = options.content.empty() ? WebAnswer{.status = 404} : AnswerFromFolder(options.content, path);
  if (file.status == 403) return Sentence(403, "That path leaves the content.");
  if (file.status != 200) return Sentence(file.status, "There is no such file.");
  return {.type = file.Header("Content-Type").value_or("application/octet-stream"),
          .shared = files.Share(std::move(file.body))};
}

DocumentServer::Caller DocumentServer::Identify(DocumentStore& store, const Job& job) {
  if (job.claims.IsNull()) return {};
  if (!AccountKeeper::IsCurrent(store, copies, job.claims)) throw Refusal{401, "The token has been withdrawn."};
  Caller caller{.player = Digest::FromBase64(job.request.player).value_or(""), .device = job.asker.player};
  for (const Json::Node& mark : job.claims["marks"]) caller.marks.insert(mark.Text());
  return caller;
}

bool DocumentServer::IsPublic(const DocumentStore& store, const Json::Node& question) {
  return store.Rules().IsPublic(DocumentWire::ReadSelection(question).collection);
}

// Empty for a name that is not proved. That is no error: a new player says his before it is entered anywhere.
std::string DocumentServer::ProvenPlayer(DocumentStore& store, const Caller& caller) {
  return !caller.player.empty() && Owns(store, caller.player, caller) ? caller.player : "";
}

// A device chooses its own name, which may be that of somebody's account. So it counts in its own field only.
bool DocumentServer::IsNamed(const Fields& owner, const Caller& caller, Names how) const {
  std::vector<bool> areHis;
  for (const auto& [field, value] : owner) {
    std::vector<std::string> texts;
    AddTextsIn(value, texts);
    for (const std::string& text : texts) {
      const std::string mark = SignedToken::MarkOf(text);
      areHis.push_back((mark == caller.device) == (field == options.deviceField) && caller.marks.contains(mark));
    }
  }
  return how == Names::Any ? std::ranges::count(areHis, true) > 0 : std::ranges::count(areHis, false) == 0;
}

bool DocumentServer::Owns(DocumentStore& store, const std::string& player, const Caller& caller) {
  if (options.owners.empty()) return caller.marks.contains(SignedToken::MarkOf(player));
  const std::string path = Concat(options.owners, "/", player);
  if (player.find('/') != std::string::npos || !IsDocumentPath(path) ||
      Json::Parse(Json::Node(path).ToText()).IsNull()) {
    return false;
  }
  return copies.Holds(store, path,
                      [&](const Document& owner) { return IsNamed(owner.GetFields(), caller, Names::Any); });
}

void DocumentServer::Read(DocumentStore& store, const Json::Node& question, const Caller& caller, Job& job) {
  const bool wantsNews = job.request.path == kNews;
  const DocumentSelection selection = DocumentWire::ReadSelection(question);
  KeepOut(selection.collection);
  // What a limit cuts off and which documents are "gone" would tell what the hidden ones hold.
  if (selection.collection == options.owners && (wantsNews || selection.limit))
    throw Refusal{403, "The owners can be neither followed nor read with a limit."};
  const std::string cursor = wantsNews ? question["cursor"].Text() : "";
  // Who he is has to be looked up.
  const bool isOpen = !store.Rules().GuardsReading(selection.collection);
  const bool isForAnybody = isOpen && !store.Rules().HasLongFields(selection.collection);
  const std::string user = isForAnybody ? "" : ProvenPlayer(store, caller);
  // With the little that others are shown he would begin anew.
  if (!isForAnybody && user.empty() && !caller.player.empty() && caller.player == selection.id)
    throw Refusal{403, "That player is not yours."};
  std::optional<DocumentNews> told;
  if (isOpen && !cursor.empty()) told = sharedNews.Read(store, selection, user, cursor, question["seen"].Text());
  // What a letter's lists say differs for each.
  const bool isList = isOpen && selection.id.empty() && selection.collection != options.owners &&
                      std::ranges::none_of(selection.filters, [](const auto& one) { return one.test == Is::Contains; });
  if (isList && !told) {
    std::optional<DocumentSelection> answered = store.Rules().Answered(selection, user);
    if (!answered) throw Refusal{403, "The rules do not let you read that."};
    StoreWorkers<PendingList>& line = PlacesAsked(selection) ? choiceWorkers : listWorkers;
    return line.Add({ListQuestion(std::move(*answered)), wantsNews, user, job.reply, job.asker}, job.asker);
  }
  DocumentNews news;
  if (told) {
    news = *std::move(told);
  } else if (wantsNews) {
    // Taken before the store is read, so that what comes meanwhile is told again rather than not at all.
    const std::string present = isOpen ? watch.Log().Present() : "";
    news = store.ReadNews(selection, user, ChangeLog::ForStore(cursor));
    if (!present.empty()) news.cursor = present;
  } else {
    DocumentList list = store.Read(selection, user);
    news = {list.result, true, std::move(list.documents)};
  }
  if (!news.IsFound()) throw Refusal{403, "The rules do not let you read that."};
  if (selection.collection == options.owners) {
    std::erase_if(news.fitting, [&](const Document& entry) { return !IsNamed(entry.GetFields(), caller, Names::Any); });
  }
  // Others decide how much he has to hear.
  job.isOthersDoing = isOpen && !news.isWhole;
  job.reply(AsJson(DocumentWire::Write(news)));
}

void DocumentServer::ReadLists(DocumentStore& store, std::span<PendingList> pending) {
  const double start = WorkDone();
  std::map<std::string, SharedList> lists;
  for (const auto& [question, wantsCursor, user, reply, asker] : pending) {
    try {
      const std::string name =
          Concat(wantsCursor, DocumentWire::Write(question.common).ToText(), question.common.newest.value_or(0));
      auto list = lists.find(name);
      if (list == lists.end()) {
        // Taken before the store is read, so that what comes meanwhile is told again rather than not at all.
        std::string cursor = wantsCursor ? watch.Log().Present() : "";
        if (wantsCursor && cursor.empty()) cursor = store.ChangedSince("", nullptr).cursor;
        list = lists.try_emplace(name, store, question.common, std::move(cursor)).first;
      }
      reply({200, list->second.TextFor(store, user, question.own), "application/json"});
    } catch (...) {
      reply(AnswerToException());
    }
  }
  const double each = (WorkDone() - start) / double(pending.size());
  for (const PendingList& one : pending) lightWork.Spend(one.asker.NameForAccounts(), each);
}

void DocumentServer::Guard(DocumentStore& store, DocumentCommit& commit, const Caller& caller) const {
  for (const auto& [path, version] : commit.expected) KeepOut(path);
  // A game changes its own, and each has to be looked up.
  constexpr ptrdiff_t kMostOwners = 2;
  const auto isOwner = [&](const DocumentWrite& write) {
    return Document{.path = write.path}.Collection() == options.owners;
  };
  if (std::ranges::count_if(commit.writes, isOwner) > kMostOwners)
    throw Refusal{403, "Only your own accounts and device can be entered as owners."};
  for (DocumentWrite& write : commit.writes) {
    KeepOut(write.path);
    if (!isOwner(write)) continue;
    // Whoever took a freed id would find its cloud copy and its chats.
    if (write.kind == WriteKind::Delete) write = {WriteKind::Set, write.path};
    // A game takes the id under which it finds its account, and saves there.
    if (!IsNamed(write.fields, caller, Names::All))
      throw Refusal{403, "Only your own accounts and device can be entered as owners."};
    // Whoever was parted from that player a moment ago must not enter himself again.
    const DocumentList entry = store.Read(DocumentSelection::Of(write.path), std::nullopt);
    if (entry.documents.empty()) continue;
    if (!IsNamed(entry.documents.front().GetFields(), caller, Names::Any))
      throw Refusal{403, "That player is not yours."};
    if (HasOtherPlayer(store, write, entry.documents.front())) throw Refusal{403, "That account has another player."};
    PlayerOwners::NoteFirst(store, entry.documents.front(), options.deviceField);
    // It holds for that version only, whichever he says he has read.
    const int64_t version = entry.documents.front().version;
    if (commit.expected.try_emplace(write.path, version).first->second != version)
      throw Refusal{409, "A document has changed since it was read."};
  }
}

bool DocumentServer::HasOtherPlayer(DocumentStore& store, const DocumentWrite& write, const Document& entry) const {
  constexpr size_t kMostNew = 5;
  size_t looks = 0;
  for (const auto& [field, value] : write.fields) {
    if (field == options.deviceField || value.GetKind() == FieldValue::Kind::Remove) continue;
    std::vector<std::string> accounts;
    AddTextsIn(value, accounts);
    for (const std::string& account : accounts) {
      if (entry[field].Contains(account) || entry[field] == account) continue;
      if (++looks > kMostNew) return true;
      if (!store.Read({options.owners, "", {{field, Is::Contains, account}}}, std::nullopt).documents.empty())
        return true;
    }
  }
  return false;
}

HttpAnswer DocumentServer::AddPlayer(DocumentStore& store, const Json::Node& question, const Caller& caller) {
  const NewPlayer player = DocumentWire::ReadNewPlayer(question);
  size_t accounts = 0;
  for (const auto& [field, value] : player.owner) accounts += value.Items().size();
  // Each has to be looked up.
  if (accounts > kMostAccountsOfNewPlayer) throw Refusal{403, "A new player has one account of each kind at most."};
  if (!IsNamed(player.owner, caller, Names::All) || (!player.leaves.empty() && !Owns(store, player.leaves, caller)))
    throw Refusal{403, "Only your own accounts and device can be entered as owners."};
  // Who asks again, as his answer was lost, is no new one. With a 429 the game would let all its requests rest.
  if (store.PlayerOf(player).empty() && newPlayers.Take(caller.device, 1) > 0)
    throw Refusal{403, "That device has had enough new players for today."};
  if (!player.leaves.empty()) {
    for (const Document& left :
         store.Read(DocumentSelection::Of(Concat(options.owners, "/", player.leaves)), std::nullopt))
      PlayerOwners::NoteFirst(store, left, options.deviceField);
  }
  const std::string id = store.Enter(player);
  if (id.empty()) throw Refusal{403, "There is no id for that player."};
  Json::Node answer;
  answer.Set("id", id);
  return AsJson(answer);
}

void DocumentServer::Commit(PendingCommit pending, const Job& job, const Caller& caller) {
  const HttpRequest& request = job.request;
  // Of who is not known yet it may be much.
  const std::optional<double> lately = stored.Of(pending.asker.player);
  const Asker asker = lately || pending.deed ? pending.asker : Apart(pending.asker);
  pending.caller = caller;
  pending.claims = job.claims;
  std::set<std::string_view> paths;
  for (const DocumentWrite& write : pending.commit.writes) paths.insert(write.path);
  // Each write to the same document copies it anew.
  const bool repeats = pending.commit.writes.size() > paths.size() + kMostRepeats;
  const bool isLarge = IsLong(request) || lately.value_or(kLargeSave + 1) > kLargeSave;
  const bool isHeavy = repeats || IsHeavy(request, asker) || (pending.deed && IsWide(pending.commit));
  StoreWorkers<PendingCommit>& line = isHeavy        ? heavyCommitters
                                      : pending.deed ? deedCommitters
                                      : isLarge      ? largeCommitters
                                                     : committers;
  line.Add(std::move(pending), asker);
}

// The others come to the database in between.
void DocumentServer::CommitHeavy(DocumentStore& store, std::span<PendingCommit> pending) {
  const auto start = std::chrono::steady_clock::now();
  pending.front().conflicts > 0 ? DoAnew(store, pending.front()) : CommitAll(store, pending);
  std::this_thread::sleep_for(std::chrono::steady_clock::now() - start);
}

// How long they take shows only afterwards, as they may change large documents. So each thread begins with few of them.
void DocumentServer::CommitAll(DocumentStore& store, std::span<PendingCommit> pending) {
  using namespace std::chrono_literals;
  constexpr size_t kFew = 8;
  thread_local size_t most = kFew;
  while (!pending.empty()) {
    const size_t count = std::min(most, pending.size());
    const auto start = std::chrono::steady_clock::now();
    CommitTogether(store, pending.first(count));
    const auto time = std::chrono::steady_clock::now() - start;
    if (time > 100ms) most = std::max<size_t>(count / 4, 1);
    if (time < 50ms) most = count == most ? std::min(2 * most, kCommitsAtOnce) : std::max(most / 2, kFew);
    pending = pending.subspan(count);
  }
}

// Or who has been parted from a player could go on for as long as he has sent beforehand.
std::span<DocumentServer::PendingCommit> DocumentServer::StillAllowed(DocumentStore& store,
                                                                      std::span<PendingCommit> pending) {
  const auto isAllowed = [&](const PendingCommit& one) {
    try {
      const std::string player = one.deed ? one.deed->player : one.commit.user.value_or("");
      const bool isCurrent = AccountKeeper::IsCurrent(store, copies, one.claims);
      if (isCurrent && (player.empty() || Owns(store, player, one.caller))) return true;
      one.reply(isCurrent ? AnswerTo(CloudResult::Refused, {}) : BadPass());
    } catch (...) {
      one.reply(AnswerToException());
    }
    return false;
  };
  return pending.first(pending.size() - std::ranges::stable_partition(pending, isAllowed).size());
}

void DocumentServer::CommitTogether(DocumentStore& store, std::span<PendingCommit> pending) {
  pending = StillAllowed(store, pending);
  if (pending.empty()) return;
  size_t paths = 0;
  for (const PendingCommit& one : pending) paths += one.commit.writes.size() + one.commit.expected.size();
  if (paths > kPathsAtOnce && pending.size() > 1) {
    CommitTogether(store, pending.first(pending.size() / 2));
    return CommitTogether(store, pending.subspan(pending.size() / 2));
  }
  std::vector<DocumentCommit> commits;
  for (const PendingCommit& one : pending) commits.push_back(one.commit);
  try {
    const double start = WorkDone();
    const std::vector<DocumentStore::Outcome> outcomes = store.CommitAll(commits);
    double all = 1;
    for (size_t i = 0; i < outcomes.size(); ++i) all += BurdenOf(commits[i], outcomes[i].bytes);
    const double work = std::max(kWorkForByte, (WorkDone() - start) / all);
    for (size_t i = 0; i < outcomes.size(); ++i) {
      const size_t bytes = outcomes[i].bytes - std::min(outcomes[i].bytes, pending[i].excused);
      lightWork.Spend(pending[i].asker.NameForAccounts(), BurdenOf(commits[i], bytes) * work);
      Settle(pending[i], outcomes[i]);
    }
  } catch (...) {
    const HttpAnswer failure = AnswerToException();
    // One commit that the database will not take must not cost the others theirs.
    const bool triesSingly = failure.status == 500 && pending.size() > 1;
    for (PendingCommit& one : pending) triesSingly ? CommitTogether(store, {&one, 1}) : one.reply(failure);
  }
}

void DocumentServer::Settle(PendingCommit& pending, const DocumentStore::Outcome& outcome) {
  const size_t bytes = outcome.bytes - std::min(outcome.bytes, pending.excused);
  storedBytes.Spend(pending.asker, double(bytes));
  if (!pending.deed) stored.Note(pending.asker.player, double(bytes));
  if (outcome.result == CloudResult::Done && pending.deed && bytes > 0) ChargeForDeed(pending, bytes);
  const bool isOutdated = !outcome.result && pending.deed && ++pending.conflicts < kMostConflicts;
  if (!isOutdated) return pending.reply(AnswerTo(outcome.result, pending.told));
  const Asker asker = pending.asker;
  (IsWide(pending.commit) ? heavyCommitters : deedRepeaters).Add(std::move(pending), asker);
}

void DocumentServer::DoAnew(DocumentStore& store, PendingCommit& pending) try {
  const double start = WorkDone();
  Deed::Outcome outcome = store.Prepare(*pending.deed);
  pending.commit = std::move(outcome.commit);
  pending.told = std::move(outcome.told);
  pending.excused = outcome.excused;
  lightWork.Spend(pending.asker.NameForAccounts(), WorkDone() - start);
  CommitAll(store, {&pending, 1});
} catch (...) {
  pending.reply(AnswerToException());
}

void DocumentServer::DoAllAnew(DocumentStore& store, std::span<PendingCommit> pending) {
  pending = StillAllowed(store, pending);
  if (pending.empty()) return;
  std::set<std::string> documents;
  std::vector<const DeedCall*> calls;
  for (const PendingCommit& one : pending) {
    for (const auto& [path, version] : one.commit.expected) documents.insert(path);
    calls.push_back(one.deed.get());
  }
  if (documents.size() > kPathsAtOnce && pending.size() > 1) {
    DoAllAnew(store, pending.first(pending.size() / 2));
    return DoAllAnew(store, pending.subspan(pending.size() / 2));
  }
  std::vector<double> work = {WorkDone()};
  std::vector<DocumentStore::Done> done;
  try {
    done = store.DoAll(calls, documents, [&] { work.push_back(WorkDone()); });
  } catch (...) {
    const HttpAnswer failure = AnswerToException();
    for (PendingCommit& one : pending) failure.status == 500 ? DoAnew(store, one) : one.reply(failure);
    return;
  }
  for (size_t i = 0; i < done.size(); ++i) {
    lightWork.Spend(pending[i].asker.NameForAccounts(), work[i + 1] - work[i]);
    if (!done[i].outcome.result) {
      DoAnew(store, pending[i]);
      continue;
    }
    pending[i].told = std::move(done[i].deed.told);
    pending[i].excused = done[i].deed.excused;
    pending[i].commit = std::move(done[i].deed.commit);
    Settle(pending[i], done[i].outcome);
  }
  if (done.size() < pending.size()) DoAllAnew(store, pending.subspan(done.size()));
}
