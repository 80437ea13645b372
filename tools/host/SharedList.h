#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <mutex>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"

// A query that many players make at the same time, in two parts: what they have in common, and what differs.
struct ListQuestion {
  // `answered` is the query as DocumentRules::LimitQuery returns it, with its limits.
  explicit ListQuestion(DocumentSelection answered);

  // The part that is read from the database. If a list is sorted by a number, a filter "above 100" for that number is
  // left out: the documents at the top are the same without it. So players share the latest ones, even if their clocks
  // differ.
  DocumentSelection common;
  // The filters and the limit that are left for each player's answer.
  DocumentSelection own;
};

// The result of a query that several players have made. It is read once. Long fields are shortened in it, except in the
// player's own document.
class SharedList {
 public:
  SharedList(DocumentStore& store, const DocumentSelection& common, std::string cursor);

  std::string TextFor(DocumentStore& store, const std::string& user, const DocumentSelection& own) const;

 private:
  struct Entry {
    // The document, with only the field by which the list is sorted.
    Document key;
    std::string text;
  };

  const std::string cursor;
  std::vector<Entry> entries;
};

// The lists that many players ask for. All who have asked before a list is read share the result, so a crowd costs only
// two reads.
class SharedLists {
 public:
  using Time = std::chrono::steady_clock;

  std::shared_ptr<const SharedList> Ask(const std::string& question, Time::time_point came,
                                        const std::function<SharedList()>& look);

 private:
  struct Entry {
    // Locked while the list is being read.
    std::mutex mutex;
    Time::time_point begun;
    std::shared_ptr<const SharedList> list;
  };

  std::mutex mutex;
  StringMap<std::shared_ptr<Entry>> entries;
};
