#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/devtools/leveltools/MatchLevelCheckSettings.h"

class MyCandyLevelMaster;

// Lets the semi-professional automatic player play one level several times, while the level's designer watches. Then
// writes a report and returns to the designer's scene.
class Match3LevelAnalysisManager final : public InjectedBaseManager<Match3LevelAnalysisManager> {
 public:
  static inline Ref<Match3LevelAnalysisManager> Instance;
  static void Describe(Description<Match3LevelAnalysisManager>& type);

  void StartLevelTest(const MatchLevelCheckSettings& settings);
  bool IsTestActive() const { return isTestActive; }
  // The board calls these two when a level has ended. They do nothing if no test is running.
  void OnMatch3LevelComplete() { EndRun(PrototypeRunResultState::Win); }
  void OnMatch3LevelFail() { EndRun(PrototypeRunResultState::Fail); }
  // Ends the test and writes the report. `isForced` means that the designer has ended the test early. The name of the
  // report then says so.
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
  // Ends the test if the level scene is left.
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
