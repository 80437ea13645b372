#include "engine/cloud/CloudServices.h"

#include <chrono>

#include "engine/cloud/DocumentCache.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/HostedDocuments.h"
#include "engine/cloud/LocalAccounts.h"
#include "engine/cloud/RemoteConfig.h"
#include "engine/cloud/ServerAccounts.h"
#include "engine/cloud/ServerConnection.h"
#include "engine/cloud/Telemetry.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"

namespace {

constexpr std::string_view kDocumentFile = "cloud/documents.db";
constexpr std::string_view kCopiesFile = "cloud/copies.db";
constexpr std::string_view kRulesFile = "settings/document-rules.json";
constexpr std::string_view kSeedFolder = "community";

PerApp<CloudServices> current;

const CloudSetup& Wanted() { return App::Current()->GetSetup().cloud; }

template <class Embedded, class Service>
std::shared_ptr<Service> OrEmbedded(const std::shared_ptr<Service>& wanted) {
  return wanted ? wanted : std::make_shared<Embedded>();
}

std::optional<std::vector<std::string>> ChangedIn(Documents& store, const std::vector<std::string>& places) try {
  return store.TakeChanged(places);
} catch (const std::exception&) {
  return std::nullopt;
}

// Adds the seed files in `folder`, but not those in its subfolders. If the database cannot be written, for example
// because the disk is full, the rest is added in the next run of the game.
void AddSeedFiles(EmbeddedDocuments& store, const std::string& folder, DateTime now,
                  std::vector<std::string>& problems) try {
  for (const std::string& file : ContentFiles::List(folder, ".json")) {
    if (file.find('/', folder.size() + 1) != file.npos) continue;
    std::string problem = store.AddSeed(ContentFiles::Read(file).value_or(""), ContentFiles::Origin(file), now,
                                        DocumentStore::Notices::Overwrite);
    if (!problem.empty()) problems.push_back(std::move(problem));
  }
} catch (const Sqlite::Error&) {
  return;
}

}  // namespace

CloudServices& CloudServices::Current() { return *current; }
CloudServices* CloudServices::IfMade() { return current.IfMade(); }

CloudServices::CloudServices() {
  using enum Sqlite::Flush;
  auto copies =
      std::make_shared<DocumentCache>(UserFiles::PathOf(kCopiesFile), Workers::AreThreaded() ? Sometimes : Never);
  clients.push_back(std::make_unique<DocumentClient>(*this, "", std::move(copies)));
  App::OnQuit.Add(clients.front().get(), [this] {
    if (store) store->EndSoon();
    if (accounts) accounts->EndSoon();
  });
  App::OnPause.Add(clients.front().get(), [](bool isPaused) {
    if (!isPaused) ServerConnection::RenewAll();
  });
  Device::OnChanged.Add(clients.front().get(), ServerConnection::RenewAll);
}

CloudServices::~CloudServices() = default;

Promise<CloudResult> CloudServices::Start() {
  if (started) return AnswerLater(CloudResult::Done);
  if (starting) return *starting;
  if (FakeCloud::Current().TakeFailure("Start")) return AnswerLater(CloudResult::Failed);

  starting.emplace();
  const auto answers = std::make_shared<bool>(false);
  work.Add([answers, store = Store()] { *answers = ChangedIn(*store, {}).has_value(); },
           [this, answers] { AfterDelay([this, answers] { FinishStart(*answers); }); });
  return *starting;
}

void CloudServices::FinishStart(bool storeAnswers) {
  started = storeAnswers;
  if (started) {
    running.remoteConfig = OrEmbedded<LocalRemoteConfig>(Wanted().remoteConfig);
    running.accounts = GetAccounts();
    running.telemetry = GetTelemetry();
  }
  std::exchange(starting, std::nullopt)->Resolve(started ? CloudResult::Done : CloudResult::Failed);
}

const std::shared_ptr<Documents>& CloudServices::Store() {
  if (!store) store = Wanted().documents;
  if (!store && !Wanted().server.empty()) {
    const auto pass = [make = GetAccounts()->SessionTokenSource()](const std::string&, bool wasRefused) {
      return make(wasRefused);
    };
    store = std::make_shared<HostedDocuments>(HostedDocuments::Options{
        .address = Wanted().server, .sessionTokenFor = pass, .waitsAside = Workers::AreThreaded()});
  }
  if (!store) OpenEmbeddedStore();
  return store;
}

