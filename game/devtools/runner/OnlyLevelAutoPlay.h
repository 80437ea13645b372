#pragma once

#include <set>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/time/Routine.h"
#include "game/devtools/runner/LevelStatusRecord.h"

NAMED_ENUM(PlayerType, Begginner, SemiPro, ProPlayer, AgressivePlayer);

enum class LevelStatus { LevelStart, CompletedLevels, FailedLevels, SkipLevel };

// Lets an automatic player play level after level, with up to ten extra chances in each. Writes a status file and
// screenshots to the folder `saveLocation` in the data folder. Skips a level if it takes too long, or if no move is
// made for some seconds.
class OnlyLevelAutoPlay final : public Component {
 public:
  static inline Ref<OnlyLevelAutoPlay> Instance;
  // The developer's settings. These three are static, because the level scene is loaded again between levels.
  static inline bool IsAutoPlay = false;
  static inline PlayerType _PlayerType = PlayerType::Begginner;
  static inline int TimeScale = 1;

  static void Describe(Description<OnlyLevelAutoPlay>& type);
  static bool IsOn() { return Instance && Instance->ModuleFunctional && IsAutoPlay; }

  void SwitchAutoPlay(bool on);
  void SetTimeScale(int scale) { TimeScale = scale; }
  void SetPlayerType(PlayerType type) { _PlayerType = type; }
  void SetSaveLocation(std::string folder) { saveLocation = std::move(folder); }
  void StartModuleNow();
  void RefreshModule() { StartModule = true; }
  void StopModuleNow();
  void NextLevelNow();
  void StartBeginnerPlay();
  void StartSemiProPlay();
  void StartProPlay();
  void StartAggressivePlay();
  void UpdateTimescale();
  void ResetData() { Dispose(); }
  // Runs this action once, when the current level has ended. The runner then doesn't go on to the next level.
  void SetLevelFinishAction(Callback<> action) { actionToCallOnLevelFinish = std::move(action); }

  void RegisterLastPerformedMoveTime();
  void CheckForAutoPlayModule(bool isExtraChance);
  void TakenExtraChance();
  void MoveToNextLevel(bool isLevelCompleted, bool IsSkipLevel);
  void SkippStuckLevel();
  void StopAutoPlayLevels();
  void CallAutoPlayFinishAction() { std::exchange(actionToCallOnLevelFinish, {})(); }
  void Dispose();

  // Returns the records in the status file. Ignores `playerType`: the file is always that of the selected player.
  std::vector<LevelStatusRecord> GetFileData(PlayerType playerType) const;
  void SaveLevelToFile();
  void SaveStatusData();
  void TaskScreenShot(const std::string& FileName, LevelStatus status) const;
  void StartLevelScreenShot() const;

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDisabled() override { _GameExtraChanceTaken = {}; }

  int ExtraChanceTakenCounter = 0;

 private:
  static inline std::set<int> AddedLevels;
  static inline LevelStatusRecord _GameExtraChanceTaken;

  Routine StartPlayer();
  void LoadNextLevel();
  std::string PathOf(std::string_view suffix) const;

  bool ModuleFunctional = false;
  std::string saveLocation;
  std::string FilePrefix;
  // In seconds.
  int MaxTimeForALevelToPlay = 200;
  bool IsLevelCompleted = false;
  // Times in real seconds since the game was started:
  //   LastRealTime: the start of the current level
  //   LastCall: the earliest time for going on to the next level
  //   LastCall2: the earliest time for writing the status file again
  //   LastPerformedMoveRealTime: the latest time for the next move, after which the level is skipped
  double LastRealTime = 0;
  double LastCall = 0;
  double LastCall2 = 0;
  double LastPerformedMoveRealTime = 0;
  bool IsObserveMoveOn = false;
  // Requests for the next OnUpdate, which also resets them. `StartModule` starts the time limit for the level, and
  // `StopModule` stops the automatic player.
  bool StartModule = false;
  bool StopModule = false;
  Tween StuckTween;
  Running starting;
  Callback<> actionToCallOnLevelFinish;
};

// Loads the level scene with the level that follows the given one.
class AutoPlaySupporter final : public Component {
 public:
  static inline Ref<AutoPlaySupporter> Instance;

  void PlayNextLevel(int Level);

  void OnCreated() override { Instance = this; }
};
