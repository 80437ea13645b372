#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Ordered.h"

namespace Xml {

struct Element {
  // The first child of that name, or null.
  const Element* Child(std::string_view name) const;
  std::string Attribute(std::string_view name, std::string_view otherwise = {}) const;
  // The element's own text and that of all below it.
  std::string AllText() const;

  std::string name;
  // What stands directly in it, entities resolved.
  std::string text;
  OrderedMap<std::string, std::string> attributes;
  // In the order of the document.
  std::vector<Element> children;
};

// The top element. A broken or empty text gives none, and Json::Error() says why. Nothing outside is ever fetched.
std::optional<Element> Parse(std::string_view text);

}  // namespace Xml