const std::shared_ptr<Accounts>& CloudServices::GetAccounts() {
  if (!accounts && !Wanted().accounts && !Wanted().server.empty())
    accounts = std::make_shared<ServerAccounts>(Wanted().server);
  if (!accounts) accounts = OrEmbedded<LocalAccounts>(Wanted().accounts);
  return accounts;
}

const std::shared_ptr<Telemetry>& CloudServices::GetTelemetry() {
  if (!telemetry) telemetry = OrEmbedded<LocalTelemetry>(Wanted().telemetry);
  return telemetry;
}

void CloudServices::OpenEmbeddedStore() {
  const std::filesystem::path& wanted = Wanted().documentFile;
  using enum Sqlite::Flush;
  // Flush every write to the disk. Otherwise a power cut could undo a claim for which the player has already been paid,
  // and it could be claimed again.
  embedded = std::make_shared<EmbeddedDocuments>(wanted.empty() ? UserFiles::PathOf(kDocumentFile) : wanted,
                                                 DocumentRules(ContentFiles::ReadJson(kRulesFile)),
                                                 Workers::AreThreaded() ? Always : Never);
  if (wanted.empty() && !Preferences::AreInUse()) embedded->MendWhenDamaged();
  store = embedded;
  AddSeeds(std::string(kSeedFolder));
}

void CloudServices::AddSeeds(const std::string& folder) {
  Store();
  if (!embedded || !seededFolders.insert(folder).second) return;
  const auto problems = std::make_shared<std::vector<std::string>>();
  work.Add([=, store = embedded, now = ServerTime()] { AddSeedFiles(*store, folder, now, *problems); },
           [problems] { std::ranges::for_each(*problems, Fault::Report); });
}

DocumentClient& CloudServices::OtherClient(const std::optional<std::string>& user) {
  DocumentClient*& client = others[user];
  if (!client) client = clients.emplace_back(std::make_unique<DocumentClient>(*this, user, nullptr)).get();
  return *client;
}

void CloudServices::Update() {
  if (std::ranges::none_of(clients, &DocumentClient::HasListeners)) return;
  LookForChanges();
  for (const auto& client : clients) client->UpdateListeners();
}

void CloudServices::LookForChanges() {
  if (looking || Clock::SinceStart() < nextLook) return;
  nextLook = Clock::SinceStart() + Store()->LookPeriod();
  std::vector<std::string> places;
  for (const auto& client : clients) client->AddPlacesTo(places);
  const auto changed = std::make_shared<std::vector<std::string>>();
  const auto look = [changed, store = Store(), places] { *changed = ChangedIn(*store, places).value_or(*changed); };
  // Without workers, look right away. A job would make Workers::IsBusy true even when nothing has changed, and tests
  // wait until it is false.
  if (!Workers::AreThreaded()) {
    work.RunNow(look);
    return NoteChanges(*changed);
  }
  looking = true;
  work.Add(look, [this, changed] { NoteChanges(*changed); });
}

void CloudServices::NoteChanges(const std::vector<std::string>& places) {
  looking = false;
  for (const std::string& place : places) {
    for (const auto& client : clients) client->NoteChangeIn(place);
  }
}

bool CloudServices::IsOnline() const { return Device::Current().IsOnline() && !FakeCloud::Current().IsOffline(); }

std::optional<CloudResult> CloudServices::FailureFor(std::string_view operation) {
  return IsOnline() ? FakeCloud::Current().TakeFailure(operation) : CloudResult::Offline;
}

void CloudServices::AfterDelay(std::function<void()> answer) {
  const float delay = FakeCloud::Current().Delay();
  if (delay > 0) return Workers::RunLater(std::move(answer), delay);
  answer();
}

// In a window this is the real time, which Clock::SetUtc does not change. Other runs must repeat exactly, so they use
// the device's clock.
DateTime CloudServices::ServerTime() const {
  const auto real = std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
  const bool inWindow = App::Current()->GetSetup().drawing == Setup::Drawing::Window;
  const DateTime now = inWindow ? DateTime::FromUnixMilliseconds(real) : Clock::Utc();
  return now.AddSeconds(FakeCloud::Current().ServerAhead());
}
