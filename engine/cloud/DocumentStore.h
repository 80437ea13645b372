#pragma once

#include <set>
#include <span>

#include "engine/cloud/DocumentRules.h"
#include "engine/cloud/Documents.h"

// A database that keeps the documents itself. What reads and writes mean, and who may do them, is decided here; the
// derived classes only fetch and store rows. Their failures throw.
class DocumentStore : public Documents {
 public:
  // Whoever has missed more reads anew.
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
  // False when somebody else has changed that document since it was found.
  bool Merge(const Document& found, Fields fields);
  // The one who has one of the accounts already, and so would not be entered anew.
  std::string PlayerOf(const NewPlayer& player);
  // What a deed comes to as things stand, to be committed.
  Deed::Outcome Prepare(const DeedCall& call);
  // False when the rules would refuse it whatever else happens meanwhile. Nobody waits for this look.
  bool MightHold(const DocumentWrite& write, DateTime now);
  struct Outcome {
    // None when an expected version is out of date.
    std::optional<CloudResult> result;
    // In bytes: what the database holds more than before.
    size_t growth = 0;
  };
  // As if one after the other, but at the price of one.
  std::vector<Outcome> CommitAll(std::span<const DocumentCommit> commits);
  struct Done {
    Deed::Outcome deed;
    Outcome outcome;
  };
  // Does deeds that others have outrun, while nobody else changes these documents. It ends with one that needs
  // another document, and has no result; and as others may wait, after the first that take long.
  std::vector<Done> DoAll(std::span<const DeedCall* const> calls, const std::set<std::string>& documents);
  // For the operator: each by itself, however many they are. Gives the places that could not be written.
  std::vector<std::string> WriteEach(std::span<const DocumentWrite> writes, DateTime now);
  enum class Notices { Overwrite, Stay };
  // Adds the documents of a seed that are missing, unless the database has had this very text before. What anyone may
  // read, such as the versions of bundles, is a notice.
  // Gives what is wrong with it, or nothing.
  std::string AddSeed(std::string_view text, std::string_view origin, DateTime now, Notices known);

  // The places in which something has changed; without places, the paths of all changed documents.
  virtual ChangedPlaces ChangedSince(const std::string& cursor, const std::vector<std::string>* places) = 0;
  // The paths of the collection's documents that have changed; `isAll` also after more than kMostNews.
  virtual ChangedPlaces ChangedIn(const std::string& collection, const std::string& cursor) = 0;
  const DocumentRules& Rules() const { return rules; }
  // For the operator: the documents at those paths, in any order; missing ones may be left out.
  virtual std::vector<Document> RowsAt(const std::vector<std::string>& paths);
  // How many bytes the fields of each take; missing ones may be left out.
  virtual std::map<std::string, size_t> SizesAt(const std::vector<std::string>& paths) = 0;
  // As that reader is shown them.
  std::vector<Document> Shown(const DocumentSelection& selection, const DocumentUser& user,
                              std::vector<Document> documents) const;
  // Lets go of some of what no cursor or repeated commit will ask for any more. True while there may be more.
  virtual bool Tidy() { return false; }

 protected:
  // What a group of commits works on.
  struct Wanted {
    std::set<std::string> documents;
    // Others, of which only the versions are needed.
    std::set<std::string> versions;
    std::set<std::string> senders;
  };
  struct Held {
    int64_t VersionOf(const std::string& path) const;

    // The documents that were asked for, also the missing ones.
    std::map<std::string, Document> documents;
    // Of the others that are there.
    std::map<std::string, int64_t> versions;
    // By sender: the number of his last commit that went through.
    std::map<std::string, int64_t> receipts;
    // What changed documents get.
    int64_t version = 0;
    // In bytes: what all changes together have added.
    size_t growth = 0;
  };
  struct Decided {
    // A missing one is to be deleted; of the others there is the text of the fields.
    std::map<std::string, std::pair<Document, std::string>> documents;
    std::map<std::string, int64_t> receipts;
    int64_t version = 0;
  };
  using Decide = std::function<Decided(Held)>;

  // At least the documents that the selection would pick.
  virtual std::vector<Document> Rows(const DocumentSelection& selection) = 0;
  // The changed documents of the selection's place in `fitting`, deleted ones as missing. With a cursor that is of no
  // use, and after more than kMostNews changes, only `isWhole` and the present cursor.
  virtual DocumentNews RowsSince(const DocumentSelection& selection, const std::string& cursor) = 0;
  // Keeps all other writers from those documents until what `decide` gives is stored.
  virtual void Change(const Wanted& wanted, const Decide& decide) = 0;
  virtual bool HasSeed(const std::string& digest) = 0;
  virtual void NoteSeed(const std::string& digest) = 0;

 private:
  bool MayRead(const DocumentUser& user, const DocumentSelection& selection, const std::vector<Document>& found);
  bool CanRegister(const NewPlayer& player) const;
  void AddLeaving(const NewPlayer& player, DocumentCommit& commit);
  Outcome ApplyAndWeigh(const DocumentCommit& commit, Held& held, Decided& toStore);
  std::optional<CloudResult> Apply(const DocumentCommit& commit, Held& held, Decided& toStore);
  bool MayExpect(const std::string& user, const std::map<std::string, int64_t>& expected, const Held& held) const;
  bool MayKnow(const std::string& user, const Document& document) const;

  DocumentRules rules;
  std::string toldCursor;
};

// A seed is an object of documents by their paths; each becomes a Set. `problem` tells the first thing that is wrong.
std::vector<DocumentWrite> ReadSeed(std::string_view text, std::string_view origin, DateTime now, std::string& problem);
