#pragma once

#include <memory>
#include <mutex>

#include "engine/files/Digest.h"
#include "engine/objects/Strings.h"

// Equal bytes lie in memory once for as long as anybody holds them.
class SharedBytes {
 public:
  using Bytes = std::shared_ptr<const std::string>;

  Bytes Share(std::string bytes) {
    const std::string digest = Digest::Sha256(bytes);
    const std::scoped_lock lock(mutex);
    std::erase_if(known, [](const auto& one) { return one.second.expired(); });
    if (const auto same = known.find(digest); same != known.end()) {
      if (Bytes held = same->second.lock()) return held;
    }
    const auto held = std::make_shared<const std::string>(std::move(bytes));
    known[digest] = held;
    return held;
  }

 private:
  std::mutex mutex;
  StringMap<std::weak_ptr<const std::string>> known;
};
