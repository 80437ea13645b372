#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/cloud/Document.h"

// One field of a document that somebody has written, as a rule looks at it.
struct FieldChange {
  // The document of that kind whose id is `id`, as this commit leaves it or as it was before.
  using Related = std::function<Document(std::string_view kind, const std::string& id, bool afterwards)>;

  const std::string& user;
  const std::string& name;
  const FieldValue& before;
  const FieldValue& after;
  // As it was; a new one as it becomes.
  const Document& document;
  const Document& documentAfter;
  DateTime now;
  const Related& related;
};

// The kinds of change that a rule can allow, by the words that it uses for them. README.md lists them.
namespace FieldChanges {

// Gets the words that follow the kind's own.
using Test = bool (*)(const FieldChange& change, std::span<const std::string> more);

struct Kind {
  std::string_view words;
  size_t countMore;
  Test test;
};

// None for words that begin with no kind, or go on wrongly. `words` then holds what follows it.
const Kind* Take(std::vector<std::string>& words);

// A list's texts, a map's names, or the parts of a text between commas; without empty ones.
std::vector<std::string> IdsIn(const FieldValue& value);

}  // namespace FieldChanges
