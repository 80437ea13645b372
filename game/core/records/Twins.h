#pragma once

#include "engine/json/Json.h"
#include "engine/objects/Ordered.h"
#include "game/core/helpers/StringStringDictionary.h"

// Between a record's typed container and its twin, which holds each item as a JSON text of its own. Reading leaves out
// the items that cannot be read, and is false if there were any.
namespace Twins {

template <class T>
void Write(const std::vector<T>& items, std::vector<std::string>& twin) {
  twin.clear();
  for (const T& item : items) twin.push_back(Json::Write(item));
}

template <class T>
void Write(const OrderedMap<std::string, T>& items, StringStringDictionary& twin) {
  twin.clear();
  for (const auto& [key, item] : items) twin[key] = Json::Write(item);
}

template <class T>
bool Read(const std::vector<std::string>& twin, std::vector<T>& items) {
  items.clear();
  for (const std::string& text : twin) {
    if (std::optional<T> item = Json::Read<T>(text)) items.push_back(std::move(*item));
  }
  return items.size() == twin.size();
}

template <class T>
bool Read(const StringStringDictionary& twin, OrderedMap<std::string, T>& items) {
  items.clear();
  for (const auto& [key, text] : twin) {
    if (std::optional<T> item = Json::Read<T>(text)) items[key] = std::move(*item);
  }
  return items.size() == twin.size();
}

}  // namespace Twins
