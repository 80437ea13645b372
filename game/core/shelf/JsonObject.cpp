/*
 * Turns text into a node; a single bracket anywhere, as in `a[1`, already sends it to the parser.
 */
#include "game/core/shelf/JsonObject.h"

JsonObject Json::toObject(std::string_view text) {
  return JsonDataExtention::toJsonObject(text.find_first_of("{[") == std::string_view::npos ? Node(text) : Parse(text));
}
