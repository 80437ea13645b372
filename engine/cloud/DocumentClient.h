#pragma once

#include <deque>

#include "engine/cloud/Documents.h"

class CloudServices;
class DocumentCache;
class OrderedWork;
class RunningTransaction;

// The result of a commit. Empty if an expected version is out of date, so that the transaction must run again.
using Committed = std::optional<CloudResult>;

// Sends one player's reads and writes to the database. DocumentRef and the other references call it. Tests and
// developers' tools also have clients for other players: these are always online, ignore FakeCloud::FailNext and have
// no cache.
class DocumentClient final : public Tracked {
 public:
  // `copies` is the device's cache. Only the client of this device's player has one.
  DocumentClient(CloudServices& services, std::optional<std::string> user, std::shared_ptr<DocumentCache> copies);
  ~DocumentClient() override;

  // The functions up to ClearCache do the same as those in Documents.
  DocumentRef At(std::string_view path) { return {this, path}; }
  CollectionRef In(std::string_view path) { return {this, path}; }
  WriteBatch Batch() { return WriteBatch(this); }
  Promise<CloudResult> Transact(std::function<void(Transaction&)> attempt);
  Promise<std::string> AddPlayer(NewPlayer player);
  Promise<std::optional<DateTime>> AskTime();
  Promise<DeedAnswer> Do(DeedCall call);
  void SetUser(std::string user);
  void ClearCache();

  Promise<DocumentList> Get(const DocumentSelection& selection);
  Promise<DocumentList> GetCached(const DocumentSelection& selection);
  // `operation` is the name by which FakeCloud::FailNext can make this write fail.
  Promise<CloudResult> Write(std::string_view operation, std::vector<DocumentWrite> writes);
  Listening Listen(DocumentSelection selection, Callback<const DocumentChanges&> hear);
  std::string NewId();
  // These two are for transactions. FakeCloud::FailNext does not affect them, because it makes a transaction fail as a
  // whole. ReadNews also reads for the listeners. It makes one request, and may leave out the results of the last
  // questions.
  Promise<std::vector<DocumentNews>> ReadNews(std::vector<NewsQuestion> questions);
  Promise<Committed> Commit(std::vector<DocumentWrite> writes, std::map<std::string, int64_t> expected);
  // These three are only for tests: they wait for the database instead of returning a promise.
  Document ReadNow(const std::string& path);
  Committed CommitNow(std::vector<DocumentWrite> writes);
  DeedAnswer DoNow(DeedCall call);

  // These four are for CloudServices.
  bool HasListeners() const { return !listeners.empty(); }
  void AddPlacesTo(std::vector<std::string>& places) const;
  void NoteChangeIn(std::string_view place);
  void UpdateListeners();

 private:
  bool IsOwn() const { return copies != nullptr; }
  bool IsOnline() const;
  std::optional<CloudResult> FailureFor(std::string_view operation);
  template <class T>
  Promise<T> Send(std::function<T()> work);
  // Waits until the device's local store (Preferences) is on the disk, and then sends a change. Otherwise, if the game
  // is killed, the database could hold a claim of which this device knows nothing.
  template <class T>
  Promise<T> SendChange(std::function<T()> work);
  template <class T>
  Promise<T> Add(void (OrderedWork::*add)(std::function<void()>, std::function<void()>), std::function<T()> work);

  CloudServices& services;
  std::optional<std::string> user;
  std::shared_ptr<DocumentCache> copies;
  std::vector<std::shared_ptr<DocumentListener>> listeners;
  bool areListenersBeingRead = false;
  // Only the first one runs. The others wait for it.
  std::deque<std::shared_ptr<RunningTransaction>> transactions;
  int idsMade = 0;
};
