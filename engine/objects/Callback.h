#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "engine/objects/Fault.h"
#include "engine/objects/Ref.h"

// A function with its owner: `{this, &Hud::ShowCoins}` or `{this, [..] {..}}`. It is skipped once the owner is gone,
// and an exception in it becomes a fault. The function takes all the arguments or none. Empty ones may be called.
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

  // A callback that may be replaced or cleared while it runs is copied or moved out first.
  void operator()(Args... args) const {
    if (!*this) return;
    Fault::Guard("callback", TypeName<Callback>(), [&] { function(std::forward<Args>(args)...); });
  }

 private:
  Handle life;
  std::function<void(Args...)> function;
};
