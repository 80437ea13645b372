#pragma once

#include "engine/cloud/DocumentSelection.h"
#include "engine/json/Node.h"

// The places of a query for several documents of a collection by their ids; none for any other.
std::optional<std::vector<std::string>> PlacesAsked(const DocumentSelection& asked);

// A query that is answered, with its limit: "Country =, ReachLevel down 100"; README.md has the format.
class AllowedQuery {
 public:
  // What is wrong in it is a fault, and fits no query.
  explicit AllowedQuery(const Json::Node& text);

  bool Is(const DocumentSelection& asked) const;
  // Without an order those that changed last come in.
  DocumentSelection Limited(DocumentSelection asked) const;

 private:
  // The fields and signs in their order.
  std::vector<std::string> terms;
  size_t most = 0;
  // Whether the documents with the lowest ids come in, and not those that changed last.
  bool takesFirst = false;
};
