#pragma once

#include <string>
#include <vector>

#include "engine/cloud/CloudResult.h"
#include "engine/cloud/FieldValue.h"

// A document as it was at one moment.
struct Document {
  bool IsFound() const { return result == CloudResult::Found; }
  // "12" and "teams" for "teams/12".
  std::string Id() const { return path.substr(path.rfind('/') + 1); }
  std::string Collection() const { return path.substr(0, path.rfind('/')); }

  const Fields& GetFields() const { return content.Members(); }
  bool Has(std::string_view field) const { return GetFields().contains(field); }
  const FieldValue& operator[](std::string_view field) const { return content[field]; }

  CloudResult result = CloudResult::Missing;
  std::string path;
  FieldValue content;
  // Differs after every change; 0 for a missing document.
  int64_t version = 0;
};

// The answer to a query: Found, also when no document fits; else Offline or Failed.
struct DocumentList {
  bool IsFound() const { return result == CloudResult::Found; }
  auto begin() const { return documents.begin(); }
  auto end() const { return documents.end(); }

  CloudResult result = CloudResult::Found;
  std::vector<Document> documents;
};

// What a listener hears: at first everything as added, also when that is nothing; later only when something differs.
struct DocumentChanges {
  // For a listener on one document: that one, Found or Missing.
  Document Single() const { return all.empty() ? Document() : all.front(); }

  bool isFirst = false;
  // What fits now, in the query's order.
  std::vector<Document> all;
  std::vector<Document> added;
  std::vector<Document> modified;
  // With their last content.
  std::vector<Document> removed;
};
