#pragma once

#include "engine/cloud/DocumentStore.h"

// A query that all may ask.
struct ListQuestion {
  // `answered` has the limits of the answer.
  explicit ListQuestion(DocumentSelection answered);

  // What is looked up: the best of those above a number are the best of all, so that players whose clocks differ ask
  // the same.
  DocumentSelection common;
  // What is left of it for his answer.
  DocumentSelection own;
};

// The answer to several who have asked the same together. It is looked up once, and each sees his own document whole.
class SharedList {
 public:
  SharedList(DocumentStore& store, const DocumentSelection& common, std::string cursor);

  std::string TextFor(DocumentStore& store, const std::string& user, const DocumentSelection& own) const;

 private:
  struct Entry {
    // With the one field by which the list is sorted.
    Document key;
    std::string text;
  };

  const std::string cursor;
  std::vector<Entry> entries;
};
