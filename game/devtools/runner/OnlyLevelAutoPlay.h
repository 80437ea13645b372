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

// Lets one automatic player play level after level, with up to ten extra chances each. It leaves a status file and
// screenshots below `saveLocation` in the data folder. A level is skipped when it takes too long or no move comes.
class OnlyLevelAutoPlay final : public Component {
 public:
  static inline Ref<OnlyLevelAutoPlay> Instance;
  // The developer's choices, which outlast the scene of one level.
  static inline bool IsAutoPlay = false;
  static inline PlayerType _PlayerType = PlayerType::Begginner;
  static inline int TimeScale = 1;

  static void Describe(Description<OnlyLevelAutoPlay>& type);
  static bool IsOn() { return Instance && Instance->ModuleFunctional && IsAutoPlay; }

  // For the developer's controls.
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
  // The action runs once, in place of the next moving on.
  void SetLevelFinishAction(Callback<> action) { actionToCallOnLevelFinish = std::move(action); }

  void RegisterLastPerformedMoveTime();
  void CheckForAutoPlayModule(bool isExtraChance);
  void TakenExtraChance();
  void MoveToNextLevel(bool isLevelCompleted, bool IsSkipLevel);
  void SkippStuckLevel();
  void StopAutoPlayLevels();
  void CallAutoPlayFinishAction() { std::exchange(actionToCallOnLevelFinish, {})(); }
  void Dispose();

  // All records of the runner's own status file.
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
  // Moments of real time: the level's start; the earliest next moving on and next write; the next move's deadline.
  double LastRealTime = 0;
  double LastCall = 0;
  double LastCall2 = 0;
  double LastPerformedMoveRealTime = 0;
  bool IsObserveMoveOn = false;
  // Requests, which the next update serves.
  bool StartModule = false;
  bool StopModule = false;
  Tween StuckTween;
  Running starting;
  Callback<> actionToCallOnLevelFinish;
};

// Jumps to the level after a given one.
class AutoPlaySupporter final : public Component {
 public:
  static inline Ref<AutoPlaySupporter> Instance;

  void PlayNextLevel(int Level);

  void OnCreated() override { Instance = this; }
};
