/*
 * Holds the naming scheme of the presets: constants for the folder and the prefix, and static
 * functions that join them into paths. No instance is needed, and the one shared variable is a
 * flag for changes.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"

namespace tilematch {

// The name of Level becomes part of the file names, so renaming it changes which files are found.
// Custom uses PRESET_PREFIX instead.
NAMED_ENUM(SavePresetType, Custom, Level);

// Finds and deletes named copies of the save, which developers put into the data folder. All paths are relative to that
// folder.
class SavePresets {
 public:
  static constexpr char PRESET_PREFIX[] = "savePreset_";
  static constexpr char PRESET_FOLDER_PREFIX[] = "SavePresets/";
  static constexpr char PRESETS_ORDER_FILE[] = "presetsOrderFile";
  static constexpr char PRESETS_FOLDER_NAME[] = "SavePresets";
  // RemoveSave sets this, whether or not there was a file to delete.
  static inline bool saveDataMofied = false;

  static std::string GetSavePath();
  static std::string GetDirectoryPath() { return PRESETS_FOLDER_NAME; }
  static std::string GetPresetPath(std::string_view name, SavePresetType type);
  static std::string GetOrderFilePath() { return std::string(PRESET_FOLDER_PREFIX) + PRESETS_ORDER_FILE; }
  static std::string GetPresetPrefix(SavePresetType type);
  static std::string GetPresetName(std::string_view path, std::string_view prefix);
  static bool IsSaveExist(std::string_view name, SavePresetType type);
  static std::vector<std::string> GetAllSaveNames(SavePresetType type);
  static void RemoveSave(std::string_view name, SavePresetType type);
  static std::string FirstCharacterToLower(std::string text);
};

}  // namespace tilematch
