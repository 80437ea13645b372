#pragma once

#include <map>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"
#include "tools/host/ChangeLog.h"

// Asks the store a hundred times a second what has changed, through whichever server, and answers those who wait for
// one of these places. So a commit need not tell anybody, and a waiting player costs the database nothing.
class ChangeWatch {
 public:
  using Tell = std::function<void(const ChangedPlaces&)>;

  // `hear` is told of all changes, on the watch's thread.
  ChangeWatch(std::unique_ptr<DocumentStore> store, Tell hear);

  const ChangeLog& Log() const { return log; }

  // Tells once: at once what has changed since the cursor, else when something does, else nothing after some seconds.
  // Of a place where much changes it tells every few seconds only, as each of its followers loads all that.
  // Only for another server's cursor it asks `own`; when that throws, it does not tell.
  // He is forgotten soon after `client` is gone, and refused when his device or all together would follow too much.
  void NotifyOnce(DocumentStore& own, const ChangedPlaces& question, const std::string& device,
                  std::weak_ptr<const void> client, Tell tell);

 private:
  struct Waiter {
    std::string device;
    std::vector<std::string> places;
    std::weak_ptr<const void> client;
    Tell tell;
    // Empty while his own look is under way; what is seen meanwhile is kept for him.
    std::string cursor;
    ChangedPlaces seen;
    std::chrono::steady_clock::time_point until;
  };

  struct Pace {
    // Since it was told of last.
    size_t changes = 0;
    std::chrono::steady_clock::time_point restsUntil;
  };

  void Run(const std::stop_token& stop);
  std::set<uint64_t> TakeDue();
  void Spread(const ChangedPlaces& changed);
  void Finish(uint64_t number, const ChangedPlaces* answer);
  void ForgetWhoHasLeft();

  std::unique_ptr<DocumentStore> store;
  const Tell hear;
  ChangeLog log;
  std::mutex mutex;
  uint64_t lastNumber = 0;
  // The oldest first.
  std::map<uint64_t, Waiter> waiters;
  // How many places, by device and in all.
  StringMap<size_t> followedBy;
  size_t followed = 0;
  std::map<std::string, std::set<uint64_t>, std::less<>> byPlace;
  // Of the places that have changed of late. Those who follow them are told by the watch only.
  std::map<std::string, Pace, std::less<>> paces;
  std::jthread thread;
};
