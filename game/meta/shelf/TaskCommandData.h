#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/helpers/StringStringDictionary.h"

// A command of a task while an authoring tool puts it together.
struct TaskCommandData {
  std::optional<std::string> GetParam(std::string_view key) const;
  bool HasParam(std::string_view key) const { return paramDict.contains(key); }
  std::string AddParam(const std::string& key, std::string value) { return paramDict[key] = std::move(value); }
  // Takes name and parameters over from the draft. A key that is there already is logged and keeps its value.
  void UpdateData();
  std::string ToString() const;

  int id = 0;
  std::string commandName;
  std::vector<int> requirements;
  StringStringDictionary parameters;
  // The draft: the name of the command's class, and its parameters.
  std::string commandType;
  StringStringDictionary paramDict;
};
