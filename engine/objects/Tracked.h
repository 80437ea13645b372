#pragma once

#include <cstdint>

class Tracked;

namespace detail {

// Tells whether a Tracked still lives. Slots are used again but never freed, so a stale handle can always ask.
struct LifeSlot {
  uint32_t generation = 1;
  uint32_t useNumber = 0;
  uint32_t disableCount = 0;
  union {
    Tracked* tracked = nullptr;
    LifeSlot* nextFree;
  };
};

}  // namespace detail

// Why the things that hang on an owner end.
enum class Ending { Deactivated, UseEnded, Destroyed };

// Something that ends with its owner: a routine, a tween, a lock. It lets go of the owner in its destructor.
class Dependent {
 public:
  Dependent() = default;
  Dependent(const Dependent&) = delete;
  Dependent& operator=(const Dependent&) = delete;

  // False when the owner is gone already.
  bool AttachTo(const Tracked* owner, bool endsWhenDeactivated = false);
  void Detach();
  bool IsAttached() const { return link != nullptr; }

 protected:
  ~Dependent() { Detach(); }

  // Called inside the call that ends the owner, after Detach. It may delete this dependent and others.
  virtual void OnOwnerEnded(Ending why) = 0;

 private:
  friend class Tracked;
  void LinkAt(Dependent** place);

  Dependent** link = nullptr;
  Dependent* next = nullptr;
  bool endsWhenDeactivated = false;
};

// Whatever a Ref can point to: objects, components and plain services. A copy has a life of its own.
// Interfaces do not derive from it; the classes that implement them do.
class Tracked {
 public:
  Tracked();
  Tracked(const Tracked&) : Tracked() {}
  Tracked& operator=(const Tracked&) { return *this; }
  virtual ~Tracked();

  // False from the call that destroys it, although the memory stays good to the end of the frame.
  bool IsAlive() const { return slot->generation == generation; }

 protected:
  // From here on every Ref reads none. What hangs on it is ended apart, so that a whole tree can go in one step.
  void EndLife();
  // From here on every Lease reads none.
  void EndLeases();
  // From here on no event calls what was added WhileOn.
  void CountDisable() { ++slot->disableCount; }
  void EndDependents(Ending why);

 private:
  friend class Dependent;
  friend class Handle;

  detail::LifeSlot* slot;
  uint32_t generation;
  mutable Dependent* dependents = nullptr;
};

// A Ref without a type.
class Handle {
 public:
  Handle() = default;
  Handle(const Tracked* tracked)
      : slot(tracked ? tracked->slot : nullptr), generation(tracked ? tracked->generation : 0) {}

  explicit operator bool() const { return slot && slot->generation == generation; }
  Tracked* Get() const { return *this ? slot->tracked : nullptr; }
  // Counts the calls of GameObject::EndUse.
  uint32_t UseNumber() const { return slot ? slot->useNumber : 0; }
  // Counts how often a component was disabled.
  uint32_t DisableCount() const { return slot ? slot->disableCount : 0; }
  bool operator==(const Handle&) const = default;

 private:
  const detail::LifeSlot* slot = nullptr;
  uint32_t generation = 0;
};

// The owner for handlers of statics, which never go.
Tracked* Forever();
