#pragma once

#include <cstdint>

class Tracked;

namespace detail {

// Tells whether a Tracked still exists. Slots are reused but never freed, so that even an old handle can check its
// slot.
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

// The reason why an owner ends the things that depend on it.
enum class Ending { Deactivated, UseEnded, Destroyed };

// Something that ends together with its owner, such as a routine, a tween or a lock. Its destructor detaches it from
// the owner.
class Dependent {
 public:
  Dependent() = default;
  Dependent(const Dependent&) = delete;
  Dependent& operator=(const Dependent&) = delete;

  // Returns false if the owner has already been destroyed.
  bool AttachTo(const Tracked* owner, bool endsWhenDeactivated = false);
  void Detach();
  bool IsAttached() const { return link != nullptr; }

 protected:
  ~Dependent() { Detach(); }

  // Called when the owner ends, after this dependent has been detached. It may delete this dependent and others.
  virtual void OnOwnerEnded(Ending why) = 0;

 private:
  friend class Tracked;
  void LinkAt(Dependent** place);

  Dependent** link = nullptr;
  Dependent* next = nullptr;
  bool endsWhenDeactivated = false;
};

// The base class of everything that a Ref can point to: objects, components and plain services. If it is copied, Refs
// to the original don't point to the copy.
// Don't derive interfaces from Tracked, but the classes that implement them.
class Tracked {
 public:
  Tracked();
  Tracked(const Tracked&) : Tracked() {}
  Tracked& operator=(const Tracked&) { return *this; }
  virtual ~Tracked();

  // False as soon as the object is destroyed. Its memory stays valid until the end of the frame.
  bool IsAlive() const { return slot->generation == generation; }

 protected:
  // Makes all Refs to this object null. Call EndDependents afterwards. These are two steps, so that a whole tree counts
  // as destroyed before the first routine in it ends.
  void EndLife();
  // Makes all Leases of this object null.
  void EndLeases();
  // Ends all handlers that were added with AddWhileEnabled.
  void CountDisable() { ++slot->disableCount; }
  void EndDependents(Ending why);

 private:
  friend class Dependent;
  friend class Handle;

  detail::LifeSlot* slot;
  uint32_t generation;
  mutable Dependent* dependents = nullptr;
};

// Like a Ref, but it can point to a Tracked of any class.
class Handle {
 public:
  Handle() = default;
  Handle(const Tracked* tracked)
      : slot(tracked ? tracked->slot : nullptr), generation(tracked ? tracked->generation : 0) {}

  explicit operator bool() const { return slot && slot->generation == generation; }
  Tracked* Get() const { return *this ? slot->tracked : nullptr; }
  // A counter that rises with every call of GameObject::EndUse.
  uint32_t UseNumber() const { return slot ? slot->useNumber : 0; }
  // A counter that rises whenever the component is disabled or its object is deactivated.
  uint32_t DisableCount() const { return slot ? slot->disableCount : 0; }
  bool operator==(const Handle&) const = default;

 private:
  const detail::LifeSlot* slot = nullptr;
  uint32_t generation = 0;
};

// Returns an owner that is never destroyed, for handlers that don't belong to any object, such as static functions.
Tracked* Forever();
