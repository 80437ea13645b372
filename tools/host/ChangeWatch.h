#pragma once

#include <map>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"
#include "tools/host/ChangeLog.h"

// Asks the database a hundred times a second what has changed, and answers the players who wait for a change in certain
// places. A place is the path of a document or of a collection. The watch also finds changes that were made through
// other servers. So a commit needn't notify anybody, and a waiting player costs the database nothing.
class ChangeWatch {
 public:
  using Tell = std::function<void(const ChangedPlaces&)>;

  // Calls `hear` with all changes, on the watch's own thread.
  ChangeWatch(std::unique_ptr<DocumentStore> store, Tell hear);

  const ChangeLog& Log() const { return log; }

  // Calls `tell` once: immediately if one of the places has changed since the cursor, otherwise when one changes, or
  // after 25 seconds without a change. A place with many changes is reported only every few seconds, because each of
  // its followers then loads them all. A ranking with many followers is also reported only every few seconds. But each
  // report names all places that have changed, even those.
  // If the log doesn't know the cursor, asks the database through `own`. If that fails, throws and doesn't call `tell`.
  // Drops the request soon after `client` has disconnected. Refuses it if this device, or all devices together, would
  // follow too many places.
  void NotifyOnce(DocumentStore& own, const ChangedPlaces& question, const std::string& device,
                  std::weak_ptr<const void> client, Tell tell);

 private:
  struct Waiter {
    std::string device;
    std::vector<std::string> places;
    std::weak_ptr<const void> client;
    Tell tell;
    // Empty until the database has answered the request's own question. Changes that are noticed before that are
    // collected in `seen`.
    std::string cursor;
    ChangedPlaces seen;
    std::chrono::steady_clock::time_point until;
  };

  struct Pace {
    // The number of changes since the place was last reported.
    size_t changes = 0;
    std::chrono::steady_clock::time_point restsUntil;
  };

  void Run(const std::stop_token& stop);
  std::chrono::steady_clock::duration RestAfter(const std::string& place, size_t changes) const;
  std::set<uint64_t> TakeDue();
  void Spread(const ChangedPlaces& changed);
  void Finish(uint64_t number, const ChangedPlaces* answer);
  static bool HasLeft(const Waiter& waiter);
  void ForgetWhoHasLeft();
  size_t CountFollowedBy(const std::string& device);

  std::unique_ptr<DocumentStore> store;
  const Tell hear;
  ChangeLog log;
  std::mutex mutex;
  uint64_t lastNumber = 0;
  // The waiting requests by their numbers. The oldest comes first.
  std::map<uint64_t, Waiter> waiters;
  StringMap<std::set<uint64_t>> byDevice;
  // How many places all waiting requests follow together.
  size_t followed = 0;
  std::map<std::string, std::set<uint64_t>, std::less<>> byPlace;
  // The places that have changed recently. Only the watch's thread reports them, when their rest is over.
  std::map<std::string, Pace, std::less<>> paces;
  std::jthread thread;
};
