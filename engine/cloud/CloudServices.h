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

// Returns a promise that resolves to `answer` in the next frame.
template <class T>
Promise<T> AnswerLater(T answer) {
  Promise<T> promise;
  Workers::RunLater([promise, answer = std::move(answer)]() { promise.Resolve(answer); });
  return promise;
}

// What the classes in this folder share while an App runs. Game code uses Cloud and Documents instead, and tests use
// FakeCloud.
class CloudServices {
 public:
  static CloudServices& Current();
  static CloudServices* IfMade();

  CloudServices();
  ~CloudServices();

  Promise<CloudResult> Start();
  bool IsStarted() const { return started; }
  // The remote configuration, accounts and telemetry in use. All are null until Start has succeeded.
  const CloudSetup& Running() const { return running; }
  void Update();

  DocumentClient& Client() { return *clients.front(); }
  DocumentClient* StartedClient() { return started ? &Client() : nullptr; }
  // Returns the client of another player, for tests and developers' tools. Without `user` it is the operator's client,
  // which no rule restricts.
  DocumentClient& OtherClient(const std::optional<std::string>& user);

  // Returns the database of the documents. The first call opens it and adds the seeds. Read and write only in jobs of
  // Work(), because the database takes one call at a time.
  const std::shared_ptr<Documents>& Store();
  // Adds the seeds in a folder of the content, such as "community/talk". Does nothing if this run has added them
  // before, or if the database is not the embedded one.
  void AddSeeds(const std::string& folder);
  const std::shared_ptr<Accounts>& GetAccounts();
  const std::shared_ptr<Telemetry>& GetTelemetry();
  OrderedWork& Work() { return work; }
  // Makes the next frame look for changes without the usual pause, so that listeners soon hear of this device's own
  // writes.
  void ExpectChanges() { nextLook = 0; }

  bool IsOnline() const;
  // Returns Offline without a network, or the failure that a test has set for `operation`. Empty if the call can be
  // made.
  std::optional<CloudResult> FailureFor(std::string_view operation);
  // Calls `answer` immediately, or after the delay that a test has set.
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
