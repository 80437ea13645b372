#pragma once

#include <algorithm>
#include <ranges>

namespace CollectionExtensions {

// The first item that fits; none when no item does.
template <std::ranges::forward_range Items, class Test>
auto* Find(Items& items, Test predicate) {
  const auto found = std::ranges::find_if(items, predicate);
  return found == std::ranges::end(items) ? nullptr : &*found;
}

}  // namespace CollectionExtensions
