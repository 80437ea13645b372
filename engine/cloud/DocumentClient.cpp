#include "engine/cloud/DocumentClient.h"

#include <random>
#include <ranges>

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentCache.h"
#include "engine/cloud/DocumentListener.h"
#include "engine/cloud/RunningTransaction.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/run/Workers.h"

namespace {

constexpr size_t kIdLength = 20;

// Does a client's reads and writes on a worker, which must not use the client itself.
struct WorkerClient {
  DocumentList Read(const DocumentSelection& selection) const try {
    DocumentList answer = store->Read(selection, user);
    if (copies) copies->Keep(selection, answer);
    return answer;
  } catch (const std::exception&) {
    return {CloudResult::Failed};
  }

  std::vector<DocumentNews> ReadNews(const std::vector<NewsQuestion>& questions) const try {
    std::vector<DocumentNews> news = store->ReadManyNews(questions, user);
    for (size_t i = 0; copies && i < news.size(); ++i) copies->Keep(questions[i].selection, news[i]);
    return news;
  } catch (const std::exception&) {
    return std::vector(questions.size(), DocumentNews{CloudResult::Failed});
  }

  std::optional<CloudResult> Commit(const DocumentCommit& commit) const try {
    for (const DocumentWrite& write : commit.writes) {
      if (!IsDocumentPath(write.path)) return CloudResult::Failed;
    }
    const std::optional<CloudResult> result = store->Commit(commit);
    if (result == CloudResult::Done && copies) copies->Keep(commit);
    return result;
  } catch (const std::exception&) {
    return CloudResult::Failed;
  }

  DeedAnswer Perform(const DeedCall& call) const try { return store->Perform(call); } catch (const std::exception&) {
    return {};
  }

  std::shared_ptr<Documents> store;
  std::shared_ptr<DocumentCache> copies;
  DocumentUser user;
};

}  // namespace

DocumentClient::DocumentClient(CloudServices& services, std::optional<std::string> user,
                               std::shared_ptr<DocumentCache> copies)
    : services(services), user(std::move(user)), copies(std::move(copies)) {}

DocumentClient::~DocumentClient() = default;

void DocumentClient::SetUser(std::string user) {
  this->user = std::move(user);
  for (const auto& listener : listeners) listener->RetryNow();
}

bool DocumentClient::IsOnline() const { return !IsOwn() || services.IsOnline(); }

std::optional<CloudResult> DocumentClient::FailureFor(std::string_view operation) {
  return IsOwn() ? services.FailureFor(operation) : std::nullopt;
}

template <class T>
Promise<T> DocumentClient::Add(void (OrderedWork::*add)(std::function<void()>, std::function<void()>),
                               std::function<T()> work) {
  Promise<T> promise;
  const auto answer = std::make_shared<T>();
  (services.Work().*add)(
      [answer, work = std::move(work)] { *answer = work(); },
      [this, promise, answer] { services.AfterDelay([promise, answer]() { promise.Resolve(*answer); }); });
  return promise;
}

template <class T>
Promise<T> DocumentClient::Send(std::function<T()> work) {
  return Add(&OrderedWork::Add, std::move(work));
}

template <class T>
Promise<T> DocumentClient::SendChange(std::function<T()> work) {
  return Add(&OrderedWork::AddOnceSaved, std::move(work));
}

Promise<DocumentList> DocumentClient::Get(const DocumentSelection& selection) {
  if (const auto failure = FailureFor("Get")) return AnswerLater(DocumentList{*failure});
  return Send<DocumentList>(
      [client = WorkerClient{services.Store(), copies, user}, selection] { return client.Read(selection); });
}

Promise<std::vector<DocumentNews>> DocumentClient::ReadNews(std::vector<NewsQuestion> questions) {
  if (!IsOnline()) return AnswerLater(std::vector(questions.size(), DocumentNews{CloudResult::Offline}));
  return Send<std::vector<DocumentNews>>([client = WorkerClient{services.Store(), copies, user},
                                          questions = std::move(questions)] { return client.ReadNews(questions); });
}

Promise<DocumentList> DocumentClient::GetCached(const DocumentSelection& selection) {
  if (!copies) return AnswerLater(DocumentList{CloudResult::Offline});
  return Send<DocumentList>([copies = copies, selection] { return copies->Read(selection); });
}

void DocumentClient::ClearCache() {
  if (copies) services.Work().Add([copies = copies] { copies->Clear(); });
}

Promise<CloudResult> DocumentClient::Write(std::string_view operation, std::vector<DocumentWrite> writes) {
  if (const auto failure = FailureFor(operation)) return AnswerLater(*failure);
  services.ExpectChanges();
  DocumentCommit commit{.writes = std::move(writes), .user = user, .serverTime = services.ServerTime()};
  return SendChange<CloudResult>([client = WorkerClient{services.Store(), copies, user}, commit = std::move(commit)] {
    return client.Commit(commit).value_or(CloudResult::Failed);
  });
}

Document DocumentClient::ReadNow(const std::string& path) {
  const WorkerClient client{services.Store(), copies, user};
  DocumentList answer;
  services.Work().RunNow([&] { answer = client.Read(DocumentSelection::Of(path)); });
  if (!answer.IsFound()) return {answer.result, path};
  return answer.documents.empty() ? Document{.path = path} : answer.documents.front();
}

