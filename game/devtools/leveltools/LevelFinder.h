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

// The first level of each kind.
struct LevelExportData {
  static void Describe(Description<LevelExportData>& type);

  std::vector<ObstacleLevelData> obstacleItemLevelMap;
  std::vector<BlockLevelData> blockItemLevelMap;
};

// Searches a range of levels, up to the first that is missing, and tells the log.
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
  // Changes the loaded levels, and saves nothing.
  void OnButtonClick_ConvertObstacleTypes();

  int startFromLevel = 1;
  int endAtLevel = 8035;
  LevelExportData levelExportData;
  Match3TargetItemEnum findObscaleTarget{};
  int findObscale = 0;
  int convertObstacleTypeFrom = 0;
  int convertObstacleTypeTo = 0;
  // The levels that it has seen, with their changes.
  std::map<int, std::shared_ptr<CandyLevelData>> loaded;

 private:
  // Until `visit` answers true.
  void Walk(const std::function<bool(int number, CandyLevelData& level)>& visit);
  void FindAll(const std::function<bool(CandyLevelData&)>& fits, std::string_view words);
  void FindFirst(bool (*fits)(const CandyLevelData&), std::string_view words);
};
