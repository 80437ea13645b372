#pragma once

#include <initializer_list>

#include "engine/objects/Strings.h"
#include "game/core/shelf/JsonObject.h"

// Records to JSON trees and back, and a few helpers for texts and maps.
class KovrinUtilities {
 public:
  // Without the empty lists and objects under keys of 2 to 5 characters.
  template <class T>
  static JsonObject serialize(T& record) {
    record.serialize();
    return WithoutEmptyMembers(Json::ToNode(record), Empty::ListsAndObjects);
  }

  // From a tree, or from a JSON text. None when it cannot be read.
  template <class T>
  static std::optional<T> parse(const Json::Node& data) {
    std::optional<T> record = JsonSupport::LoadFromString<T>(TextOf(data));
    // Some writers give an empty list where an empty object is meant.
    if (!record && HasEmptyList(data)) record = Json::Read<T>(WithoutEmptyMembers(TreeOf(data), Empty::Lists).ToText());
    if (record) record->parse();
    return record;
  }
  // Whether the data holds an empty list under a short key. If not, it is read on trial.
  template <class T>
  static bool parseDebug(const Json::Node& data) {
    if (HasEmptyList(data)) return true;
    parse<T>(data);
    return false;
  }

  // By way of JSON, so it copies what is written and no more.
  template <class T>
  static T DeepCopy(const T& value) {
    return JsonSupport::LoadFromString<T>(JsonSupport::Serialize(value)).value();
  }

  static std::string stringArrayToString(const std::vector<std::string>& texts) { return Strings::Join(texts, ""); }
  template <class... Values>
  static std::string stringArrayToString(const Values&... values) {
    return Concat(values...);
  }

  // A later key replaces an earlier one. Any of the maps may be missing.
  template <class Map>
  static Map Merge(const Map* base, const std::vector<std::type_identity_t<const Map*>>& additions) {
    Map merged = base ? *base : Map();
    for (const Map* const addition : additions) {
      if (!addition) continue;
      for (const auto& [key, value] : *addition) merged[key] = value;
    }
    return merged;
  }

  template <class Map>
  static typename Map::mapped_type GetWithDefault(const Map& map, const typename Map::key_type& key,
                                                  typename Map::mapped_type defaultValue = {}) {
    if constexpr (requires { map.Find(key); }) {
      return map.contains(key) ? *map.Find(key) : defaultValue;
    } else {
      return map.contains(key) ? map.at(key) : defaultValue;
    }
  }

  // Lowers the first letter.
  static std::string ToCamelCase(std::string_view text);

 private:
  enum class Empty { Lists, ListsAndObjects };

  static Json::Node TreeOf(const Json::Node& data);
  static std::string TextOf(const Json::Node& data);
  static bool HasEmptyList(const Json::Node& data);
  static Json::Node WithoutEmptyMembers(const Json::Node& tree, Empty which);
};
