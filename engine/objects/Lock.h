#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"

class LockSet;

// One take of a key. It ends with Release, its destructor, the end of its owner or of the owner's use.
class [[nodiscard]] Lock {
 public:
  Lock() = default;
  Lock(Lock&& other) noexcept;
  Lock& operator=(Lock&& other) noexcept;
  ~Lock() { Release(); }

  void Release();
  bool IsHeld() const;
  // Lets the key stay without this token: until LockSet::Remove, or the end of its owner.
  void Keep();

 private:
  friend class LockSet;
  Lock(LockSet* set, uint64_t take) : set(set), take(take) {}

  Ref<LockSet> set;
  uint64_t take = 0;
};

// Text keys that block something while any of them is held. A key taken twice opens with one release, unless the
// set is Counted; an owner that ends gives back only its own takes.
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

  // An owner that is gone takes nothing.
  Lock Take(std::string_view key, Owner owner);
  void Add(std::string_view key, Owner owner) { Take(key, owner).Keep(); }
  // Removing a key that nobody holds is harmless.
  void Remove(std::string_view key);
  void Clear();

  bool IsFree() const { return takes.empty(); }
  bool Has(std::string_view key) const;
  // Each key once, oldest first.
  std::vector<std::string> Keys() const;
  int TakeCount() const { return int(takes.size()); }
  const std::string& Name() const { return name; }
  // One entry for each take, oldest first; `since` is on the unscaled clock.
  std::vector<Held> Holders() const;
  static std::vector<LockSet*> All();

  // When the last key has gone, however it went.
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
