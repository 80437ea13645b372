#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

enum class Match3TargetItemEnum;
struct CandyLevelData;

struct ObstacleLevelData {
  static void Describe(Description<ObstacleLevelData>& type);

  std::string obstacleItemType;
  int level = 0;
};

struct BlockLevelData {
  static void Describe(Description<BlockLevelData>& type);

  std::string blockItemType;
  int level = 0;
};

// The first level in which each kind of obstacle or block appears.
struct LevelExportData {
  static void Describe(Description<LevelExportData>& type);

  std::vector<ObstacleLevelData> obstacleItemLevelMap;
  std::vector<BlockLevelData> blockItemLevelMap;
};

// Searches the levels from `startFromLevel` to `endAtLevel`, and writes what it finds to the log. Stops at the first
// level that is missing.
class LevelFinder final : public Component {
 public:
  static void Describe(Description<LevelFinder>& type);

  void OnButtonClick_FindLevels();
  void ExportJson() const;
  void OnButtonClick_FindObstacleTarget();
  void OnButtonClick_FindObstacleTypes();
  void OnButtonClick_FindNullObstacleTypes();
  void OnButtonClick_FindPortals();
  void OnButtonClick_FindJamCups();
  // Replaces one kind of obstacle by another. This only changes the loaded levels, not their files.
  void OnButtonClick_ConvertObstacleTypes();

  int startFromLevel = 1;
  int endAtLevel = 8035;
  LevelExportData levelExportData;
  Match3TargetItemEnum findObscaleTarget{};
  int findObscale = 0;
  int convertObstacleTypeFrom = 0;
  int convertObstacleTypeTo = 0;
  // The levels that have been read so far, by their numbers. They include the changes of
  // OnButtonClick_ConvertObstacleTypes.
  std::map<int, std::shared_ptr<CandyLevelData>> loaded;

 private:
  // Calls `visit` for one level after the other, until it returns true.
  void Walk(const std::function<bool(int number, CandyLevelData& level)>& visit);
  void FindAll(const std::function<bool(CandyLevelData&)>& fits, std::string_view words);
  void FindFirst(bool (*fits)(const CandyLevelData&), std::string_view words);
};
