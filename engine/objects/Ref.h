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

// A reference that reads none once its object is destroyed. T is a Tracked or an interface of one, and need only be
// declared where a Ref is stored or tested. It converts to a plain pointer, which is null when it reads none.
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

  // Throws on none, which ends the call that the engine had made, as a fault.
  T* operator->() const {
    if (!life) detail::ThrowNone(TypeName<T>());
    return pointer;
  }
  T& operator*() const { return *operator->(); }

 private:
  T* pointer = nullptr;
  Handle life;
};

// A Ref to one use of a pooled object: it also reads none once GameObject::EndUse has been called.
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

// The parameter type for "whose is this?": takes `this`, a Ref, or Forever().
class Owner : public Handle {
 public:
  Owner() = default;
  Owner(Handle handle) : Handle(handle) {}
  template <class T>
  Owner(T* owner) : Handle(detail::HandleOf(owner)) {}
  template <class T>
  Owner(const Ref<T>& owner) : Handle(owner.Life()) {}
};
