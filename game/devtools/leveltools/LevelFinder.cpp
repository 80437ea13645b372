#include "game/devtools/leveltools/LevelFinder.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"

REGISTER(LevelFinder);

namespace {

constexpr char kFound[] = "Found In Level : ";

std::vector<ObstacleItemType*> ObstaclesOf(CandyLevelData& level) {
  std::vector<ObstacleItemType*> kinds;
  for (MyBoardItemSquareData& square : level.squaresItem) {
    for (BoardCandyObstacleItemData& obstacle : square.obstaclesItemData) kinds.push_back(&obstacle.obstacleType);
  }
  return kinds;
}

template <class Entry>
void NoteDebut(std::vector<Entry>& debuts, std::string Entry::* kind, const std::string& name, int number) {
  if (std::ranges::count(debuts, name, kind) == 0) debuts.push_back({name, number});
}

// Reads a level without the checks of LevelFile, which would refuse unknown kinds of obstacles.
// OnButtonClick_FindNullObstacleTypes searches for exactly those.
std::shared_ptr<CandyLevelData> Fetch(int number) {
  const std::string path = LoadLevelFromScriptable::PathOf(number);
  auto level = std::make_shared<CandyLevelData>();
  if (Assets::Exists<std::string>(path) && Json::ReadInto(*level, *Assets::Load<std::string>(path))) return level;
  return nullptr;
}

bool HasJamCups(const CandyLevelData& level) {
  return std::ranges::count(level.squareGroupBlocks, SquareGroupBlockType::JamCupsBlock,
                            &SquareGroupBlockData::SquareGroupBlockType) > 0;
}

}  // namespace

void ObstacleLevelData::Describe(Description<ObstacleLevelData>& type) {
  type.Field("obstacleItemType", &ObstacleLevelData::obstacleItemType).Field("level", &ObstacleLevelData::level);
}

void BlockLevelData::Describe(Description<BlockLevelData>& type) {
  type.Field("blockItemType", &BlockLevelData::blockItemType).Field("level", &BlockLevelData::level);
}

void LevelExportData::Describe(Description<LevelExportData>& type) {
  type.Field("obstacleItemLevelMap", &LevelExportData::obstacleItemLevelMap)
      .Field("blockItemLevelMap", &LevelExportData::blockItemLevelMap);
}

void LevelFinder::Describe(Description<LevelFinder>& type) {
  using Self = LevelFinder;
  type.Field("startFromLevel", &Self::startFromLevel)
      .Field("endAtLevel", &Self::endAtLevel)
      .Field("findObscaleTarget", &Self::findObscaleTarget)
      .Field("findObscale", &Self::findObscale)
      .Field("convertObstacleTypeFrom", &Self::convertObstacleTypeFrom)
      .Field("convertObstacleTypeTo", &Self::convertObstacleTypeTo)
      .Call("FindLevels", &Self::OnButtonClick_FindLevels)
      .Call("ExportJson", &Self::ExportJson)
      .Call("FindObstacleTarget", &Self::OnButtonClick_FindObstacleTarget)
      .Call("FindObstacleTypes", &Self::OnButtonClick_FindObstacleTypes)
      .Call("FindNullObstacleTypes", &Self::OnButtonClick_FindNullObstacleTypes)
      .Call("FindPortals", &Self::OnButtonClick_FindPortals)
      .Call("FindJamCups", &Self::OnButtonClick_FindJamCups)
      .Call("ConvertObstacleTypes", &Self::OnButtonClick_ConvertObstacleTypes);
}

void LevelFinder::Walk(const std::function<bool(int, CandyLevelData&)>& visit) {
  for (int number = startFromLevel; number <= endAtLevel; ++number) {
    std::shared_ptr<CandyLevelData>& level = loaded[number];
    if (!level) level = Fetch(number);
    if (!level || visit(number, *level)) break;
  }
  Log::Info("Fin");
}

void LevelFinder::FindAll(const std::function<bool(CandyLevelData&)>& fits, std::string_view words) {
  Walk([&](int number, CandyLevelData& level) {
    if (fits(level)) Log::Info(words, number);
    return false;
  });
}

void LevelFinder::FindFirst(bool (*fits)(const CandyLevelData&), std::string_view words) {
  levelExportData = {};
  Walk([&](int number, const CandyLevelData& level) {
    if (!fits(level)) return false;
    Log::Info(words, number);
    return true;
  });
}

void LevelFinder::OnButtonClick_FindLevels() {
  levelExportData = {};
  Walk([this](int number, CandyLevelData& level) {
    for (const ObstacleItemType* const kind : ObstaclesOf(level))
      NoteDebut(levelExportData.obstacleItemLevelMap, &ObstacleLevelData::obstacleItemType, EnumName(*kind), number);
    for (const SquareGroupBlockData& block : level.squareGroupBlocks)
      NoteDebut(levelExportData.blockItemLevelMap, &BlockLevelData::blockItemType, EnumName(block.SquareGroupBlockType),
                number);
    return false;
  });
}

void LevelFinder::ExportJson() const { Log::Info(Json::Write(levelExportData)); }

void LevelFinder::OnButtonClick_FindObstacleTarget() {
  const auto hasGoal = [this](const CandyLevelData& level) {
    return std::ranges::count(level.targetItems, findObscaleTarget, &Match3DropTargetItemData::type) > 0;
  };
  FindAll(hasGoal, kFound);
}

void LevelFinder::OnButtonClick_FindObstacleTypes() {
  const auto isSought = [this](const ObstacleItemType* kind) { return int(*kind) == findObscale; };
  FindAll([&](CandyLevelData& level) { return std::ranges::any_of(ObstaclesOf(level), isSought); }, kFound);
}

void LevelFinder::OnButtonClick_FindNullObstacleTypes() {
  Walk([](int number, CandyLevelData& level) {
    for (const ObstacleItemType* const kind : ObstaclesOf(level)) {
      if (std::ranges::count(EnumEntriesOf(*kind), int(*kind), &EnumEntry::value) == 0)
        Log::Info(kFound, number, " - ", int(*kind));
    }
    return false;
  });
}

void LevelFinder::OnButtonClick_FindPortals() {
  FindFirst([](const CandyLevelData& level) { return !level.candyPortalData.empty(); }, "Portal Start Lvl : ");
}

void LevelFinder::OnButtonClick_FindJamCups() { FindFirst(HasJamCups, "JamCups Start Lvl : "); }

void LevelFinder::OnButtonClick_ConvertObstacleTypes() {
  const auto convert = [this](CandyLevelData& level) {
    bool changed = false;
    for (ObstacleItemType* const kind : ObstaclesOf(level)) {
      if (int(*kind) != convertObstacleTypeFrom) continue;
      *kind = ObstacleItemType(convertObstacleTypeTo);
      changed = true;
    }
    return changed;
  };
  FindAll(convert, "Change in LEvel : ");
}
