#pragma once

#include <algorithm>
#include <ranges>

namespace CollectionExtensions {

// Returns a pointer to the first item for which `predicate` is true, or null.
template <std::ranges::forward_range Items, class Test>
auto* Find(Items& items, Test predicate) {
  const auto found = std::ranges::find_if(items, predicate);
  return found == std::ranges::end(items) ? nullptr : &*found;
}

}  // namespace CollectionExtensions
