#pragma once

#include <algorithm>
#include <memory>

#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"

namespace Lookup {

// The first item of a list whose `member` has that value; null when there is none.
template <class T, class Value, class Member>
const T* First(const std::vector<T>& list, const Value& value, Member member) {
  const auto found = std::ranges::find(list, value, member);
  return found == list.end() ? nullptr : &*found;
}

template <class T, class Value, class Member>
std::shared_ptr<T> First(const std::vector<std::shared_ptr<T>>& list, const Value& value, Member member) {
  const auto found = std::ranges::find(list, value, member);
  return found == list.end() ? nullptr : *found;
}

// A built-in collection; an empty one when the game has none of that name.
template <class T>
std::shared_ptr<T> Collection(std::string_view name) {
  const std::shared_ptr<T> loaded = Assets::Load<T>(Concat("_sources/collections/", name));
  return loaded ? loaded : std::make_shared<T>();
}

}  // namespace Lookup
