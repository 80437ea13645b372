#pragma once

#include <mutex>

#include "engine/objects/Strings.h"

// Limits how much may come from one address in a day. The day ends at midnight UTC. Each server counts by itself.
// Requests from the server's own machine are not limited.
class DailyCeilings {
 public:
  // 0 means that there is no limit.
  struct Limits {
    // New devices, accounts and players together.
    int devices = 0;
    // By how many megabytes the stored documents may grow. The first megabyte of each device isn't counted.
    int megabytes = 0;
  };

  explicit DailyCeilings(Limits limits) : limits(limits) {}

  // Counts one new device, account or player. If the limit is reached, returns after how many seconds the player may
  // try again, otherwise 0.
  int CountRegistration(const std::string& address);

  // Returns false if too much has been stored from this address today. A device's first megabyte is always allowed, and
  // isn't counted.
  bool MayStore(const std::string& address, const std::string& device);
  void NoteStored(const std::string& address, const std::string& device, size_t bytes);

 private:
  using Counts = StringMap<size_t>;

  // Sets all counts to 0 when a new day has begun.
  void KeepDay();

  const Limits limits;
  std::mutex mutex;
  int64_t day = 0;
  Counts registrations;
  Counts storedFrom;
  Counts storedOn;
};
