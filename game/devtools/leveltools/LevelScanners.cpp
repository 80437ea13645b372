#include "game/devtools/leveltools/LevelScanners.h"

#include <algorithm>
#include <span>
#include "engine/files/Assets.h"
#include "engine/objects/Log.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/shell/localisation/Translation.h"

REGISTER(LevelTutorialFinder);
REGISTER(LevelTargetChecker);
REGISTER(CheckForMissingSpawn);
REGISTER(LevelGeneratorTypeFinder);
REGISTER(UnknownItemCodeFinder);

using LoadLevelFromScriptable::GetLevel;

namespace {

std::span<const MyBoardItemSquareData> LastSquares(const CandyLevelData& level, int count) {
  return std::span(level.squaresItem).last(std::min(size_t(count), level.squaresItem.size()));
}

bool LacksSpawn(const MyBoardItemSquareData& square) { return !square.spawn && square.squareType == SquareEnum::Base; }

bool IsUnfed(const MyBoardItemSquareData& square, const CandyLevelData& level) {
  return LacksSpawn(square) && !CheckForMissingSpawn::IsPortalPoint(square, level) &&
         !CheckForMissingSpawn::IsHasObstacle(square);
}

}  // namespace

void LevelTutorialFinder::Describe(Description<LevelTutorialFinder>& type) {
  type.Field("startFromLevel", &LevelTutorialFinder::startFromLevel)
      .Field("endAtLevel", &LevelTutorialFinder::endAtLevel)
      .Call("FindKeyForTutorialsText", &LevelTutorialFinder::FindKeyForTutorialsText);
}

void LevelTutorialFinder::OnCreated() { translationData = Translation::Load("en"); }

void LevelTutorialFinder::FindKeyForTutorialsText() {
  Log::Info("Editor Start Find!");
  if (!translationData) return Log::Error("LevelTutorialFinder has no translationData");
  translationData->AfterLoad();
  levelFoundWithProblem.clear();
  keyNotFound.clear();
  FoundString.clear();
  for (int number = startFromLevel; number < endAtLevel; ++number) {
    const auto level = GetLevel(number);
    if (!level) {
      Log::Info("Cant Find level data for ", number, " , Level!");
      break;
    }
    for (const TutorialBaseData& step : level->tutorialBaseData) {
      if (!step.bubbleTranslationKey.empty()) LookUp(number, step.bubbleTranslationKey);
    }
  }
  Log::Info("Editor End Find!");
}

void LevelTutorialFinder::LookUp(int number, const std::string& key) {
  const std::string text = translationData->GetLocalizedString(key);
  if (!text.empty() && text != key) {
    FoundString.push_back(text);
    return Log::Info("Working Find Key Level :", number, " , Key :", key, " , string :", text);
  }
  levelFoundWithProblem.push_back(number);
  keyNotFound.push_back(key);
  Log::Info("Cant Find Key Level :", number, " , Key :", key);
}

void LevelTargetChecker::Describe(Description<LevelTargetChecker>& type) {
  type.Field("CheckLevelTo", &LevelTargetChecker::CheckLevelTo)
      .Call("CheckLevelsForTargetAndDropMismatch", &LevelTargetChecker::CheckLevelsForTargetAndDropMismatch);
}

void LevelTargetChecker::CheckLevelsForTargetAndDropMismatch() {
  for (int number = 1; number < CheckLevelTo; ++number) {
    const auto level = GetLevel(number);
    if (!level) return Log::Error("There is no level ", number);
    for (const DropCandyItemLimitData& limit : level->limitBoardItemData.dropItemLimitsData) {
      // With a negative limit, the level can have any number of these pieces.
      if (limit.levelLimit < 0) continue;
      for (const auto& [goal, amount] : level->targetItems) {
        if (EnumName(goal) == EnumName(limit.dropType) && amount != limit.levelLimit)
          Log::Error("Goal Problem", level->name);
      }
    }
  }
}

void CheckForMissingSpawn::Describe(Description<CheckForMissingSpawn>& type) {
  type.Field("Levels", &CheckForMissingSpawn::levelNumbers)
      .Call("CheckAllLevels", &CheckForMissingSpawn::CheckAllLevels)
      .Call("RecheckFaultyData", &CheckForMissingSpawn::RecheckFaultyData);
}

