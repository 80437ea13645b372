#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/devtools/leveltools/MatchLevelCheckSettings.h"

class MyCandyLevelMaster;

// Lets the semi-professional player play the editor's level again and again before the designer's eyes, writes a
// report of the runs and returns to the editor.
class Match3LevelAnalysisManager final : public InjectedBaseManager<Match3LevelAnalysisManager> {
 public:
  static inline Ref<Match3LevelAnalysisManager> Instance;
  static void Describe(Description<Match3LevelAnalysisManager>& type);

  void StartLevelTest(const MatchLevelCheckSettings& settings);
  bool IsTestActive() const { return isTestActive; }
  // OnMatch3LevelComplete and OnMatch3LevelFail act only during a test.
  void OnMatch3LevelComplete() { EndRun(PrototypeRunResultState::Win); }
  void OnMatch3LevelFail() { EndRun(PrototypeRunResultState::Fail); }
  // Ends the test and appends to its report file.
  void OnLevelEvaluationFinish(bool isForced);

  void PlayNextLevel();
  void PlaySettingsOnce(const MatchLevelCheckSettings& settings);
  void StartWithSelectedAI();
  Match3LevelCheckRunReport CreateLevelReportForGivenLevel(PrototypeRunResultState state,
                                                           const MatchLevelCheckSettings& settings) const;
  void WaitingAnimations(Callback<> callback) { Run(WaitToFinishCandyAnimations(std::move(callback))); }
  Routine WaitToFinishCandyAnimations(Callback<> callback);

  void OnCreated() override;
  Routine InitializeManager() override;

 private:
  // A test does not outlast its board.
  void OnActiveSceneChanged(const std::string& previous, const std::string& next);
  void StopTest();
  void BeginRun();
  void EndRun(PrototypeRunResultState state);
  Routine ReportAndPlayNext(PrototypeRunResultState state);
  std::string ReportText() const;

  Ref<MyCandyLevelMaster> CandyLevelMaster;
  bool isTestActive = false;
  bool isInRun = false;
  MatchLevelCheckSettings LevelTestsettings;
  int64_t AutoPlayStartTime = 0;
  int currentPlay = 0;
  std::vector<Match3LevelCheckRunReport> LevelTestReports;
};
