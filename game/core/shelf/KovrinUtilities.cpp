/*
 * Prepares JSON data for reading and writing records. TreeOf and TextOf accept either a tree or a
 * text that holds one. WithoutEmptyMembers builds a copy without certain empty members, and
 * HasEmptyList compares such a copy with the original to learn whether anything was dropped.
 */
#include "game/core/shelf/KovrinUtilities.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr size_t kShortestKey = 2;
constexpr size_t kLongestKey = 5;

bool IsShortKey(std::string_view key) {
  // Takes an unsigned char because std::isalnum is undefined for negative values, which a plain
  // char can have.
  const auto isWordCharacter = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
  return key.size() >= kShortestKey && key.size() <= kLongestKey && std::ranges::all_of(key, isWordCharacter);
}

}  // namespace

std::string KovrinUtilities::ToCamelCase(std::string_view text) {
  return text.empty() ? std::string() : Concat(Strings::Lower(text.substr(0, 1)), text.substr(1));
}

Json::Node KovrinUtilities::TreeOf(const Json::Node& data) { return data.IsText() ? Json::Parse(data.Text()) : data; }

std::string KovrinUtilities::TextOf(const Json::Node& data) {
  const std::string text = data.IsText() ? data.Text() : Json::toJson(data);
  // An empty list at the top counts as no data.
  return text == "[]" ? std::string() : text;
}

bool KovrinUtilities::HasEmptyList(const Json::Node& data) {
  const Json::Node tree = TreeOf(data);
  return WithoutEmptyMembers(tree, Empty::Lists) != tree;
}

Json::Node KovrinUtilities::WithoutEmptyMembers(const Json::Node& tree, Empty which) {
  if (tree.Size() == 0) return tree;
  Json::Node kept = tree.IsList() ? Json::Node::List() : Json::Node::Object();
  for (const Json::Node& item : tree) {
    // Looks at the item before its own members are removed. So `{"ab":{"cd":[]}}` becomes
    // `{"ab":{}}`, and `ab` stays.
    const bool isEmpty = item.Size() == 0 && (item.IsList() || (item.IsObject() && which == Empty::ListsAndObjects));
    // List items stay even if they are empty, because dropping one would shift those after it.
    if (tree.IsList()) {
      kept.Add(WithoutEmptyMembers(item, which));
    } else if (!isEmpty || !IsShortKey(item.Key())) {
      kept.Append(item.Key(), WithoutEmptyMembers(item, which));
    }
  }
  return kept;
}
