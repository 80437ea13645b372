#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/board/core/data/CandyLevelMaps.h"
#include "game/board/core/data/Match3DropTargetItemData.h"
#include "game/board/powerups/Match3BoosterItemSelection.h"
#include "game/core/services/InjectedBaseManager.h"

class DataManager;
class DropCandyItemSetModel;
class GameConfigManager;
struct CandyLevelData;
struct CandyLevelModelData;
struct MatchLevelCheckSettings;

// Decides which level is played and turns it into a running board. It lives as long as the process; the managers that
// it clears and initialises live in the level scene. All kinds of level share one numbering of files.
class MyCandyLevelMaster final : public InjectedBaseManager<MyCandyLevelMaster> {
 public:
  using LevelData = std::shared_ptr<CandyLevelData>;
  using LevelType = CandyLevelTypeEnum;

  static inline Ref<MyCandyLevelMaster> Instance;
  static void Describe(Description<MyCandyLevelMaster>& type);

  // The tip level, else a random one once the player has passed the last, else his own.
  int GetLevelNumberToLoad();
  bool IsLevelRandom() const;
  int GetMaxLevelCount(LevelType type) const;
  // Downloaded, else cached, else built in, else none. Asking starts the download for the next time.
  LevelData GetLevelData(int levelNo, LevelType type = LevelType::MainUser) const;
  std::vector<Match3DropTargetItemData> GetTargetsFor(int levelNo, LevelType type = LevelType::MainUser) const;
  // A level without data refuses every booster.
  bool IsBoosterDisabled(Match3BoosterType boosterType, int levelNo, LevelType levelType = LevelType::MainUser) const;
  // Of the three that are chosen before a level.
  bool IsAnyBoosterDisabled(int levelNo, LevelType levelType = LevelType::MainUser) const;
  bool IsBonusLevel(int level) const;
  // After a win: draws the next random level.
  void OnLevelComplete();

  // None while the catalogue is missing; it is then asked for again.
  std::optional<std::vector<CandyLevelInfo>> GetLevelsInfo(LevelType type);
  int GetDebugLevelCount(LevelType type);
  CandyLevelDifficulty GetLevelDifficulty(int levelNo, LevelType type = LevelType::MainUser) const {
    return levelMap.Get(type, levelNo);
  }
  bool IsHardLevel(int levelNo, LevelType type = LevelType::MainUser) const;
  bool IsSuperHardLevel(int levelNo, LevelType type = LevelType::MainUser) const;
  int GetLevelCollectionVersion() const { return levelInfoCollection ? levelInfoCollection->versionCode : 0; }
  int64_t GetLevelCollectionUpdateTime() const { return levelInfoCollection ? levelInfoCollection->updateTime : 0; }

  // Loading a level needs the level scene. A number without data plays a generated level.
  void LoadLevel(int levelNo, const Match3BoosterItemSelection& selectedBoosters, LevelType type = LevelType::MainUser);
  void LoadLevel(int levelNo, LevelType type = LevelType::MainUser) { LoadLevel(levelNo, {}, type); }
  void ReloadCurrentLevel();
  void ResetCurrentLevelData(const Match3BoosterItemSelection& selectedBoosters);
  void LoadLevelFromEditor();
  void LoadTestLevel();
  void GenerateRandomLevel();
  // The three steps of every load.
  void ClearAll();
  std::shared_ptr<CandyLevelModelData> PrepareToLevelStructure(const CandyLevelData& levelData);
  void InitMatch3LevelData(const Match3BoosterItemSelection& selectedBoosters = {});
  // When a level has ended, and when its scene is left.
  void HideGameBoardInSceen();
  // Hides the board, and ends whatever falls, flies or waits on it.
  void EndPlay();
  void DisposeMatch3LevelData();

  bool IsLevelEasy() const { return isEasyMode; }
  bool IsLevelHard() const { return isHardMode; }
  bool IsEditorMode() const { return editorLevel != nullptr; }

  void OnCreated() override;
  bool CanInitialize() override;
  Routine InitializeManager() override;
  Routine PreloadAssets() override;
  void LoadData() override;
  void SaveData(bool isImmediate) override;

  LevelData currentLevelNoData;
  std::shared_ptr<CandyLevelModelData> currentLevelModel;
  // The model's own set; there from before the first piece is placed.
  std::shared_ptr<DropCandyItemSetModel> currentDropItemSetModel;
  int currentLevelNo = 0;
  // What the running level was entered with, for the booster manager's InitLevel.
  Match3BoosterItemSelection currentBoosters;
  // What the player has chosen for the next one.
  Match3BoosterItemSelection selectedBoostersToLoad;
  // When one of these is set, the level scene plays it in place of the player's level.
  LevelData editorLevel;
  std::shared_ptr<MatchLevelCheckSettings> levelTestSettings;

 private:
  void Build(LevelData data);
  void Play(LevelData data, const Match3BoosterItemSelection& selectedBoosters = {});
  void LoadCatalogue();
  void PreCacheLevels(int CacheSize);
  int GetRandomLevelNumber();
  std::pair<int, int> RandomLevelRange() const;

  Ref<GameConfigManager> _gameConfigurationManager;
  Ref<DataManager> _dataManager;
  std::shared_ptr<CandyLevelsAllInfo> levelInfoCollection;
  CandyLevelMapByTypeProvided levelMap;
  bool isEasyMode = false;
  bool isHardMode = false;
  // The recent ones; the last is the one to play.
  std::vector<int> randomLevelNumbers;
  std::map<int, LevelData> CachedLevels;
};
