#pragma once

#include <mutex>

#include "engine/objects/Strings.h"

// How much may come from one address in a day, which ends at midnight UTC. Each server counts by itself. Calls from the
// server's own machine count as none.
class DailyCeilings {
 public:
  // 0 sets none.
  struct Limits {
    // New devices, accounts and players together.
    int devices = 0;
    // By which documents have grown.
    int megabytes = 0;
  };

  explicit DailyCeilings(Limits limits) : limits(limits) {}

  // For one new device, account or player: 0, or the seconds after which he may ask again.
  int CountRegistration(const std::string& address);

  // What a device ordinarily stores in a day is never refused, and counts for no address.
  bool MayStore(const std::string& address, const std::string& device);
  void NoteStored(const std::string& address, const std::string& device, size_t bytes);

 private:
  using Counts = StringMap<size_t>;

  // Begins anew when it is another day.
  void KeepDay();

  const Limits limits;
  std::mutex mutex;
  int64_t day = 0;
  Counts registrations;
  Counts storedFrom;
  Counts storedOn;
};