Committed DocumentClient::CommitNow(std::vector<DocumentWrite> writes) {
  const WorkerClient client{services.Store(), copies, user};
  const DocumentCommit commit{.writes = std::move(writes), .user = user, .serverTime = services.ServerTime()};
  Committed result;
  services.Work().RunNow([&] { result = client.Commit(commit); });
  services.ExpectChanges();
  return result;
}

Promise<DeedAnswer> DocumentClient::Do(DeedCall call) {
  if (const auto failure = FailureFor("Do")) return AnswerLater(DeedAnswer{*failure});
  services.ExpectChanges();
  call.player = user.value_or("");
  call.now = services.ServerTime();
  return SendChange<DeedAnswer>(
      [client = WorkerClient{services.Store(), copies, user}, call = std::move(call)] { return client.Perform(call); });
}

DeedAnswer DocumentClient::DoNow(DeedCall call) {
  call.player = user.value_or("");
  call.now = services.ServerTime();
  const WorkerClient client{services.Store(), copies, user};
  DeedAnswer answer;
  services.Work().RunNow([&] { answer = client.Perform(call); });
  services.ExpectChanges();
  return answer;
}

Promise<Committed> DocumentClient::Commit(std::vector<DocumentWrite> writes, std::map<std::string, int64_t> expected) {
  if (!IsOnline()) return AnswerLater(Committed(CloudResult::Offline));
  services.ExpectChanges();
  DocumentCommit commit{std::move(writes), std::move(expected), user, services.ServerTime()};
  return SendChange<Committed>([client = WorkerClient{services.Store(), copies, user}, commit = std::move(commit)] {
    return client.Commit(commit);
  });
}

Promise<CloudResult> DocumentClient::Transact(std::function<void(Transaction&)> attempt) {
  if (const auto failure = FailureFor("Transact")) return AnswerLater(*failure);
  transactions.push_back(std::make_shared<RunningTransaction>(*this, std::move(attempt)));
  const Promise<CloudResult> answer;
  transactions.back()->Answer().Then(this, [this, answer](CloudResult result) {
    // Resolve first: the caller's code may change something that the next transaction needs.
    answer.Resolve(result);
    transactions.pop_front();
    if (!transactions.empty()) transactions.front()->Begin();
  });
  if (transactions.size() == 1) transactions.front()->Begin();
  return answer;
}

Promise<std::string> DocumentClient::AddPlayer(NewPlayer player) {
  if (FailureFor("AddPlayer")) return AnswerLater(std::string());
  return Send<std::string>([store = services.Store(), player = std::move(player)]() -> std::string {
    try {
      return store->RegisterPlayer(player);
    } catch (const std::exception&) {
      return {};
    }
  });
}

Promise<std::optional<DateTime>> DocumentClient::AskTime() {
  using Time = std::optional<DateTime>;
  if (FailureFor("AskTime")) return AnswerLater(Time());
  return Send<Time>([store = services.Store(), own = services.ServerTime()] { return store->TellTime(own); });
}

std::string DocumentClient::NewId() {
  const uint64_t chance = Workers::AreThreaded() ? std::random_device()() : App::Current()->GetSetup().seed;
  const std::string source = Concat(user.value_or(""), " ", chance, " ", services.ServerTime().Ticks(), " ", ++idsMade);
  return Crypto::Hex(Crypto::Sha256(source)).substr(0, kIdLength);
}

Listening DocumentClient::Listen(DocumentSelection selection, Callback<const DocumentChanges&> hear) {
  listeners.push_back(std::make_shared<DocumentListener>(std::move(selection), std::move(hear)));
  Listening listening(listeners.back());
  UpdateListeners();
  return listening;
}

void DocumentClient::AddPlacesTo(std::vector<std::string>& places) const {
  for (const auto& listener : listeners) places.push_back(listener->Place());
}

void DocumentClient::NoteChangeIn(std::string_view place) {
  for (const auto& listener : listeners) listener->NoteChangeIn(place);
}

// Reads for all listeners together, and waits for the answer before it reads again. Otherwise the messages and saves of
// a player with many friends would wait behind hundreds of requests.
void DocumentClient::UpdateListeners() {
  std::erase_if(listeners, [](const auto& listener) { return !listener->IsActive(); });
  if (!IsOnline() || areListenersBeingRead) return;
  std::vector<std::shared_ptr<DocumentListener>> reading;
  std::vector<NewsQuestion> questions;
  // The newest listener comes first, because it usually belongs to the screen that the player has just opened.
  for (const auto& listener : listeners | std::views::reverse) {
    if (!listener->TryBeginRead()) continue;
    reading.push_back(listener);
    questions.push_back(listener->Question());
  }
  if (reading.empty()) return;
  areListenersBeingRead = true;
  const auto failure = FailureFor("Listen");
  const auto answer =
      failure ? AnswerLater(std::vector(questions.size(), DocumentNews{*failure})) : ReadNews(std::move(questions));
  answer.Then(this, [this, reading](const std::vector<DocumentNews>& news) {
    for (size_t i = 0; i < reading.size(); ++i) {
      i < news.size() ? reading[i]->ApplyNews(news[i]) : reading[i]->ReadLater();
    }
    // Listeners that were added in these calls are read together in the next frame.
    areListenersBeingRead = false;
  });
}
