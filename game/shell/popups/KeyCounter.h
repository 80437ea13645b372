#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Lock.h"

// A lock of named keys. Counting, a key that was taken twice needs two releases; unique, one.
class KeyCounter {
 public:
  // The name shows in failure reports.
  explicit KeyCounter(bool isUniqueCount, std::string name = "keys");
  virtual ~KeyCounter() = default;

  virtual void AddLock(std::string_view key) { _keys.Add(key, &_keys); }
  // A key that is not held is ignored.
  virtual void RemoveLock(std::string_view key) { _keys.Remove(key); }
  // A take that comes back by itself, at the latest when its owner goes.
  Lock Take(std::string_view key, Owner owner) { return _keys.Take(key, owner); }

  bool IsOpen() const { return _keys.IsFree(); }
  void Reset() { _keys.Clear(); }
  // "cutscene:2, Loading:1, "
  std::string LogDictionary() const;
  // When the last key has gone.
  Event<>& OnOpened() { return _keys.OnFreed; }

 private:
  LockSet _keys;
  bool _isUniqueCount;
};
