/*
 * Replaces members or elements by position, ignoring positions past the end, and makes JSON
 * objects from text.
 */
#include "game/core/json/JsonObject.h"

void JsonObject::SetAt(size_t position, Node value) {
  if (position >= Size()) return;
  Node& item = *(begin() + std::ptrdiff_t(position));
  if (IsObject()) {
    Set(std::string(item.Key()), std::move(value));
  } else {
    item = std::move(value);
  }
}

JsonObject Json::toObject(std::string_view text) {
  // Text without any bracket, such as "12", isn't parsed but wrapped in a node as it is.
  return JsonDataExtention::toJsonObject(text.find_first_of("{[") == std::string_view::npos ? Node(text) : Parse(text));
}
