#pragma once

#include "engine/cloud/Document.h"
#include "engine/objects/Enum.h"

NAMED_ENUM(WriteKind, Set, Merge, Update, Create, Delete);

struct DocumentWrite {
  // What becomes of the document, but for its version; none when an Update finds none or a Create finds one.
  std::optional<Document> ApplyTo(const Document& before, DateTime now) const;

  WriteKind kind;
  std::string path;
  Fields fields;
};

// Writes that happen together or not at all.
struct DocumentCommit {
  std::vector<DocumentWrite> writes;
  // Paths with the version that each must still have.
  std::map<std::string, int64_t> expected;
  // Who writes, for the rules. None is the operator, whom no rule binds.
  std::optional<std::string> user;
  DateTime serverTime;
  // For who may have to send it twice: his own name, and a number that rises. It takes effect once.
  std::string sender;
  int64_t number = 0;
  // Worked out by a deed: what a document can hold binds it, but who may write does not matter.
  bool isDeed = false;
  // The deed has refused; this has no writes, and answers Cancelled.
  bool isGivenUp = false;
};
