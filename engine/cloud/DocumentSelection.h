#pragma once

#include <optional>

#include "engine/cloud/Document.h"
#include "engine/objects/Enum.h"

// Contains: the field is a list with this item. OneOf: the value is a list with the field's value.
// Above and the like compare numbers with numbers, texts with texts and times with times only.
NAMED_ENUM(Is, Equal, Unequal, Contains, OneOf, Above, AtLeast, Below, AtMost);
NAMED_ENUM(Sorted, Up, Down);

// Stands for the document's id where a field is named.
inline constexpr std::string_view kDocumentId = "/id";

// What is read or listened to: one document, or those of a collection that fit.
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

  // The path of the document, or of the query's collection.
  std::string Place() const { return id.empty() ? collection : collection + "/" + id; }
  bool IsBefore(const Document& a, const Document& b) const;
  // The limit does not count here.
  bool Fits(const Document& document) const;
  // Filters, sorts and cuts.
  std::vector<Document> Pick(std::vector<Document> documents) const;

  std::string collection;
  // Empty for a query.
  std::string id;
  std::vector<Filter> filters;
  std::vector<Key> order;
  std::optional<size_t> limit;
  // For the store: of those that fit, at most so many that changed last.
  std::optional<size_t> recentLimit;
};

// Paths alternate between collections and documents; no part is empty, "." or "..". They have at most 1,000 bytes,
// and no control characters.
bool IsDocumentPath(std::string_view path);
bool IsCollectionPath(std::string_view path);
// Without quotation marks, semicolons, backslashes and control characters.
bool IsFieldName(std::string_view name);
