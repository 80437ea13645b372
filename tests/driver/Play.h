#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "engine/files/TempFolder.h"
#include "tools/driver/Game.h"

// The player's data across several Plays; copies mean the same folder. A new one makes a real first start.
class DataFolder {
 public:
  const std::filesystem::path& Path() const { return shared->folder.Path(); }
  // Runs once, in the next Play, before its first scene.
  DataFolder& Prepare(std::function<void()> change);
  DataFolder& With(std::string key, Preferences::Value value);

 private:
  friend class Playing;

  struct Shared {
    TempFolder folder;
    std::vector<std::function<void()>> changes;
    // Where the device's clock stood when the last Play ended.
    std::optional<DateTime> utc;
  };

  std::shared_ptr<Shared> shared = std::make_shared<Shared>();
};

enum FaultRule { Forbid, Allow };

struct PlayOptions {
  DataFolder data;
  uint64_t seed = 1;
  Device device;
  // A scene or a popup to begin with.
  std::string open;
  std::string language;
  // Seconds that have passed since the last Play on this data ended.
  double after = 0;
  FaultRule faults = Forbid;
  // With the events, daily tasks and achievements as the game has them now. Else their days, targets and prizes are
  // those of tests/data/events/, whatever an author changes.
  bool realEvents = false;
  std::function<void(Setup&)> adjust;
};

// Runs the game in a process of its own, because its statics live as long as a process does. Failed expectations count
// all the same, but what the body changes is not seen outside. A failure of the driver leaves a picture in
// build/failures/.
void Play(const PlayOptions& options, const std::function<void(Game&)>& body);
