#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <mutex>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"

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

// The answer to several who have asked the same. It is looked up once, and each sees his own document whole.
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

// Lists that many ask for. Who has come before a look has begun shares it, so that a crowd costs two of them.
class SharedLists {
 public:
  using Time = std::chrono::steady_clock;

  std::shared_ptr<const SharedList> Ask(const std::string& question, Time::time_point came,
                                        const std::function<SharedList()>& look);

 private:
  struct Entry {
    // Held during the look.
    std::mutex mutex;
    Time::time_point begun;
    std::shared_ptr<const SharedList> list;
  };

  std::mutex mutex;
  StringMap<std::shared_ptr<Entry>> entries;
};
