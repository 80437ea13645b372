#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"

class LockSet;

// Holds a key that LockSet::Take has taken. The key is released by Release or the destructor, when its owner is
// destroyed, or when the owner's use ends (GameObject::EndUse).
class [[nodiscard]] Lock {
 public:
  Lock() = default;
  Lock(Lock&& other) noexcept;
  Lock& operator=(Lock&& other) noexcept;
  ~Lock() { Release(); }

  void Release();
  bool IsHeld() const;
  // The key stays held when this Lock is destroyed. It is then released by LockSet::Remove, or when its owner ends.
  void Keep();

 private:
  friend class LockSet;
  Lock(LockSet* set, uint64_t take) : set(set), take(take) {}

  Ref<LockSet> set;
  uint64_t take = 0;
};

// Text keys that block something as long as any of them is held, for example input on the board. If the same key is
// taken twice, the first release frees it; in a Counted set, each take needs its own release. When an owner ends, only
// its own takes end: another owner may still hold the same key.
class LockSet : public Tracked {
 public:
  enum Mode { Plain, Counted };
  struct Held {
    std::string key;
    std::string owner;
    double since = 0;
  };

  explicit LockSet(std::string name, Mode mode = Plain);
  LockSet(const LockSet&) = delete;
  LockSet& operator=(const LockSet&) = delete;
  ~LockSet() override;

  // Takes nothing if the owner has already been destroyed.
  Lock Take(std::string_view key, Owner owner);
  void Add(std::string_view key, Owner owner) { Take(key, owner).Keep(); }
  // Releases the key, no matter which owner has taken it. In a Counted set, ends only the newest take. Does nothing if
  // the key isn't held.
  void Remove(std::string_view key);
  void Clear();

  bool IsFree() const { return takes.empty(); }
  bool Has(std::string_view key) const;
  // The held keys, each only once, the oldest first.
  std::vector<std::string> Keys() const;
  int TakeCount() const { return int(takes.size()); }
  const std::string& Name() const { return name; }
  // Returns one entry for each take, the oldest first. `since` is a time of Clock::Unscaled.
  std::vector<Held> Holders() const;
  static std::vector<LockSet*> All();

  // Raised when no key is held any more, for whatever reason the last one was released.
  Event<> OnFreed;

 private:
  friend class Lock;
  class Entry;

  const Entry* Find(uint64_t take) const;
  void Release(uint64_t take);
  void Drop(const std::function<bool(const Entry&)>& which);

  std::string name;
  Mode mode;
  uint64_t age;
  std::vector<std::unique_ptr<Entry>> takes;
  uint64_t lastTake = 0;
};
