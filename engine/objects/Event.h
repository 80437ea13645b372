#pragma once

#include <array>
#include <cstring>
#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Callback.h"

namespace detail {

// What Event does without knowing its arguments. The list is never changed while a raise walks it, but replaced.
class HandlerList {
 public:
  using MethodId = std::array<std::byte, 16>;
  struct Handler {
    Handle owner;
    MethodId method;
    std::shared_ptr<const void> callback;
    // Of one that was added WhileOn: what its owner had counted then.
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

// Calls its handlers at once, in the order of adding. A raise works on the list as it stood at its start; only
// handlers whose owner has died are left out at once. Handlers are written as for Callback.
template <class... Args>
class Event {
 public:
  // Added twice, a handler runs twice.
  template <class O, class F>
  void Add(const O& owner, F handler) {
    Add(owner, std::move(handler), {});
  }
  // For OnEnabled: it ends by itself when the component is disabled.
  template <class O, class F>
  void AddWhileEnabled(const O& component, F handler) {
    Add(component, std::move(handler), Owner(component).DisableCount());
  }

  // Takes the later of equal handlers; removing a stranger is harmless.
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
