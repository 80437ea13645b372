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

// Decides which level is played, and starts it on the board. Lives as long as the process, while the managers of the
// board live only in the level scene. Levels of all types share the same files: level 12 is the same level for each
// type.
class MyCandyLevelMaster final : public InjectedBaseManager<MyCandyLevelMaster> {
 public:
  using LevelData = std::shared_ptr<CandyLevelData>;
  using LevelType = CandyLevelTypeEnum;

  static inline Ref<MyCandyLevelMaster> Instance;
  static void Describe(Description<MyCandyLevelMaster>& type);

  // Returns the extra level (a "tip" level) if it is the next one. Otherwise returns the player's level, or a random
  // one if the player has already won the last level.
  int GetLevelNumberToLoad();
  bool IsLevelRandom() const;
  int GetMaxLevelCount(LevelType type) const;
  // Returns the downloaded level, or else the cached or the built-in one, or else null. Also starts the download if
  // necessary, for a later call.
  LevelData GetLevelData(int levelNo, LevelType type = LevelType::MainUser) const;
  std::vector<Match3DropTargetItemData> GetTargetsFor(int levelNo, LevelType type = LevelType::MainUser) const;
  // If the level has no data, all boosters are disabled.
  bool IsBoosterDisabled(Match3BoosterType boosterType, int levelNo, LevelType levelType = LevelType::MainUser) const;
  // Asks only about the three boosters that players choose before a level.
  bool IsAnyBoosterDisabled(int levelNo, LevelType levelType = LevelType::MainUser) const;
  bool IsBonusLevel(int level) const;
  // Call this after a win. If the player has already won all levels, draws the next random one.
  void OnLevelComplete();

  // Returns nothing while the catalogue isn't loaded. Then also tries to load it, for a later call.
  std::optional<std::vector<CandyLevelInfo>> GetLevelsInfo(LevelType type);
  int GetDebugLevelCount(LevelType type);
  CandyLevelDifficulty GetLevelDifficulty(int levelNo, LevelType type = LevelType::MainUser) const {
    return levelMap.Get(type, levelNo);
  }
  bool IsHardLevel(int levelNo, LevelType type = LevelType::MainUser) const;
  bool IsSuperHardLevel(int levelNo, LevelType type = LevelType::MainUser) const;
  int GetLevelCollectionVersion() const { return levelInfoCollection ? levelInfoCollection->versionCode : 0; }
  int64_t GetLevelCollectionUpdateTime() const { return levelInfoCollection ? levelInfoCollection->updateTime : 0; }

  // Needs the level scene. If the level has no data, plays a generated level.
  void LoadLevel(int levelNo, const Match3BoosterItemSelection& selectedBoosters, LevelType type = LevelType::MainUser);
  void LoadLevel(int levelNo, LevelType type = LevelType::MainUser) { LoadLevel(levelNo, {}, type); }
  void ReloadCurrentLevel();
  void ResetCurrentLevelData(const Match3BoosterItemSelection& selectedBoosters);
  void LoadLevelFromEditor();
  void LoadTestLevel();
  void GenerateRandomLevel();
  // Every load calls these three functions in this order.
  void ClearAll();
  std::shared_ptr<CandyLevelModelData> PrepareToLevelStructure(const CandyLevelData& levelData);
  void InitMatch3LevelData(const Match3BoosterItemSelection& selectedBoosters = {});
  // Hides the board after a level. Some pieces may go on moving unseen.
  void HideGameBoardInSceen();
  // Hides the board and stops everything on it. Used when the player leaves the level.
  void EndPlay();
  // Call this when the level scene is left. Frees the level and releases its managers.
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
  // The kinds that fall into the running level, with their weights. Part of `currentLevelModel`, and set before the
  // first piece is placed.
  std::shared_ptr<DropCandyItemSetModel> currentDropItemSetModel;
  int currentLevelNo = 0;
  // The boosters with which the running level was started. MyMatch3BoosterManager::InitLevel reads them.
  Match3BoosterItemSelection currentBoosters;
  // The boosters that the player has chosen for the next level.
  Match3BoosterItemSelection selectedBoostersToLoad;
  // If this is set, the level scene plays this level instead of the player's. Only developers' tools and tests set it.
  LevelData editorLevel;
  // If `editorLevel` is set as well, the level scene runs the automatic level checker with these settings.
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
  // The last few random levels. The one at the end is played next.
  std::vector<int> randomLevelNumbers;
  std::map<int, LevelData> CachedLevels;
};
