#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/StringStringDictionary.h"

// One command of a cutscene, as it was authored.
struct CutsceneCommandData {
  static void Describe(Description<CutsceneCommandData>& type);
  // A new command of the same class with the same parameters; it has no id yet.
  static CutsceneCommandData CopyOf(const CutsceneCommandData& other);

  bool HasParam(std::string_view key) const { return parameters.contains(key); }
  // A missing key throws. Bad text is reported, and reads as 1, 0.25 and false.
  const std::string& GetParam(std::string_view key) const;
  int GetIntParam(std::string_view key) const;
  float GetFloatParam(std::string_view key) const;
  bool GetBoolParam(std::string_view key) const;

  std::string GetOptionalParam(std::string_view key, std::string_view fallback) const;
  // GetOptionalIntParam and GetOptionalBoolParam throw for bad text.
  int GetOptionalIntParam(std::string_view key, int fallback) const;
  bool GetOptionalBoolParam(std::string_view key, bool fallback) const;
  float GetOptionalFloatParam(std::string_view key, float fallback) const;

  // Throws for a key that it has already.
  void AddParam(const std::string& key, std::string text);
  template <class T>
    requires std::is_arithmetic_v<T>
  void AddParam(const std::string& key, T value) {
    AddParam(key, Concat(value));
  }
  void RemoveParam(const std::string& key) { parameters.erase(key); }
  const std::vector<int>& GetRequirementList() const { return requirements; }
  std::string ToString() const;

  // The name of a registered CutsceneCommand.
  std::string commandName;
  int id = 0;
  // The ids of the commands that must be completed first.
  std::vector<int> requirements;
  StringStringDictionary parameters;
  // A mark for authors.
  bool IsEditMode = false;
  // The command ends a fast-forward, and the rest of the cutscene cannot be skipped.
  bool stopskip = false;
  // See Cutscene::CheckIfLastCutsceneCompleted.
  bool IfStuckTask = false;
};
