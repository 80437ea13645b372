#pragma once

#include "game/core/json/JsonSupport.h"

// A node of a JSON tree. Indexing reads; Set and SetAt write.
class JsonObject : public Json::Node {
 public:
  using Node::Node;
  JsonObject() = default;
  JsonObject(Node node) : Node(std::move(node)) {}

  bool ContainsKey(std::string_view name) const { return Has(name); }
};

namespace JsonDataExtention {

inline JsonObject toJsonObject(const Json::Node& node) { return node; }

}  // namespace JsonDataExtention

namespace Json {

// A text with "{" or "[" in it is read as a tree, which is null when it is broken; any other stays a text.
JsonObject toObject(std::string_view text);

// A tree in the compact form, anything else as JsonSupport writes it.
template <class T>
std::string toJson(const T& value) {
  if constexpr (std::is_base_of_v<Node, T>) {
    return value.ToText();
  } else {
    return JsonSupport::Serialize(value);
  }
}

}  // namespace Json
