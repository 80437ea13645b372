#pragma once

#include <map>
#include <memory>

#include "engine/cloud/DocumentSelection.h"
#include "engine/json/Node.h"

// The kinds of documents: what each can hold, who may read it by which queries, and who may change which of its fields;
// README.md has the format. What no kind names is open to all.
class DocumentRules {
 public:
  // Where the players are entered, each under the next number of a counter.
  struct Players {
    std::string collection;
    std::string counter;
    std::string field;
  };

  DocumentRules() = default;
  // What is wrong in them is a fault, and allows nothing.
  explicit DocumentRules(const Json::Node& rules);

  // Whether the document is of a kind that can hold that. It comes before all else.
  bool CanHold(const Document& before, const Document& after, DateTime now) const;
  // False when these fields, as they are written, could not stand there after that: a cheap first look.
  bool MightHold(const Document& before, const Fields& written, DateTime now) const;
  // Whether the whole of it, which takes so many bytes, may grow to that. What only deeds write there counts for
  // nothing, and they see to that themselves: nobody may keep others from a write by filling a document.
  bool HasRoom(const Document& before, const Document& after, size_t size) const;
  // With no stamp that lies in the future.
  Document WithoutFutureStamps(Document written, DateTime now) const;
  bool AllowWrite(const std::string& user, const Document& before, const Document& after) const;
  // False when no content of the document could let him.
  bool MightWrite(const std::string& user, const std::string& path) const;
  // What he asks, with the limits of the answer; none for a query that is not answered, or not to him.
  std::optional<DocumentSelection> Answered(const DocumentSelection& asked, const std::string& user) const;
  // That a document is missing is no secret from those whom only its own fields could name.
  bool AllowRead(const std::string& user, const Document& document) const;
  // Without a look at the document.
  bool AllowVersion(const std::string& user, const std::string& path) const;
  // As it is shown to him, alone or among others in a list: some long fields of others are null, and long lists brief.
  Document Shown(const std::string& user, Document document, bool isAlone) const;
  bool HasLongFields(const std::string& collection) const;
  // False where all players may read all.
  bool GuardsReading(const std::string& collection) const;
  // Whether also those who are no players may read it.
  bool IsPublic(const std::string& collection) const;

  // None when no kind has a counter.
  const std::optional<Players>& GetPlayers() const { return players; }

 private:
  struct Rule;
  using Names = std::map<std::string, std::string, std::less<>>;
  // The first that fits, and the parts of the path by the names that its pattern gives them.
  std::pair<const Rule*, Names> RuleFor(const std::string& path) const;
  // The rules for the documents of a collection.
  std::vector<const Rule*> RulesIn(const std::string& collection) const;

  std::vector<std::shared_ptr<const Rule>> rules;
  std::optional<Players> players;
};
