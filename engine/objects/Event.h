#pragma once

#include <array>
#include <cstring>
#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Callback.h"

namespace detail {

// The part of Event that doesn't depend on the types of its arguments. While Raise goes through the list, changes are
// made to a copy of it.
class HandlerList {
 public:
  using MethodId = std::array<std::byte, 16>;
  struct Handler {
    Handle owner;
    MethodId method;
    std::shared_ptr<const void> callback;
    // Only set for handlers that were added with AddWhileEnabled: the owner's DisableCount at that time. When the owner
    // is disabled, its count rises, and the handler is over.
    std::optional<uint32_t> disableCount;

    bool IsOver() const { return !owner || (disableCount && *disableCount != owner.DisableCount()); }
  };

  template <class F>
  static MethodId IdOf([[maybe_unused]] const F& function) {
    MethodId id{};
    if constexpr (std::is_member_function_pointer_v<F> || std::is_pointer_v<F>) {
      std::memcpy(id.data(), &function, sizeof function);
    }
    return id;
  }

  void Add(Handler handler);
  void Remove(Handle owner, const MethodId& method);
  void RemoveAll(Handle owner);
  void Clear();
  int Count() const;
  std::shared_ptr<const std::vector<Handler>> Snapshot();

 private:
  std::vector<Handler>& Edit();

  std::shared_ptr<std::vector<Handler>> handlers;
};

}  // namespace detail

// A list of functions that Raise calls, in the order in which they were added. If a handler adds or removes others,
// that takes effect at the next Raise; only handlers whose owner was destroyed are skipped at once. Owner and function
// are given as for a Callback.
template <class... Args>
class Event {
 public:
  // A handler that is added twice is called twice.
  template <class O, class F>
  void Add(const O& owner, F handler) {
    Add(owner, std::move(handler), {});
  }
  // Call this in OnEnabled. The handler is removed by itself when the component is disabled or its object is
  // deactivated.
  template <class O, class F>
  void AddWhileEnabled(const O& component, F handler) {
    Add(component, std::move(handler), Owner(component).DisableCount());
  }

  // Removes a handler that was added with this owner and function. If there are several, removes only the last one; if
  // there is none, does nothing.
  template <class F>
    requires std::is_member_function_pointer_v<F> || std::is_pointer_v<F>
  void Remove(Owner owner, F method) {
    list.Remove(owner, detail::HandlerList::IdOf(method));
  }
  void RemoveAll(Owner owner) { list.RemoveAll(owner); }
  void Clear() { list.Clear(); }

  int Count() const { return list.Count(); }
  bool IsEmpty() const { return Count() == 0; }

  void Raise(Args... args) const {
    const auto handlers = list.Snapshot();
    if (!handlers) return;
    for (const auto& handler : *handlers) (*static_cast<const Callback<Args...>*>(handler.callback.get()))(args...);
  }

 private:
  template <class O, class F>
  void Add(const O& owner, F handler, std::optional<uint32_t> disableCount) {
    const auto id = detail::HandlerList::IdOf(handler);
    const std::shared_ptr<const void> callback(new Callback<Args...>(owner, std::move(handler)));
    list.Add({Owner(owner), id, callback, disableCount});
  }

  mutable detail::HandlerList list;
};
