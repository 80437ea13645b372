#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "engine/objects/Fault.h"
#include "engine/objects/Ref.h"

// A function together with its owner: `{this, &Hud::ShowCoins}` or `{this, [..] {..}}`. Calling it does nothing if it
// is empty, or if its owner has been destroyed. An exception in the function becomes a fault. The function may take all
// the arguments or none.
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class O, class F>
  Callback(const O& owner, F call) : life(Owner(owner)) {
    if constexpr (std::is_member_function_pointer_v<F>) {
      if (!life) return;
      function = [target = &*owner, call]([[maybe_unused]] Args... args) {
        if constexpr (std::is_invocable_v<F, decltype(target), Args...>) {
          (target->*call)(std::forward<Args>(args)...);
        } else {
          (target->*call)();
        }
      };
    } else if constexpr (std::is_invocable_v<F&, Args...>) {
      function = std::move(call);
    } else {
      function = [call = std::move(call)](Args...) mutable { call(); };
    }
  }

  explicit operator bool() const { return life && function; }
  Handle Life() const { return life; }

  // If the function may replace or clear this callback, move or copy the callback out first and call that one.
  // Otherwise the function would be destroyed while it runs.
  void operator()(Args... args) const {
    if (!*this) return;
    Fault::Guard("callback", TypeName<Callback>(), [&] { function(std::forward<Args>(args)...); });
  }

 private:
  Handle life;
  std::function<void(Args...)> function;
};
