#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/objects/Description.h"

// Some entries of the store with their values, by their forms: as one text they keep them.
struct StoredEntries {
  static void Describe(Description<StoredEntries>& type);
  static StoredEntries Matching(const std::function<bool(const std::string&)>& isOne);

  void Store() const;
  // 0, and the empty text, for what is not there.
  int Number(std::string_view key) const;
  std::string Text(std::string_view key) const;
  bool IsEmpty() const { return numbers.empty() && fractions.empty() && texts.empty(); }
  bool operator==(const StoredEntries&) const = default;

  std::map<std::string, int, std::less<>> numbers;
  std::map<std::string, float, std::less<>> fractions;
  std::map<std::string, std::string, std::less<>> texts;
};
