#pragma once

#include "engine/cloud/Document.h"
#include "engine/objects/Enum.h"

NAMED_ENUM(WriteKind, Set, Merge, Update, Create, Delete);

struct DocumentWrite {
  // Returns the document as this write leaves it, but without a new version. nullopt if an Update finds no document, or
  // a Create finds one.
  std::optional<Document> ApplyTo(const Document& before, DateTime now) const;

  WriteKind kind;
  std::string path;
  Fields fields;
};

// Writes that happen together or not at all.
struct DocumentCommit {
  std::vector<DocumentWrite> writes;
  // By path: the version that a document must still have. Otherwise nothing is written.
  std::map<std::string, int64_t> expected;
  // The player who writes, for the rules. nullopt stands for the operator, whom no rule restricts.
  std::optional<std::string> user;
  DateTime serverTime;
  // These two make sure that a commit that is sent twice takes effect only once: the sender's name, and a number that
  // rises with each commit.
  std::string sender;
  int64_t number = 0;
  // True if a deed has made these writes. The rules then only check what the documents can hold, not who may write
  // them.
  bool isDeed = false;
  // True if the deed has refused. The commit then writes nothing, and returns Cancelled.
  bool isGivenUp = false;
};
