/*
 * Appends parameters one by one, each to the result of the previous step. Without parameters, the
 * address stays the same.
 */
#include "game/core/shelf/Url.h"

#include "engine/objects/Strings.h"

std::string Url::getFullUrl(std::string path, const StringStringDictionary& parameters) {
  for (const auto& [key, value] : parameters) path = addQueryString(path, key, value);
  return path;
}

std::string Url::addQueryString(std::string_view path, std::string_view key, std::string_view value) {
  // The first parameter follows "?", later ones "&": "a/b" with k=1 and m=2 becomes "a/b?k=1&m=2".
  return Concat(path, path.find('?') == std::string_view::npos ? "?" : "&", key, "=", value);
}
