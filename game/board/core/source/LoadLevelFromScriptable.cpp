/*
 * Finds the data of a level, with a downloaded version going before the built-in file. The handler
 * returns null while it is still fetching, so the first request for a level normally gets the
 * built-in one.
 */
#include "game/board/core/source/LoadLevelFromScriptable.h"

#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"
#include "game/board/core/data/CandyLevelsAllInfo.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/source/LevelLoadFromJsonHandler.h"

namespace {

constexpr int kLevelsPerFolder = 1000;
constexpr int kFolders = 100;

std::string FolderOf(int level) {
  // Levels from 0 to 99999 have a folder; any other number gives an empty folder name.
  if (level < 0 || level >= kFolders * kLevelsPerFolder) return {};
  // Level 1234 gives 1000 and so the folder "1000-1999"; level 999 gives "0-999".
  const int first = level - level % kLevelsPerFolder;
  return Concat(first, "-", first + kLevelsPerFolder - 1);
}

}  // namespace

std::string LoadLevelFromScriptable::PathOf(int level) {
  return Concat(BasicPath, FolderOf(level), "/", Streem, level, GroupName);
}

std::shared_ptr<CandyLevelData> LoadLevelFromScriptable::GetLevel(int level) {
  const Ref<LevelLoadFromJsonHandler> handler = LevelLoadFromJsonHandler::instance;
  const std::shared_ptr<CandyLevelData> downloaded = handler ? handler->GetLevel(level) : nullptr;
  return downloaded ? downloaded : LevelFile::Load(PathOf(level));
}

std::shared_ptr<CandyLevelsAllInfo> LoadLevelFromScriptable::GetLevelInfoCollection() {
  return Assets::Load<CandyLevelsAllInfo>(Concat(BasicPath, LevelInfoFileName));
}
