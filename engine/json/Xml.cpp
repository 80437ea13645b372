/*
 * Builds a tree of elements from an XML text by way of a pugixml document. A broken text and one
 * nested too deeply both give nullopt, and the reason is left in Json::Error(), which is emptied
 * on success.
 */
#include "engine/json/Xml.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

namespace Xml {
namespace {

// The maximum depth of an XML text. Elements are copied and destroyed recursively, so a manipulated text with very deep
// nesting could otherwise crash the game.
constexpr int kDeepest = 200;

bool Convert(const pugi::xml_node& node, Element& element, int depth) {
  // The top element has depth 0, so 200 levels are accepted and a 201st fails. The failure passes
  // up through all calls.
  if (depth == kDeepest) return false;
  element.name = node.name();
  for (const pugi::xml_attribute& attribute : node.attributes())
    element.attributes[attribute.name()] = attribute.value();
  for (const pugi::xml_node& child : node.children()) {
    if (child.type() != pugi::node_element) {
      // Pieces of text around child elements are joined: "a" and "d" around a child with "c" give
      // "ad".
      element.text += child.value();
    } else if (!Convert(child, element.children.emplace_back(), depth + 1)) {
      return false;
    }
  }
  return true;
}

}  // namespace

const Element* Element::Child(std::string_view name) const {
  const auto found = std::ranges::find(children, name, &Element::name);
  return found == children.end() ? nullptr : &*found;
}

std::string Element::Attribute(std::string_view name, std::string_view otherwise) const {
  const std::string* const value = attributes.Find(name);
  return value ? *value : std::string(otherwise);
}

// The element's own text comes first, then that of its children, so the same example gives "adc".
std::string Element::AllText() const {
  std::string all = text;
  for (const Element& child : children) all += child.AllText();
  return all;
}

std::optional<Element> Parse(std::string_view text) {
  pugi::xml_document document;
  // The flag parse_ws_pcdata_single keeps blank text only where it is all that an element
  // contains.
  const pugi::xml_parse_result result =
      document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
  if (!result) {
    Json::SetError(
        Concat("line ", 1 + std::ranges::count(text.substr(0, result.offset), '\n'), ": ", result.description()));
    return std::nullopt;
  }
  Element top;
  const bool whole = Convert(document.document_element(), top, 0);
  Json::SetError(whole ? "" : "nested too deeply");
  return whole ? std::optional(std::move(top)) : std::nullopt;
}

}  // namespace Xml
