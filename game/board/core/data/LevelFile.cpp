/*
 * Turns the text of a level into a checked CandyLevelData, or leaves it reset when reading or
 * checking fails.
 */
#include "game/board/core/data/LevelFile.h"

#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/data/LevelCheck.h"

bool LevelFile::Read(CandyLevelData& level, std::string_view json) {
  level.Clean();
  // Check runs only on text that could be read.
  const std::optional<std::string> problem =
      Json::ReadInto(level, json) ? Check(level) : Concat("unreadable: ", Json::Error());
  if (!problem) return true;
  Log::Error("Level file ", level.name, " refused: ", *problem);
  level.Clean();
  return false;
}

std::shared_ptr<CandyLevelData> LevelFile::Load(std::string_view path) {
  const auto text = Assets::Load<std::string>(path);
  if (!text) return nullptr;
  auto level = std::make_shared<CandyLevelData>();
  // Set before Read, which keeps the name and logs it. Without a slash, rfind returns npos and
  // adding 1 wraps to 0, so the whole path becomes the name.
  level->name = path.substr(path.rfind('/') + 1);
  return Read(*level, *text) ? level : nullptr;
}

std::optional<std::string> LevelFile::Check(CandyLevelData& level) {
  LevelCheck::CutToFit(level);
  return LevelCheck(level).FirstProblem();
}
