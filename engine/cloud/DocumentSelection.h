#pragma once

#include <optional>

#include "engine/cloud/Document.h"
#include "engine/objects/Enum.h"

// The test of a filter.
//   Contains: the field is a list that has the value as an item.
//   OneOf: the value is a list that has the field as an item.
//   Above, AtLeast, Below, AtMost: compare numbers, texts or times. False if the field and the value differ in kind.
NAMED_ENUM(Is, Equal, Unequal, Contains, OneOf, Above, AtLeast, Below, AtMost);
NAMED_ENUM(Sorted, Up, Down);

// The name for the document's id in filters and orders.
inline constexpr std::string_view kDocumentId = "/id";

// What a read or a listener asks for: one document, or the documents of a collection that fit some filters.
struct DocumentSelection {
  struct Filter {
    std::string field;
    Is test;
    FieldValue value;
  };
  struct Key {
    std::string field;
    Sorted direction;
  };

  static DocumentSelection Of(const std::string& documentPath);

  // Returns the path of the document or, for a query, of the collection.
  std::string Place() const { return id.empty() ? collection : collection + "/" + id; }
  bool IsBefore(const Document& a, const Document& b) const;
  // Whether the document passes the filters and has all fields of the order. Ignores the limit.
  bool Fits(const Document& document) const;
  // Returns the documents that fit, in order and cut to the limit.
  std::vector<Document> Pick(std::vector<Document> documents) const;

  std::string collection;
  // The id of a single document. Empty for a query.
  std::string id;
  std::vector<Filter> filters;
  std::vector<Key> order;
  std::optional<size_t> limit;
  // Set by the rules for queries without an order: if more documents fit, only those that changed last are returned.
  std::optional<size_t> recentLimit;
};

// Whether the path leads to a document or to a collection. Its parts take turns: "teams/12" is a document, and
// "teams/12/chat" a collection. A path has at most 1,000 bytes and no control characters, and no part is empty, "." or
// "..".
bool IsDocumentPath(std::string_view path);
bool IsCollectionPath(std::string_view path);
// A field's name must not contain quotation marks, semicolons, backslashes or control characters.
bool IsFieldName(std::string_view name);
