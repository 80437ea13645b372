#pragma once

#include <map>
#include <set>

#include "engine/cloud/CloudResult.h"
#include "engine/cloud/OrderedWork.h"
#include "engine/run/CloudSetup.h"
#include "engine/run/Workers.h"
#include "engine/time/DateTime.h"
#include "engine/time/Promise.h"

class DocumentClient;
class EmbeddedDocuments;

// Resolves in the next frame.
template <class T>
Promise<T> AnswerLater(T answer) {
  Promise<T> promise;
  Workers::RunLater([promise, answer = std::move(answer)]() { promise.Resolve(answer); });
  return promise;
}

// What the parts of this folder share while an App runs. Game code has Cloud and Documents, tests have StagedCloud.
class CloudServices {
 public:
  static CloudServices& Current();
  static CloudServices* IfMade();

  CloudServices();
  ~CloudServices();

  Promise<CloudResult> Start();
  bool IsStarted() const { return started; }
  // All none until Start has succeeded.
  const CloudSetup& Running() const { return running; }
  void Update();

  DocumentClient& Client() { return *clients.front(); }
  DocumentClient* StartedClient() { return started ? &Client() : nullptr; }
  // None is the operator.
  DocumentClient& OtherClient(const std::optional<std::string>& user);

  // Opened and seeded on first use; to be called through Work only.
  const std::shared_ptr<Documents>& Store();
  // Once in a run, and only into an embedded store.
  void AddSeeds(const std::string& folder);
  const std::shared_ptr<Accounts>& GetAccounts();
  const std::shared_ptr<Telemetry>& GetTelemetry();
  OrderedWork& Work() { return work; }
  // Has the next frame look for changes, however lately it did.
  void ExpectChanges() { nextLook = 0; }

  bool IsOnline() const;
  // Why this call cannot go to the server, if it cannot.
  std::optional<CloudResult> Hindrance(std::string_view operation);
  // At once, unless a test has set a delay.
  void AfterDelay(std::function<void()> answer);
  DateTime ServerTime() const;

 private:
  void OpenEmbeddedStore();
  void FinishStart(bool storeAnswers);
  void LookForChanges();
  void NoteChanges(const std::vector<std::string>& places);

  CloudSetup running;
  bool started = false;
  std::optional<Promise<CloudResult>> starting;
  std::shared_ptr<Documents> store;
  std::shared_ptr<EmbeddedDocuments> embedded;
  std::set<std::string> seededFolders;
  std::shared_ptr<Accounts> accounts;
  std::shared_ptr<Telemetry> telemetry;
  std::vector<std::unique_ptr<DocumentClient>> clients;
  std::map<std::optional<std::string>, DocumentClient*> others;
  double nextLook = 0;
  bool looking = false;
  OrderedWork work;
};
