#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/helpers/StringStringDictionary.h"

// A task's command while an author edits it in a tool. The fields `commandType` and `paramDict` are the draft.
struct TaskCommandData {
  std::optional<std::string> GetParam(std::string_view key) const;
  bool HasParam(std::string_view key) const { return paramDict.contains(key); }
  std::string AddParam(const std::string& key, std::string value) { return paramDict[key] = std::move(value); }
  // Copies the name and the parameters from the draft. If a parameter exists already, logs an error and keeps its old
  // value.
  void UpdateData();
  std::string ToString() const;

  int id = 0;
  std::string commandName;
  std::vector<int> requirements;
  StringStringDictionary parameters;
  // These two are the draft: the name of the command's class, and the parameters.
  std::string commandType;
  StringStringDictionary paramDict;
};
