#pragma once

#include <functional>
#include <memory>
#include <mutex>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"

// Documents that are asked for with every request. A copy serves until the watch has seen a change of its document,
// which takes it some hundredths of a second.
class FreshCopies {
 public:
  using Test = std::function<bool(const Document&)>;

  // A copy is believed only when it says yes; otherwise the store is asked.
  bool Holds(DocumentStore& store, const std::string& path, const Test& test);
  void Forget(const ChangedPlaces& changed);

 private:
  std::mutex mutex;
  StringMap<std::shared_ptr<const Document>> copies;
  // What was read before the last change may be old.
  uint64_t changes = 0;
};
