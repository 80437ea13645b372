/*
 * Stacks the end functions of app states and runs them, newest first.
 */
#include "engine/objects/PerApp.h"

#include <utility>
#include <vector>

namespace {

std::vector<std::pair<void (*)(void*), void*>>& States() {
  static auto* const states = new std::vector<std::pair<void (*)(void*), void*>>();
  return *states;
}

}  // namespace

void detail::AtAppEnd(void (*end)(void*), void* state) { States().emplace_back(end, state); }

void detail::EndAppStates() {
  while (!States().empty()) {
    const auto [end, state] = States().back();
    // Popped before the call, because `end` may add another state.
    States().pop_back();
    end(state);
  }
}
