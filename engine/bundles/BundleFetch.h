#pragma once

#include "engine/bundles/BundleCache.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

// Makes sure that a bundle's whole archive is on the disk, at the path from BundleCache::ArchiveOf. Uses the cached one
// if it is undamaged and not outdated. Otherwise downloads it.
class BundleFetch final : public Tracked {
 public:
  BundleFetch(std::string address, std::string name, int version);

  // Resolves or is rejected in a later frame. Keep this object for one more frame, because it is still running when the
  // promise ends.
  Promise<BundleSum> Start();

  Event<float> OnProgress;
  // If the disk is too full: how many bytes the archive needs. Otherwise 0.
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
