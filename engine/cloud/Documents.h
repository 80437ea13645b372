#pragma once

#include <functional>

#include "engine/cloud/Deed.h"
#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentRef.h"
#include "engine/cloud/WriteBatch.h"

// The document database. Game code uses the static functions; the virtual ones are for whoever provides a store.
//   Documents::At("teams/12").Merge({{"members", FieldValue::Union(id)}}).Then(this, &TeamScreen::OnJoined);
//   Documents::In("teams").Where("open", Is::Equal, true).OrderBy("score", Sorted::Down).Limit(20).Get();
// Promises are never rejected: each call resolves exactly once, in a later frame, and tells how it went.
class Documents {
 public:
  // None before Cloud::Start has succeeded, and for a bad path. Put an id that comes from outside in with
  // In("teams").At(id), which also refuses one that holds "/".
  static DocumentRef At(std::string_view path);
  static CollectionRef In(std::string_view path);
  static WriteBatch Batch();
  // Runs `attempt` several times, mostly in later frames: from the start whenever a document that it asks for has come,
  // and again while one that it read has changed before its writes went through. So it must do nothing but read and
  // write through its argument, and must own all that it uses: capture by value. What it finds out for the answer goes
  // into something shared, set anew each time. Those of one game run one after the other, in their order.
  [[nodiscard]] static Promise<CloudResult> Transact(std::function<void(Transaction&)> attempt);
  // For all that is not the player's alone. The kinds of deeds give the calls.
  [[nodiscard]] static Promise<DeedAnswer> Do(DeedCall call);

  // The id of a new player; empty when there is none. An account that has one already, but the one that it leaves,
  // keeps it: so whoever did not get the answer may ask again.
  [[nodiscard]] static Promise<std::string> AddPlayer(NewPlayer player);
  // The server's clock; that of the device where it has the documents itself. None when it does not answer.
  [[nodiscard]] static Promise<std::optional<DateTime>> AskTime();

  // Whom the rules see as the reader and writer from now on; empty at first.
  static void SetUser(std::string user);
  // Adds the seeds of a folder below "community" that the database has not had yet; a server has them from its start.
  static void AddSeeds(const std::string& folder);
  // Forgets what GetCopy would give.
  static void ClearCache();

  // A store is called one call at a time, mostly on a worker, and may take its time. An exception counts as Failed.
  virtual ~Documents() = default;
  // The documents that exist and fit, in the selection's order.
  virtual DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) = 0;
  virtual DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                                const std::string& cursor) = 0;
  // None when an expected version is out of date.
  virtual std::optional<CloudResult> Commit(const DocumentCommit& commit) = 0;
  virtual std::string RegisterPlayer(const NewPlayer& player) = 0;
  // `own` is this device's.
  virtual std::optional<DateTime> TellTime(DateTime own) { return own; }
  virtual DeedAnswer Perform(const DeedCall& call) = 0;
  // The places in which anybody may have changed something since the last call.
  virtual std::vector<std::string> TakeChanged(const std::vector<std::string>& places) = 0;
  // How many seconds should lie between two such calls.
  virtual double LookPeriod() const { return 0.1; }
  // From the main thread: the game ends, and what is still to be done may hold it up for a moment only.
  virtual void EndSoon() {}
};
