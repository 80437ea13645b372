#pragma once

#include <concepts>
#include <cstddef>
#include <string_view>
#include <type_traits>

#include "engine/objects/Tracked.h"
#include "engine/objects/TypeName.h"

namespace detail {

[[noreturn]] void ThrowNone(std::string_view type);

template <class T>
Handle HandleOf(T* pointer) {
  if constexpr (std::is_base_of_v<Tracked, T>) {
    return pointer;
  } else {
    return dynamic_cast<const Tracked*>(pointer);
  }
}

}  // namespace detail

// A pointer that becomes null when its object is destroyed. T is derived from Tracked, or is an interface of such a
// class. Code that only stores or tests a Ref needs just a forward declaration of T. A Ref converts to a plain pointer.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
    requires std::convertible_to<U*, T*>
  Ref(U* target) : pointer(target), life(detail::HandleOf(target)) {}
  template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
  Ref(const Ref<U>& other) : pointer(other.Get()), life(other.Life()) {}

  T* Get() const { return life ? pointer : nullptr; }
  operator T*() const { return Get(); }
  Handle Life() const { return life; }

  // Throws if the Ref is null. That ends the call that the engine has made to the game's code, and is reported as a
  // fault.
  T* operator->() const {
    if (!life) detail::ThrowNone(TypeName<T>());
    return pointer;
  }
  T& operator*() const { return *operator->(); }

 private:
  T* pointer = nullptr;
  Handle life;
};

// A Ref to a pooled object that also becomes null when the object goes back to its pool (GameObject::EndUse).
template <class T>
class Lease {
 public:
  Lease() = default;
  Lease(T* target) : ref(target), use(ref.Life().UseNumber()) {}
  Lease(const Ref<T>& target) : ref(target), use(ref.Life().UseNumber()) {}

  T* Get() const { return ref.Life().UseNumber() == use ? ref.Get() : nullptr; }
  operator T*() const { return Get(); }
  T* operator->() const { return Ref<T>(Get()).operator->(); }
  T& operator*() const { return *operator->(); }

 private:
  Ref<T> ref;
  uint32_t use = 0;
};

// The type of parameters called `owner`. What the function adds or starts ends together with this owner. Pass `this`, a
// Ref, or Forever().
class Owner : public Handle {
 public:
  Owner() = default;
  Owner(Handle handle) : Handle(handle) {}
  template <class T>
  Owner(T* owner) : Handle(detail::HandleOf(owner)) {}
  template <class T>
  Owner(const Ref<T>& owner) : Handle(owner.Life()) {}
};
