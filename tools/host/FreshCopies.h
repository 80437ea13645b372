#pragma once

#include <functional>
#include <memory>
#include <mutex>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"

// Copies of documents that are needed for nearly every request, such as accounts. A copy is used until the ChangeWatch
// notices a change of the document, which takes a few hundredths of a second.
class FreshCopies {
 public:
  using Test = std::function<bool(const Document&)>;

  // Returns whether the document passes the test. If its copy doesn't pass, reads the document itself and tests that.
  bool Holds(DocumentStore& store, const std::string& path, const Test& test);
  void Forget(const ChangedPlaces& changed);

 private:
  std::mutex mutex;
  StringMap<std::shared_ptr<const Document>> copies;
  // Counts the changes. If it rises while a document is being read, the result may be outdated and isn't kept.
  uint64_t changes = 0;
};
