#pragma once

#include "engine/cloud/DocumentSelection.h"
#include "engine/json/Node.h"

// If the query asks for documents by a list of ids, returns their paths. nullopt for all other queries.
std::optional<std::vector<std::string>> PathsOfIdQuery(const DocumentSelection& asked);

// A query that the rules allow, with the maximum number of documents: "Country =, ReachLevel down 100". README.md
// explains the format.
class AllowedQuery {
 public:
  // Reports a fault if the text has no limit. It then allows no query.
  explicit AllowedQuery(const Json::Node& text);

  bool Is(const DocumentSelection& asked) const;
  bool HasOrder() const;
  // Returns the query with this limit. If the query has no order, the documents that changed last are returned, or
  // those with the lowest ids if `takesFirst` is true.
  DocumentSelection Limited(DocumentSelection asked) const;

 private:
  // The filters and the order as in the text, such as {"Country =", "ReachLevel down"}.
  std::vector<std::string> terms;
  size_t most = 0;
  // True if the text ends in "first". If there are too many documents, those with the lowest ids are then returned
  // instead of those that changed last.
  bool takesFirst = false;
};
