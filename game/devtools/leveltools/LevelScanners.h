#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/level/difficulty/Level.h"

class Translation;

using LevelDataList = std::vector<std::shared_ptr<CandyLevelData>>;

// Checks that the text of every tutorial bubble exists in English. Checks the levels from `startFromLevel` to
// `endAtLevel` - 1.
class LevelTutorialFinder final : public Component {
 public:
  static void Describe(Description<LevelTutorialFinder>& type);

  // Loads the English texts.
  void OnCreated() override;
  void FindKeyForTutorialsText();

  int startFromLevel = 1;
  int endAtLevel = 8035;
  std::shared_ptr<Translation> translationData;
  std::vector<int> levelFoundWithProblem;
  std::vector<std::string> keyNotFound;
  std::vector<std::string> FoundString;

 private:
  void LookUp(int number, const std::string& key);
};

// Reports goals that ask for more or fewer pieces than the level's limit for this piece. Checks all levels below
// `CheckLevelTo`.
class LevelTargetChecker final : public Component {
 public:
  static void Describe(Description<LevelTargetChecker>& type);

  void CheckLevelsForTargetAndDropMismatch();

  int CheckLevelTo = 0;
};

// Finds squares in the top row that always stay empty, because they have no spawner, no portal and no obstacle.
class CheckForMissingSpawn final : public Component {
 public:
  struct FaultedDataCollection {
    std::shared_ptr<CandyLevelData> Level;
    std::vector<MyBoardItemSquareData> FaultedSquares;
  };

  static void Describe(Description<CheckForMissingSpawn>& type);

  void OnCreated() override;
  // Checks all levels in `Levels`. The results are added to those of earlier calls.
  void CheckAllLevels();
  void RecheckFaultyData();
  static std::optional<FaultedDataCollection> GetFaultedData(const std::shared_ptr<CandyLevelData>& level);
  static bool IsPortalPoint(const MyBoardItemSquareData& square, const CandyLevelData& level);
  static bool IsHasObstacle(const MyBoardItemSquareData& square) { return !square.obstaclesItemData.empty(); }

  std::vector<FaultedDataCollection> AllFaultedLevelsData;
  LevelDataList Levels;

 private:
  // The numbers of the levels that OnCreated loads into `Levels`. The scene sets them.
  std::vector<int> levelNumbers;
};

// Collects the spawn patterns of those blocks in a level that create pieces.
class LevelGeneratorTypeFinder final : public Component {
 public:
  static void Describe(Description<LevelGeneratorTypeFinder>& type);

  void OnCreated() override;
  void FindGeneratorTypeSquare();

  std::shared_ptr<CandyLevelData> Level;
  std::vector<CandySpawnPatternTypeData> PatternData;

 private:
  // The number of the level that OnCreated loads into `Level`. The scene sets it.
  int levelNumber = 1;
};

// Loads the built-in levels from eight folders, and writes to the log how many there are.
class UnknownItemCodeFinder final : public Component {
 public:
  struct UnknownCode {
    LevelDataList FoundLevels;
    std::string Code;
  };

  static void Describe(Description<UnknownItemCodeFinder>& type);

  void Find();

  UnknownCode UnknownCodeClass;
  std::string _level_0_999_path = "_sources/collections/ScriptableLevels/0-999";
  std::string _level_1000_1999_path = "_sources/collections/ScriptableLevels/1000-1999";
  std::string _level_2000_2999_path = "_sources/collections/ScriptableLevels/2000-2999";
  std::string _level_3000_3999_path = "_sources/collections/ScriptableLevels/3000-3999";
  std::string _level_4000_4999_path = "_sources/collections/ScriptableLevels/4000-4999";
  std::string _level_5000_5999_path = "_sources/collections/ScriptableLevels/5000-5999";
  std::string _level_6000_6999_path = "_sources/collections/ScriptableLevels/6000-6999";
  std::string _level_7000_7999_path = "_sources/collections/ScriptableLevels/7000-7999";
  LevelDataList _allLevelList;
};

struct CommonResponse {
  bool error = false;
  std::string message;
};

struct IntListResponse : CommonResponse {
  std::vector<int> data;
};

struct LevelResponse : CommonResponse {
  Level data;
};

struct LevelListResponse : CommonResponse {
  std::vector<Level> data;
};
