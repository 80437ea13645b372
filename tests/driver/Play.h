#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "engine/files/TempFolder.h"
#include "tools/driver/Game.h"

// The folder with a player's data, which several Plays can share. A copy of this object means the same folder. With a
// new one, the game starts for the first time.
class DataFolder {
 public:
  const std::filesystem::path& Path() const { return shared->folder.Path(); }
  // Runs `change` once: in the next Play, before its first scene.
  DataFolder& Prepare(std::function<void()> change);
  DataFolder& With(std::string key, Preferences::Value value);

 private:
  friend class Playing;

  struct Shared {
    TempFolder folder;
    std::vector<std::function<void()>> changes;
    // What the device's clock showed when the last Play ended.
    std::optional<DateTime> utc;
  };

  std::shared_ptr<Shared> shared = std::make_shared<Shared>();
};

enum FaultRule { Forbid, Allow };

struct PlayOptions {
  DataFolder data;
  uint64_t seed = 1;
  Device device;
  // The name of the scene or the popup with which the game begins.
  std::string open;
  std::string language;
  // How many seconds have passed on the device's clock since the last Play with this data.
  double after = 0;
  FaultRule faults = Forbid;
  // True for the game's real events, daily tasks and achievements. Otherwise their days, targets and prizes come from
  // tests/data/events/, so that authors can change the real ones without breaking tests.
  bool realEvents = false;
  std::function<void(Setup&)> adjust;
};

// Runs the game and `body` in a process of their own, because the game's statics last as long as the process. Failed
// expectations count, but changes to the test's variables are lost. If the driver can't do what `body` wants, a picture
// of the screen is left in build/failures/.
void Play(const PlayOptions& options, const std::function<void(Game&)>& body);
