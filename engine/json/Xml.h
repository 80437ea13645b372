#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Ordered.h"

namespace Xml {

struct Element {
  // Returns the first child with that name, or null.
  const Element* Child(std::string_view name) const;
  std::string Attribute(std::string_view name, std::string_view otherwise = {}) const;
  // Returns the text of this element and of all elements below it.
  std::string AllText() const;

  std::string name;
  // The text directly in this element, without that of its children. Entities such as "&amp;" have been replaced.
  std::string text;
  OrderedMap<std::string, std::string> attributes;
  // In the order of the document.
  std::vector<Element> children;
};

// Parses an XML document and returns its top element. If the text is broken or empty, returns nullopt, and
// Json::Error() tells why. Never loads anything that the document refers to.
std::optional<Element> Parse(std::string_view text);

}  // namespace Xml
