#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/json/Node.h"
#include "engine/objects/Description.h"

// Converts values to JSON and back: described records, lists, maps and plain values. A record is written with all its
// fields, in the order of its description. When it is read, unknown members are ignored. Fields whose member is missing
// or null keep their value. Enums are written as numbers, but as names if they are the keys of a map.
namespace Json {

// The type of a field that holds any JSON value unchanged.
using Raw = Node;

// Returns false if a member's value has the wrong type or range; Error() then tells which one. All other members have
// been read nevertheless.
bool ReadValue(void* value, const ValueType& type, const Node& node);

template <class T>
bool FromNode(T& value, const Node& node) {
  return ReadValue(&value, ValueTypeOf<T>(), node);
}

template <class T>
Node ToNode(const T& value) {
  return ValueForm<T>::Write(value);
}

// Reads a JSON text into `value`. If the text is broken, empty or "null", returns false and leaves `value` unchanged.
template <class T>
bool ReadInto(T& value, std::string_view text) {
  const Node node = Parse(text);
  return Error().empty() && FromNode(value, node);
}

template <class T>
std::optional<T> Read(std::string_view text) {
  std::optional<T> value(std::in_place);
  if (!ReadInto(*value, text)) value.reset();
  return value;
}

template <class T>
std::string Write(const T& value, Style style = Compact) {
  return ToNode(value).ToText(style);
}

}  // namespace Json
