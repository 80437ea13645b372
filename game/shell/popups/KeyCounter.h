#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Lock.h"

// A lock that is open while nobody holds a key. If `isUniqueCount` is false, a key that was added twice must be removed
// twice. If it is true, removing it once is enough.
class KeyCounter {
 public:
  // `name` stands for this lock in reports that list what the game is waiting for.
  explicit KeyCounter(bool isUniqueCount, std::string name = "keys");
  virtual ~KeyCounter() = default;

  virtual void AddLock(std::string_view key) { _keys.Add(key, &_keys); }
  // Does nothing if nobody holds the key.
  virtual void RemoveLock(std::string_view key) { _keys.Remove(key); }
  // Holds the key until the returned Lock is released or destroyed, or until the owner is gone.
  Lock Take(std::string_view key, Owner owner) { return _keys.Take(key, owner); }

  bool IsOpen() const { return _keys.IsFree(); }
  void Reset() { _keys.Clear(); }
  // Writes the held keys to the log and returns them, for example "cutscene:2, Loading:1, ".
  std::string LogDictionary() const;
  // Raised when the last key is removed.
  Event<>& OnOpened() { return _keys.OnFreed; }

 private:
  LockSet _keys;
  bool _isUniqueCount;
};
