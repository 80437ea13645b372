#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/shell/popups/KeyCounter.h"

// Open while no key holds it; tells its action of every change. A key that is added twice counts once.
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
  // The keys stay as they are.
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
