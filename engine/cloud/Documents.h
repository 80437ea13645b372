#pragma once

#include <functional>

#include "engine/cloud/Deed.h"
#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentRef.h"
#include "engine/cloud/WriteBatch.h"

// The document database. Game code uses the static functions; the virtual ones are implemented by databases.
//   Documents::At("teams/12").Merge({{"members", FieldValue::Union(id)}}).Then(this, &TeamScreen::OnJoined);
//   Documents::In("teams").Where("open", Is::Equal, true).OrderBy("score", Sorted::Down).Limit(20).Get();
// Each promise resolves exactly once, in a later frame, and is never rejected. Its result says how the call went.
class Documents {
 public:
  // Returns an empty reference if Cloud::Start has not succeeded yet, or if the path is invalid. If an id comes from
  // outside, use In("teams").At(id), which also refuses ids that contain "/".
  static DocumentRef At(std::string_view path);
  static CollectionRef In(std::string_view path);
  static WriteBatch Batch();
  // Reads documents and changes them, if nobody else has changed them in the meantime.
  // `attempt` runs several times, mostly in later frames: again from the start when a document that it reads has
  // arrived, and when somebody else has changed one. So it must only read and write through its argument, and capture
  // by value. If it works out a result for you, store that in a shared_ptr, and set it again in each run.
  // Transactions run one after the other, in the order of the calls.
  [[nodiscard]] static Promise<CloudResult> Transact(std::function<void(Transaction&)> attempt);
  // Runs a deed. Use this for all changes to documents that players share. The DeedKind constants make the calls, such
  // as kGreet({{"team", team}}).
  [[nodiscard]] static Promise<DeedAnswer> Do(DeedCall call);

  // Registers a new player and returns the id, or "" if that has failed. If one of the accounts already has a player,
  // other than `player.leaves`, returns that player's id. So you can call this again after a lost answer.
  [[nodiscard]] static Promise<std::string> AddPlayer(NewPlayer player);
  // Returns the server's time, or the device's if the game plays without a server. nullopt if the server does not
  // answer.
  [[nodiscard]] static Promise<std::optional<DateTime>> AskTime();

  // Sets the id of the player for whom the game reads and writes from now on. The rules decide by this id what is
  // allowed. Empty at first.
  static void SetUser(std::string user);
  // Adds the documents of the seed files in a folder below content/community/. Skips files that the database has had
  // already. Does nothing if the game plays on a server. README.md explains seeds.
  static void AddSeeds(const std::string& folder);
  // Deletes the cached documents, which GetCached returns.
  static void ClearCache();

  // The functions below are called by the engine, one at a time and mostly on a worker, so they may take long. An
  // exception counts as Failed.
  virtual ~Documents() = default;
  // Returns the documents that exist and fit, in the selection's order.
  virtual DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) = 0;
  virtual DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                                const std::string& cursor) = 0;
  // Does the same as ReadNews for several questions, and returns the news in their order. Can leave out the last ones,
  // but always returns the first.
  virtual std::vector<DocumentNews> ReadManyNews(const std::vector<NewsQuestion>& questions, const DocumentUser& user);
  // Returns nullopt if an expected version is out of date.
  virtual std::optional<CloudResult> Commit(const DocumentCommit& commit) = 0;
  virtual std::string RegisterPlayer(const NewPlayer& player) = 0;
  // Returns the server's time. `own` is the device's time, for databases without a server.
  virtual std::optional<DateTime> TellTime(DateTime own) { return own; }
  virtual DeedAnswer Perform(const DeedCall& call) = 0;
  // Returns the places in which anybody may have changed something since the last call.
  virtual std::vector<std::string> TakeChanged(const std::vector<std::string>& places) = 0;
  // The pause between two calls of TakeChanged, in seconds.
  virtual double LookPeriod() const { return 0.1; }
  // Called on the main thread when the game ends. Calls that are still running or waiting may delay the end only
  // briefly.
  virtual void EndSoon() {}
};
