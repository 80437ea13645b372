#pragma once

#include "game/core/json/JsonSupport.h"

// A node of a JSON tree. Read it with `[]`, and change it with Set and SetAt.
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

// Parses the text if it contains "{" or "[". If that fails, the node is null. Any other text becomes a text node.
JsonObject toObject(std::string_view text);

// Writes a JSON tree in its compact form, and any other value as JsonSupport does.
template <class T>
std::string toJson(const T& value) {
  if constexpr (std::is_base_of_v<Node, T>) {
    return value.ToText();
  } else {
    return JsonSupport::Serialize(value);
  }
}

}  // namespace Json
