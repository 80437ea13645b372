#pragma once

#include <map>
#include <memory>

#include "engine/cloud/DocumentSelection.h"
#include "engine/json/Node.h"

// Says for each kind of document what it can hold, who may read it and by which queries, and who may change which
// fields. README.md explains the format. A document that matches no kind is open to everybody.
class DocumentRules {
 public:
  // Where new players are registered: in `collection`. The document `counter` has the next player's id in its field
  // `field`.
  struct Players {
    std::string collection;
    std::string counter;
    std::string field;
  };

  DocumentRules() = default;
  // Reports mistakes in the rules as faults. An unknown name in "read" or "write" counts as "nobody".
  explicit DocumentRules(const Json::Node& rules);

  // Returns whether a document of this kind can hold the changed fields, no matter who writes them. The store checks
  // this for players' writes and for deeds.
  bool CanHold(const Document& before, const Document& after, DateTime now) const;
  // A quick check before anything is locked. Returns false if the document could never hold the fields that are to be
  // written.
  bool MightHold(const Document& before, const Fields& written, DateTime now) const;
  // Whether a player's write may make the document `size` bytes long. Texts that only deeds can change do not count, as
  // deeds limit them themselves. Otherwise other players could fill the document, and its owner could no longer write.
  bool HasRoom(const Document& before, const Document& after, size_t size) const;
  // Returns the document with its time stamps (fields of the type "stamp") corrected if they lie in the future.
  Document WithoutFutureStamps(Document written, DateTime now) const;
  bool AllowWrite(const std::string& user, const Document& before, const Document& after) const;
  // Decides by the path alone. Returns false if the player may not write the document, whatever it holds.
  bool MightWrite(const std::string& user, const std::string& path) const;
  // Returns the query that the player gets an answer to: `asked` with the limits that the rules set. nullopt if the
  // rules do not allow this query to the player.
  std::optional<DocumentSelection> LimitQuery(const DocumentSelection& asked, const std::string& user) const;
  // Whether the player may read the document or, if it is missing, learn that. Anybody may learn that if only the
  // document's own fields could name its readers.
  bool AllowRead(const std::string& user, const Document& document) const;
  // Whether the player may learn the document's version. Decides by the path alone: returns false if only the
  // document's own fields could name its readers.
  bool AllowVersion(const std::string& user, const std::string& path) const;
  // Returns the document as the player sees it: private fields are null, and too long texts are cut. `isAlone` is true
  // if only this document was asked for, by its id. Otherwise its long fields (`byId`) are shortened too.
  Document AsSeenBy(const std::string& user, Document document, bool isAlone) const;
  bool HasLongFields(const std::string& collection) const;
  // Whether the rules allow a query of this collection that sorts the documents by a field.
  bool IsRanking(const std::string& collection) const;
  // Returns false if all players may read all documents in the collection.
  bool GuardsReading(const std::string& collection) const;
  // Whether even a caller who is not a player may read the collection.
  bool IsPublic(const std::string& collection) const;

  // nullopt if no kind of document has a "counter".
  const std::optional<Players>& GetPlayers() const { return players; }

 private:
  struct Rule;
  using Names = std::map<std::string, std::string, std::less<>>;
  // Returns the first rule whose pattern matches the path, or null. Also returns the variable parts of the path, such
  // as {"{id}", "12"}.
  std::pair<const Rule*, Names> RuleFor(const std::string& path) const;
  // The rules for the documents of a collection.
  std::vector<const Rule*> RulesIn(const std::string& collection) const;

  std::vector<std::shared_ptr<const Rule>> rules;
  std::optional<Players> players;
};
