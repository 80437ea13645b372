#pragma once

#include <algorithm>
#include <memory>

#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"

namespace Lookup {

// These two return the first item of the list whose `member` equals `value`, or null if there is none. `member` may
// also be a function that gets the item.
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

// Loads a collection: a list of records that tools/build-content makes from the story, for example "Quests". Returns an
// empty collection if there is none with this name.
template <class T>
std::shared_ptr<T> Collection(std::string_view name) {
  const std::shared_ptr<T> loaded = Assets::Load<T>(Concat("_sources/collections/", name));
  return loaded ? loaded : std::make_shared<T>();
}

}  // namespace Lookup