void CheckForMissingSpawn::OnCreated() {
  for (const int number : levelNumbers) Levels.push_back(GetLevel(number));
}

void CheckForMissingSpawn::CheckAllLevels() {
  for (const auto& level : Levels) {
    if (!level) return Log::Error("One of the levels to check is missing");
    if (const auto faulted = GetFaultedData(level)) AllFaultedLevelsData.push_back(*faulted);
  }
  for (const auto& [level, squares] : AllFaultedLevelsData)
    Log::Info(level->name, ": ", squares.size(), " unfed squares");
}

std::optional<CheckForMissingSpawn::FaultedDataCollection> CheckForMissingSpawn::GetFaultedData(
    const std::shared_ptr<CandyLevelData>& level) {
  FaultedDataCollection faulted{level};
  for (const MyBoardItemSquareData& square : LastSquares(*level, level->boardWidth)) {
    if (LacksSpawn(square)) Log::Error("Checked : ", square.x, "  ", square.y);
    if (IsUnfed(square, *level)) faulted.FaultedSquares.push_back(square);
  }
  return faulted.FaultedSquares.empty() ? std::nullopt : std::optional(faulted);
}

bool CheckForMissingSpawn::IsPortalPoint(const MyBoardItemSquareData& square, const CandyLevelData& level) {
  return std::ranges::any_of(level.candyPortalData, [&](const MyCandyPortalData& portal) {
    return (portal.inX == square.x && portal.inY == square.y) || (portal.outX == square.x && portal.outY == square.y);
  });
}

void CheckForMissingSpawn::RecheckFaultyData() {
  for (const FaultedDataCollection& faulted : AllFaultedLevelsData) {
    const CandyLevelData& level = *faulted.Level;
    for (const MyBoardItemSquareData& square : LastSquares(level, level.boardHeight)) {
      const bool isOnEdge = square.x == level.boardHeight - 1 || square.y == level.boardWidth - 1;
      if (isOnEdge && IsUnfed(square, level)) Log::Error("SSSSs");
    }
  }
}

void LevelGeneratorTypeFinder::Describe(Description<LevelGeneratorTypeFinder>& type) {
  type.Field("Level", &LevelGeneratorTypeFinder::levelNumber)
      .Call("FindGeneratorTypeSquare", &LevelGeneratorTypeFinder::FindGeneratorTypeSquare);
}

void LevelGeneratorTypeFinder::OnCreated() { Level = GetLevel(levelNumber); }

void LevelGeneratorTypeFinder::FindGeneratorTypeSquare() {
  if (!Level) return Log::Error("There is no level ", levelNumber);
  for (const SquareGroupBlockData& block : Level->squareGroupBlocks) {
    const auto& pattern = block.spawnPatternData;
    if (pattern && (pattern->isGenerator || !pattern->patternItems.empty())) PatternData.push_back(*pattern);
  }
  Log::Info(PatternData.size(), " generating patterns");
}

void UnknownItemCodeFinder::Describe(Description<UnknownItemCodeFinder>& type) {
  using Finder = UnknownItemCodeFinder;
  type.Field("_level_0_999_path", &Finder::_level_0_999_path)
      .Field("_level_1000_1999_path", &Finder::_level_1000_1999_path)
      .Field("_level_2000_2999_path", &Finder::_level_2000_2999_path)
      .Field("_level_3000_3999_path", &Finder::_level_3000_3999_path)
      .Field("_level_4000_4999_path", &Finder::_level_4000_4999_path)
      .Field("_level_5000_5999_path", &Finder::_level_5000_5999_path)
      .Field("_level_6000_6999_path", &Finder::_level_6000_6999_path)
      .Field("_level_7000_7999_path", &Finder::_level_7000_7999_path)
      .Call("Find", &Finder::Find);
}

void UnknownItemCodeFinder::Find() {
  _allLevelList.clear();
  for (const std::string& folder :
       {_level_0_999_path, _level_1000_1999_path, _level_2000_2999_path, _level_3000_3999_path, _level_4000_4999_path,
        _level_5000_5999_path, _level_6000_6999_path, _level_7000_7999_path}) {
    for (const std::string& path : Assets::Paths<std::string>(folder)) {
      if (auto level = LevelFile::Load(path)) _allLevelList.push_back(level);
    }
  }
  Log::Info("Found total levels ", _allLevelList.size());
}
