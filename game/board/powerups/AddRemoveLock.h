#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/shell/popups/KeyCounter.h"

// A lock with named keys, which is open while nobody holds a key. Calls `Action` whenever it opens or closes. A key
// that was added twice is removed by one call.
class AddRemoveLock {
 public:
  explicit AddRemoveLock(Callback<bool> action = {}) : Action(std::move(action)) {}
  virtual ~AddRemoveLock() = default;

  virtual void AddLock(std::string_view key) {
    keys.AddLock(key);
    SetState(keys.IsOpen());
  }
  virtual void RemoveLock(std::string_view key) {
    keys.RemoveLock(key);
    SetState(keys.IsOpen());
  }
  // Opens or closes the lock without changing its keys.
  void SetState(bool newState) {
    if (Open == newState) return;
    Open = newState;
    Action(newState);
  }

  bool Open = true;
  Callback<bool> Action;

 private:
  KeyCounter keys{true};
};
