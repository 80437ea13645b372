#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/objects/Description.h"

// Copies of some entries of the local store, separated by type. They can be written as one JSON text.
struct StoredEntries {
  static void Describe(Description<StoredEntries>& type);
  static StoredEntries Matching(const std::function<bool(const std::string&)>& isOne);

  void Store() const;
  // These two return 0 or an empty text if there is no such entry.
  int Number(std::string_view key) const;
  std::string Text(std::string_view key) const;
  bool IsEmpty() const { return numbers.empty() && fractions.empty() && texts.empty(); }
  bool operator==(const StoredEntries&) const = default;

  std::map<std::string, int, std::less<>> numbers;
  std::map<std::string, float, std::less<>> fractions;
  std::map<std::string, std::string, std::less<>> texts;
};
