#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/json/Node.h"
#include "engine/objects/Description.h"

// Described records, lists, maps and plain values as JSON. Members are written under their described names, in that
// order, all of them. Unknown members are ignored; missing ones and null keep what they had. Enums are numbers, as
// map keys their names.
namespace Json {

// A member that keeps its value as it came.
using Raw = Node;

// False when a value does not fit its member; everything that did fit has been taken. Error() says what did not.
bool ReadValue(void* value, const ValueType& type, const Node& node);

template <class T>
bool FromNode(T& value, const Node& node) {
  return ReadValue(&value, ValueTypeOf<T>(), node);
}

template <class T>
Node ToNode(const T& value) {
  return ValueForm<T>::Write(value);
}

// A broken or empty text and "null" change nothing and give false.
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
