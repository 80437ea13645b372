#pragma once

#include <string>
#include <vector>

#include "engine/cloud/CloudResult.h"
#include "engine/cloud/FieldValue.h"

// A copy of a document, as it was when it was read.
struct Document {
  bool IsFound() const { return result == CloudResult::Found; }
  // These two return "12" and "teams" if the path is "teams/12".
  std::string Id() const { return path.substr(path.rfind('/') + 1); }
  std::string Collection() const { return path.substr(0, path.rfind('/')); }

  const Fields& GetFields() const { return content.Members(); }
  bool Has(std::string_view field) const { return GetFields().contains(field); }
  const FieldValue& operator[](std::string_view field) const { return content[field]; }

  CloudResult result = CloudResult::Missing;
  std::string path;
  FieldValue content;
  // Has another value after every change. 0 if the document is missing.
  int64_t version = 0;
};

// The answer to a query. The result is Found even if no document fits; otherwise Refused, Offline or Failed.
struct DocumentList {
  bool IsFound() const { return result == CloudResult::Found; }
  auto begin() const { return documents.begin(); }
  auto end() const { return documents.end(); }

  CloudResult result = CloudResult::Found;
  std::vector<Document> documents;
};

// What a listener is called with. The first call has all documents in `added`, and comes even if there are none. Later
// calls come only when something has changed.
struct DocumentChanges {
  // For a listener on a single document: returns the document, which may be missing.
  Document Single() const { return all.empty() ? Document() : all.front(); }

  bool isFirst = false;
  // True if the database has sent all documents instead of only the changes. It does so at first, and if a lot has
  // changed, for example while the phone was asleep. But it never sends more documents than `asks` in the rules allows.
  // So `removed` can then contain documents that still fit, and changes of others can be missing.
  bool isWhole = false;
  // All documents that fit now, in the query's order.
  std::vector<Document> all;
  std::vector<Document> added;
  std::vector<Document> modified;
  // Documents that were deleted or no longer fit, with the content that the listener saw last.
  std::vector<Document> removed;
};
