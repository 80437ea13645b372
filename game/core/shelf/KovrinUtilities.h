#pragma once

#include <initializer_list>

#include "engine/objects/Strings.h"
#include "game/core/shelf/JsonObject.h"

// Turns records into JSON trees and back. Also has some functions for texts and maps.
class KovrinUtilities {
 public:
  // Returns the record as a JSON tree. Leaves out empty lists and objects if their key has 2 to 5 characters.
  template <class T>
  static JsonObject serialize(T& record) {
    record.serialize();
    return WithoutEmptyMembers(Json::ToNode(record), Empty::ListsAndObjects);
  }

  // Reads a record from a JSON tree or a JSON text. Returns std::nullopt if it can't be read.
  template <class T>
  static std::optional<T> parse(const Json::Node& data) {
    std::optional<T> record = JsonSupport::LoadFromString<T>(TextOf(data));
    // Some writers store an empty list where an empty object belongs. Leave out the empty lists and try again.
    if (!record && HasEmptyList(data)) record = Json::Read<T>(WithoutEmptyMembers(TreeOf(data), Empty::Lists).ToText());
    if (record) record->parse();
    return record;
  }
  // Returns true if the data contains an empty list whose key has 2 to 5 characters. Otherwise reads the data, just to
  // see whether that works, and returns false.
  template <class T>
  static bool parseDebug(const Json::Node& data) {
    if (HasEmptyList(data)) return true;
    parse<T>(data);
    return false;
  }

  // Writes the value as JSON and reads it again. So it copies only the fields that are written.
  template <class T>
  static T DeepCopy(const T& value) {
    return JsonSupport::LoadFromString<T>(JsonSupport::Serialize(value)).value();
  }

  static std::string stringArrayToString(const std::vector<std::string>& texts) { return Strings::Join(texts, ""); }
  template <class... Values>
  static std::string stringArrayToString(const Values&... values) {
    return Concat(values...);
  }

  // Returns all entries of these maps. If a key is in several maps, the last one counts. Any pointer may be null.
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

  // Returns the text with its first letter in lower case.
  static std::string ToCamelCase(std::string_view text);

 private:
  enum class Empty { Lists, ListsAndObjects };

  static Json::Node TreeOf(const Json::Node& data);
  static std::string TextOf(const Json::Node& data);
  static bool HasEmptyList(const Json::Node& data);
  static Json::Node WithoutEmptyMembers(const Json::Node& tree, Empty which);
};
