#pragma once

#include "engine/json/Json.h"
#include "engine/objects/Ordered.h"
#include "game/core/helpers/StringStringDictionary.h"

// Turns the items of a record into JSON texts, one text for each item, and back. `Read` leaves out items that it can't
// read, and then returns false.
namespace JsonItems {

template <class T>
void Write(const std::vector<T>& items, std::vector<std::string>& texts) {
  texts.clear();
  for (const T& item : items) texts.push_back(Json::Write(item));
}

template <class T>
void Write(const OrderedMap<std::string, T>& items, StringStringDictionary& texts) {
  texts.clear();
  for (const auto& [key, item] : items) texts[key] = Json::Write(item);
}

template <class T>
bool Read(const std::vector<std::string>& texts, std::vector<T>& items) {
  items.clear();
  for (const std::string& text : texts) {
    if (std::optional<T> item = Json::Read<T>(text)) items.push_back(std::move(*item));
  }
  return items.size() == texts.size();
}

template <class T>
bool Read(const StringStringDictionary& texts, OrderedMap<std::string, T>& items) {
  items.clear();
  for (const auto& [key, text] : texts) {
    if (std::optional<T> item = Json::Read<T>(text)) items[key] = std::move(*item);
  }
  return items.size() == texts.size();
}

}  // namespace JsonItems
