#pragma once

#include <deque>

#include "engine/cloud/Documents.h"

class CloudServices;
class DocumentCache;
class OrderedWork;
class RunningTransaction;

// None when an expected version is out of date.
using Committed = std::optional<CloudResult>;

// One player's line to the document store: what the references call. Tests get those of other players from
// StagedCloud::Other; these are always online, never made to fail, and hold no copies.
class DocumentClient final : public Tracked {
 public:
  // With `copies` it is this device's own.
  DocumentClient(CloudServices& services, std::optional<std::string> user, std::shared_ptr<DocumentCache> copies);
  ~DocumentClient() override;

  // As in Documents.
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
  // `operation` is its name for StagedCloud::FailNext.
  Promise<CloudResult> Write(std::string_view operation, std::vector<DocumentWrite> writes);
  Listening Listen(DocumentSelection selection, Callback<const DocumentChanges&> hear);
  std::string NewId();
  // For a transaction, whose failures StagedCloud brings about as a whole.
  Promise<DocumentList> Read(const DocumentSelection& selection);
  Promise<Committed> Commit(std::vector<DocumentWrite> writes, std::map<std::string, int64_t> expected);
  // ReadNow, CommitNow and DoNow wait in place, and are for tests alone.
  Document ReadNow(const std::string& path);
  Committed CommitNow(std::vector<DocumentWrite> writes);
  DeedAnswer DoNow(DeedCall call);

  // For CloudServices.
  bool HasListeners() const { return !listeners.empty(); }
  void AddPlacesTo(std::vector<std::string>& places) const;
  void NoteChangeIn(std::string_view place);
  void UpdateListeners();

 private:
  bool IsOwn() const { return copies != nullptr; }
  bool IsOnline() const;
  std::optional<CloudResult> Hindrance(std::string_view operation);
  Promise<DocumentNews> ReadNews(const DocumentListener& listener);
  template <class T>
  Promise<T> Send(std::function<T()> work);
  // The disk has first what the game has noted of it. Else a kill would leave a claim of which the device knows
  // nothing.
  template <class T>
  Promise<T> SendChange(std::function<T()> work);
  template <class T>
  Promise<T> Add(void (OrderedWork::*add)(std::function<void()>, std::function<void()>), std::function<T()> work);

  CloudServices& services;
  std::optional<std::string> user;
  std::shared_ptr<DocumentCache> copies;
  std::vector<std::shared_ptr<DocumentListener>> listeners;
  // The first one runs.
  std::deque<std::shared_ptr<RunningTransaction>> transactions;
  int idsMade = 0;
};
