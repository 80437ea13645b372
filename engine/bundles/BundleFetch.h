#pragma once

#include "engine/bundles/BundleCache.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

// Brings one whole archive onto the disk, at BundleCache::ArchiveOf: the cached one if it is sound and not outdated,
// else a new one.
class BundleFetch final : public Tracked {
 public:
  BundleFetch(std::string address, std::string name, int version);

  // Answers in a later frame; it may be destroyed then.
  Promise<BundleSum> Start();

  Event<float> OnProgress;
  // In bytes, when it has failed because the disk is full.
  int64_t diskBytesNeeded = 0;

 private:
  Routine Fetch();
  Routine Download(BundleSum sum);
  bool HasRoomFor(const BundleSum& sum);
  void Fail(std::string_view why) const;

  std::string address;
  std::string name;
  int version;
  Promise<BundleSum> answer;
};
