#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/StringStringDictionary.h"

// A command of a cutscene, as it is written in the files of collections/Cutscenes/.
struct CutsceneCommandData {
  static void Describe(Description<CutsceneCommandData>& type);
  // Returns a new command with the same name and parameters. Its id is -1, and it has no requirements.
  static CutsceneCommandData CopyOf(const CutsceneCommandData& other);

  bool HasParam(std::string_view key) const { return parameters.contains(key); }
  // These four throw if the parameter is missing. If a text can't be read as a number or bool, the last three report
  // that, and return 1, 0.25 or false.
  const std::string& GetParam(std::string_view key) const;
  int GetIntParam(std::string_view key) const;
  float GetFloatParam(std::string_view key) const;
  bool GetBoolParam(std::string_view key) const;

  std::string GetOptionalParam(std::string_view key, std::string_view fallback) const;
  // The next three return `fallback` if the parameter is missing. If its text can't be read, the first two throw, and
  // GetOptionalFloatParam returns `fallback`.
  int GetOptionalIntParam(std::string_view key, int fallback) const;
  bool GetOptionalBoolParam(std::string_view key, bool fallback) const;
  float GetOptionalFloatParam(std::string_view key, float fallback) const;

  // Throws if the parameter exists already.
  void AddParam(const std::string& key, std::string text);
  template <class T>
    requires std::is_arithmetic_v<T>
  void AddParam(const std::string& key, T value) {
    AddParam(key, Concat(value));
  }
  void RemoveParam(const std::string& key) { parameters.erase(key); }
  const std::vector<int>& GetRequirementList() const { return requirements; }
  std::string ToString() const;

  // The name of a class that is derived from CutsceneCommand and registered.
  std::string commandName;
  int id = 0;
  // The ids of the commands that must be completed before this one starts.
  std::vector<int> requirements;
  StringStringDictionary parameters;
  // Only used by authoring tools.
  bool IsEditMode = false;
  // If true, the command ends a fast-forward, and the skip button stays hidden until the end of the cutscene.
  bool stopskip = false;
  // True for the last command of each of the story's cutscenes. See Cutscene::CheckIfLastCutsceneCompleted.
  bool IfStuckTask = false;
};
