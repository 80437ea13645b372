#pragma once

#include <set>
#include <span>

#include "engine/cloud/DocumentRules.h"
#include "engine/cloud/Documents.h"

// Base class for databases that are opened directly, by the game or by the server. This class decides what reads and
// writes do, and who may do them. A derived class only loads and stores rows, and throws if that fails.
class DocumentStore : public Documents {
 public:
  // If more documents have changed since a reader's last look, the reader gets the whole selection again.
  static constexpr size_t kMaxNews = 1000;

  explicit DocumentStore(DocumentRules rules) : rules(std::move(rules)) {}

  DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) final;
  DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user, const std::string& cursor) final;
  std::optional<CloudResult> Commit(const DocumentCommit& commit) final {
    return CommitAll({&commit, 1}).front().result;
  }
  std::string RegisterPlayer(const NewPlayer& player) final;
  DeedAnswer Perform(const DeedCall& call) final;
  std::vector<std::string> TakeChanged(const std::vector<std::string>& places) final;

  Document Find(const std::string& path);
  // Merges the fields into the document. Returns false if somebody else has changed it since it was read as `found`.
  bool Merge(const Document& found, Fields fields);
  // Returns the id of the player who already has one of these accounts, or "". RegisterPlayer then returns this id and
  // registers nobody.
  std::string PlayerOf(const NewPlayer& player);
  // Works out what the deed would write now, without storing it. Pass the result to CommitAll.
  Deed::Outcome Prepare(const DeedCall& call);
  // Returns false if the rules would refuse the write whatever the document holds by then. Locks nothing, so nobody has
  // to wait for this check.
  bool MightHold(const DocumentWrite& write, DateTime now);
  struct Outcome {
    // nullopt if an expected version is out of date.
    std::optional<CloudResult> result;
    // By how many bytes the commit has enlarged the database.
    size_t growth = 0;
  };
  // Commits one after the other, but in a single transaction, which takes little longer than one commit. If one is
  // refused, the others still go through.
  std::vector<Outcome> CommitAll(std::span<const DocumentCommit> commits);
  struct Done {
    Deed::Outcome deed;
    Outcome outcome;
  };
  // Runs deeds again that came too late, because others had changed their documents. Keeps `documents` locked
  // meanwhile.
  // Stops after a deed that needs a document outside of `documents`: nothing is written for this deed, and its `result`
  // is nullopt. Also stops after 20 ms, because others may be waiting. So there can be fewer results than calls.
  std::vector<Done> DoAll(std::span<const DeedCall* const> calls, const std::set<std::string>& documents);
  // For the operator. Commits each write on its own, in any number. Returns the paths of those that failed.
  std::vector<std::string> WriteEach(std::span<const DocumentWrite> writes, DateTime now);
  enum class Notices { Overwrite, Stay };
  // Adds those documents of a seed that are missing, unless this very text was added before. README.md explains seeds.
  // Returns an error message, or "".
  // `known` is for notices: documents that anybody may read, such as the versions of bundles. It says whether the seed
  // replaces those that are there already.
  std::string AddSeed(std::string_view text, std::string_view origin, DateTime now, Notices known);

  // Returns those of `places` in which something has changed. If `places` is null, returns the paths of all changed
  // documents.
  virtual ChangedPlaces ChangedSince(const std::string& cursor, const std::vector<std::string>* places) = 0;
  // Returns the paths of the documents in the collection that have changed. `isAll` is also true if there are more than
  // kMaxNews.
  virtual ChangedPlaces ChangedIn(const std::string& collection, const std::string& cursor) = 0;
  const DocumentRules& Rules() const { return rules; }
  // Returns the documents at these paths in any order, without checking the rules. Missing ones may be left out.
  virtual std::vector<Document> RowsAt(const std::vector<std::string>& paths);
  // Returns the size of each document's fields in bytes, by path. Missing documents may be left out.
  virtual std::map<std::string, size_t> SizesAt(const std::vector<std::string>& paths) = 0;
  // Returns the documents as this player sees them; see DocumentRules::AsSeenBy.
  std::vector<Document> AsSeenBy(const DocumentSelection& selection, const DocumentUser& user,
                                 std::vector<Document> documents) const;
  // Deletes some old data that no cursor and no repeated commit needs any more. Returns true if there may be more of
  // it.
  virtual bool Tidy() { return false; }

 protected:
  // What a group of commits needs from the database.
  struct Wanted {
    std::set<std::string> documents;
    // The paths of further documents, of which only the version is needed.
    std::set<std::string> versions;
    std::set<std::string> senders;
  };
  struct LockedRows {
    int64_t VersionOf(const std::string& path) const;

    // The wanted documents by path, including missing ones.
    std::map<std::string, Document> documents;
    // The versions of the further documents, by path. Missing ones are left out.
    std::map<std::string, int64_t> versions;
    // By sender: the number of the last commit that went through.
    std::map<std::string, int64_t> receipts;
    // The version that the changed documents will get.
    int64_t version = 0;
    // By how many bytes the commits that were applied so far enlarge the database.
    size_t growth = 0;
  };
  struct RowsToStore {
    // The documents to store by path, each with its fields as JSON. One whose result is Missing is deleted.
    std::map<std::string, std::pair<Document, std::string>> documents;
    std::map<std::string, int64_t> receipts;
    int64_t version = 0;
  };
  using Decide = std::function<RowsToStore(LockedRows)>;

  // Returns the documents that the selection would pick. There may be others among them.
  virtual std::vector<Document> Rows(const DocumentSelection& selection) = 0;
  // Returns the changed documents at the selection's place in `fitting`; for a deleted one the result is Missing. If
  // the cursor is unknown or more than kMaxNews have changed, sets only `isWhole` and the new cursor.
  virtual DocumentNews RowsSince(const DocumentSelection& selection, const std::string& cursor) = 0;
  // Locks the wanted documents and calls `decide`. Stores what it returns before anybody else can write them.
  virtual void Change(const Wanted& wanted, const Decide& decide) = 0;
  virtual bool HasSeed(const std::string& digest) = 0;
  virtual void NoteSeed(const std::string& digest) = 0;

 private:
  bool MayRead(const DocumentUser& user, const DocumentSelection& selection, const std::vector<Document>& found);
  bool CanRegister(const NewPlayer& player) const;
  void AddLeaving(const NewPlayer& player, DocumentCommit& commit);
  Outcome ApplyAndWeigh(const DocumentCommit& commit, LockedRows& held, RowsToStore& toStore);
  std::optional<CloudResult> Apply(const DocumentCommit& commit, LockedRows& held, RowsToStore& toStore);
  bool MayExpect(const std::string& user, const std::map<std::string, int64_t>& expected, const LockedRows& held) const;
  bool MayKnow(const std::string& user, const Document& document) const;

  DocumentRules rules;
  std::string toldCursor;
};

// Reads a seed: a JSON object with documents by their paths. Returns a Set for each. `problem` gets the first error, or
// "".
std::vector<DocumentWrite> ReadSeed(std::string_view text, std::string_view origin, DateTime now, std::string& problem);
