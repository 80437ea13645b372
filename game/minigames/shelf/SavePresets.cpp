/*
 * Builds the paths of presets, and finds and deletes the files behind them. A path is the folder,
 * a prefix for the type and the name. GetPresetName takes the prefix off again, so a listed name
 * can be passed to the other methods with the same type.
 */
#include "game/minigames/shelf/SavePresets.h"

#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "game/minigames/kit/save/SaveController.h"

namespace tilematch {

std::string SavePresets::GetSavePath() { return SaveController::SAVE_FILE_NAME; }

// The name "boss" gives "SavePresets/savePreset_boss" for Custom and "SavePresets/levelboss" for
// Level.
std::string SavePresets::GetPresetPath(std::string_view name, SavePresetType type) {
  return Concat(PRESET_FOLDER_PREFIX, GetPresetPrefix(type), name);
}

std::string SavePresets::GetPresetPrefix(SavePresetType type) {
  return type == SavePresetType::Custom ? PRESET_PREFIX : FirstCharacterToLower(EnumName(type));
}

std::string SavePresets::GetPresetName(std::string_view path, std::string_view prefix) {
  // Without a slash, rfind returns npos, and adding 1 wraps it to 0, so the whole text is kept.
  std::string name(path.substr(path.rfind('/') + 1));
  if (const size_t at = name.find(prefix); at != name.npos) name.erase(at, prefix.size());
  return name;
}

bool SavePresets::IsSaveExist(std::string_view name, SavePresetType type) {
  return UserFiles::Exists(GetPresetPath(name, type));
}

std::vector<std::string> SavePresets::GetAllSaveNames(SavePresetType type) {
  const std::string prefix = GetPresetPrefix(type);
  std::vector<std::string> names;
  for (const std::string& file : UserFiles::List(GetDirectoryPath())) {
    if (file.find(prefix) != file.npos) names.push_back(GetPresetName(file, prefix));
  }
  return names;
}

void SavePresets::RemoveSave(std::string_view name, SavePresetType type) {
  UserFiles::Delete(GetPresetPath(name, type));
  saveDataMofied = true;
}

std::string SavePresets::FirstCharacterToLower(std::string text) {
  // The cast matters because tolower is not defined for negative characters.
  if (!text.empty()) text[0] = char(std::tolower(uint8_t(text[0])));
  return text;
}

}  // namespace tilematch
