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

// Looks for the text of every tutorial bubble, in the levels below endAtLevel.
class LevelTutorialFinder final : public Component {
 public:
  static void Describe(Description<LevelTutorialFinder>& type);

  // Takes the English table.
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

// Reports goals whose amount is not the level limit of their piece, in the levels below CheckLevelTo.
class LevelTargetChecker final : public Component {
 public:
  static void Describe(Description<LevelTargetChecker>& type);

  void CheckLevelsForTargetAndDropMismatch();

  int CheckLevelTo = 0;
};

// Finds squares of the top row into which nothing can ever fall.
class CheckForMissingSpawn final : public Component {
 public:
  struct FaultedDataCollection {
    std::shared_ptr<CandyLevelData> Level;
    std::vector<MyBoardItemSquareData> FaultedSquares;
  };

  static void Describe(Description<CheckForMissingSpawn>& type);

  void OnCreated() override;
  // Adds to what it has found before.
  void CheckAllLevels();
  void RecheckFaultyData();
  static std::optional<FaultedDataCollection> GetFaultedData(const std::shared_ptr<CandyLevelData>& level);
  static bool IsPortalPoint(const MyBoardItemSquareData& square, const CandyLevelData& level);
  static bool IsHasObstacle(const MyBoardItemSquareData& square) { return !square.obstaclesItemData.empty(); }

  std::vector<FaultedDataCollection> AllFaultedLevelsData;
  LevelDataList Levels;

 private:
  // How a scene names Levels.
  std::vector<int> levelNumbers;
};

// Gathers the spawn patterns of a level's blocks that make pieces.
class LevelGeneratorTypeFinder final : public Component {
 public:
  static void Describe(Description<LevelGeneratorTypeFinder>& type);

  void OnCreated() override;
  void FindGeneratorTypeSquare();

  std::shared_ptr<CandyLevelData> Level;
  std::vector<CandySpawnPatternTypeData> PatternData;

 private:
  // How a scene names Level.
  int levelNumber = 1;
};

// Loads and counts the built-in levels of the first eight folders.
class UnknownItemCodeFinder final : public Component {
 public:
  struct UnknownCode {
    LevelDataList FoundLevels;
    std::string Code;
  };

  static void Describe(Description<UnknownItemCodeFinder>& type);

  void Find();

  UnknownCode UnknownCodeClass;
  LevelDataList _allLevelList;
};

// These three only carry data.
class LevelNewCandyFinder final : public Component {
 public:
  static void Describe(Description<LevelNewCandyFinder>& type);

  void FindCandyLevels() {}

  int CandyCode = 0;
  LevelDataList AllLevels;
};

class CandyFinderFromLevels final : public Component {};

struct CommonResponse {
  bool error = false;
  std::string message;
};

struct LevelListResponse : CommonResponse {
  std::vector<Level> data;
};
