/*
 * Runs a level over and over with the automatic player and collects one report row per ended play.
 * Control goes round in a loop: PlayNextLevel starts a play, BeginRun loads the level, the board
 * reports the end through EndRun, and ReportAndPlayNext stores the row and calls PlayNextLevel
 * again. When the requested number of plays is done, the rows are written to a file.
 * `isTestActive` spans the whole test, while `isInRun` spans a single play from BeginRun to its
 * first reported end.
 */
#include "game/devtools/leveltools/Match3LevelAnalysisManager.h"

#include <filesystem>
#include <fstream>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/app/SceneNames.h"
#include "game/core/time/Timestamp.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "game/level/leave/LevelExit.h"

REGISTER(Match3LevelAnalysisManager);

namespace {

constexpr float kPollSeconds = 0.5f;

// `goal` counts from 0. A level with a single goal gives 0 for goal 1, so in the report a missing
// goal looks the same as one on which nothing was achieved.
float DoneRatioOf(size_t goal) {
  const std::vector<GoalModelPtr>& goals = Match3MyTargetItemManager::Instance->currentItembaseTargetsItem;
  return goal < goals.size() ? Match3LogManager::Instance->GetTargetDoneRatio(*goals[goal]) : 0;
}

// Replaces slashes, because a label with slashes would write the report into another folder.
std::string Plain(std::string_view word) { return Strings::Replace(Strings::Replace(word, "/", "_"), "\\", "_"); }

}  // namespace

void Match3LevelAnalysisManager::Describe(Description<Match3LevelAnalysisManager>& type) {
  type.Inject(&Match3LevelAnalysisManager::CandyLevelMaster);
}

void Match3LevelAnalysisManager::OnCreated() {
  Instance = this;
  Scenes::OnActiveChanged.Add(this, &Match3LevelAnalysisManager::OnActiveSceneChanged);
}

// Leaving the level scene during a test drops it without a report. After a normal end nothing
// happens here, because OnLevelEvaluationFinish has already cleared `isTestActive` before the
// scene is left.
void Match3LevelAnalysisManager::OnActiveSceneChanged(const std::string& previous, const std::string&) {
  if (isTestActive && previous == SceneNames::kLevel) StopTest();
}

void Match3LevelAnalysisManager::StopTest() {
  // The clock is reset only if a test was active, so a call without a test leaves a speed set
  // elsewhere alone.
  if (std::exchange(isTestActive, false)) Clock::SetScale(1);
  // From here on, EndRun ignores a win or a fail that the board still reports.
  isInRun = false;
  StopAll();
}

Routine Match3LevelAnalysisManager::InitializeManager() {
  co_await WaitForAssets();
  SetManagerReady();
}

// Keeps its own copy of the settings, so changes that the caller makes later don't affect the
// running test. Rows of the previous test are kept until this point.
void Match3LevelAnalysisManager::StartLevelTest(const MatchLevelCheckSettings& settings) {
  LevelTestReports.clear();
  LevelTestsettings = settings;
  currentPlay = 0;
  AutoPlayStartTime = Timestamp::GetServerTimeInSeconds();
  isTestActive = true;
  PlayNextLevel();
}

// With a repeat amount of 3, the first three calls start plays 1, 2 and 3, and the fourth writes
// the report and returns to the editor. With 0, the first call already writes a report, which then
// has no rows.
void Match3LevelAnalysisManager::PlayNextLevel() {
  if (currentPlay < LevelTestsettings.AIautoPlayRepeatAmount) {
    ++currentPlay;
    PlaySettingsOnce(LevelTestsettings);
    return Log::Info("[PROTOTYPE] Run: ", currentPlay);
  }
  OnLevelEvaluationFinish(false);
  LevelExit::ReturnToEditor();
}

void Match3LevelAnalysisManager::PlaySettingsOnce(const MatchLevelCheckSettings& settings) {
  Clock::SetScale(settings.timeScale);
  // The board may still be moving from the previous play, so the level is loaded only once the
  // board is at rest.
  WaitingAnimations({this, &Match3LevelAnalysisManager::BeginRun});
}

Routine Match3LevelAnalysisManager::WaitToFinishCandyAnimations(Callback<> callback) {
  while (BoardRest::IsBusy()) co_await Seconds(kPollSeconds);
  callback();
}

void Match3LevelAnalysisManager::BeginRun() {
  CandyLevelMaster->LoadLevelFromEditor();
  // Must be set for every play, because EndRun clears it and accepts a result only while it is
  // set.
  isInRun = true;
  const Match3CandyDebugManager& panel = *Match3CandyDebugManager::Instance;
  panel._testingModeOverlayUI->SetActive(true);
  panel._testingModeOverlayTextUI->SetText(Concat(currentPlay, "/", LevelTestsettings.AIautoPlayRepeatAmount));
  // With several boards, the automatic player starts only when the callback of their opening
  // animation comes. With one board it starts at once.
  if (!MyBoardManager::Instance->IsMultipleBoard()) return StartWithSelectedAI();
  MyBoardManager::Instance->StartMultipleBoardAnimation({this, &Match3LevelAnalysisManager::StartWithSelectedAI});
}

void Match3LevelAnalysisManager::StartWithSelectedAI() {
  // Runs after BeginRun has loaded the level, so the limit applies to the level that is about to
  // be played.
  if (LevelTestsettings.maximumMoves > 0)
    Match3LimitsDataManager::Instance->SetMovesLeft(LevelTestsettings.maximumMoves);
  Match3AIAutoPlayer::Instance->StartSemiProAutoPlayModule();
}

void Match3LevelAnalysisManager::EndRun(PrototypeRunResultState state) {
  // The first result of a play counts. A second one finds `isInRun` already cleared and is
  // dropped, so one play can't add two rows or start two new plays.
  if (!isTestActive || !std::exchange(isInRun, false)) return;
  Run(ReportAndPlayNext(state));
}

// Waits a frame first. This is called while the board is still ending the level, and the next level must not replace it
// before that is done.
Routine Match3LevelAnalysisManager::ReportAndPlayNext(PrototypeRunResultState state) {
  co_await NextFrame();
  // The row must be stored before PlayNextLevel, which loads the next level or, after the last
  // play, writes the stored rows to the file.
  LevelTestReports.push_back(CreateLevelReportForGivenLevel(state, LevelTestsettings));
  PlayNextLevel();
}

// Reads the current state of the board, the moves and the log, so it must be called before the
// next level is loaded.
Match3LevelCheckRunReport Match3LevelAnalysisManager::CreateLevelReportForGivenLevel(
    PrototypeRunResultState state, const MatchLevelCheckSettings&) const {
  const Match3LogManager& log = *Match3LogManager::Instance;
  return {.WinFailState = state,
          .isMultipleBoard = MyBoardManager::Instance->IsMultipleBoard(),
          .movesPerformed = Match3LimitsDataManager::Instance->GetMadeMoves(),
          .targetPercentageW = DoneRatioOf(0),
          .targetPercentageX = DoneRatioOf(1),
          .powerBoostsPerformed = log.GetMadePowerupAmount(),
          .powerBoostsUsed = log.GetUsedPowerUpAmount(),
          .MultiColorBoosterComboUsed = log.GetUsedMultiColorBoosterComboAmount(),
          .MultiColorBoosterBombUsed = log.GetUsedMultiColorBoosterBombAmount(),
          .MultiColorBoosterRocketUsed = log.GetUsedMultiColorBoosterRocketAmount(),
          .MultiColorBoosterPropellerUsed = log.GetUsedMultiColorBoosterPropellerAmount(),
          .MultiColorBoosterMultiColorBoosterUsed = log.GetUsedMultiColorBoosterMultiColorBoosterAmount(),
          .bombUsed = log.GetUsedBombAmount(),
          .RocketUsed = log.GetUsedRocketAmount(),
          .PropellerUsed = log.GetUsedPropellerAmount()};
}

// Contains only plays that have ended: a play that is cut short by a forced end gets no row.
// Returning to the editor is left to the caller, as PlayNextLevel does.
void Match3LevelAnalysisManager::OnLevelEvaluationFinish(bool isForced) {
  StopTest();
  const MatchLevelCheckSettings& settings = LevelTestsettings;
  // Level 12 of type "A/B" with the label "new" gives "A_B-12-new-", then the time in seconds and
  // ".csv". Only the type and the label go through Plain, because the slashes in the folder are
  // needed.
  const std::string file =
      Concat(settings.CreatedreportFolder, Plain(settings.levelType), "-", settings.levelNo, "-",
             Plain(settings.labeledWith), "-", Timestamp::GetServerTimeInSeconds(), isForced ? "_forced" : "", ".csv");
  // With an error code, a failure to create the folder throws no exception. The file then can't be
  // opened, and the check after the write logs that.
  std::error_code shownByTheWrite;
  std::filesystem::create_directories(settings.CreatedreportFolder, shownByTheWrite);
  for (const Match3LevelCheckRunReport& report : LevelTestReports) Log::Info("[PROTOTYPE] ", report);
  // The flush forces the text out before the stream is tested, so that a failed write is noticed
  // too and not just a failed opening.
  if (!(std::ofstream(file, std::ios::app) << ReportText() << std::flush)) Log::Error("Cannot write the report ", file);
}

std::string Match3LevelAnalysisManager::ReportText() const {
  std::string text = Concat("Version;", Device::Current().appVersion, "\nStartTime;", AutoPlayStartTime, "\nEndTime;",
                            Timestamp::GetServerTimeInSeconds(), "\n\nSettings\n", MatchLevelCheckSettings::GetHeader(),
                            "\n", LevelTestsettings, "\n\n");
  // Happens if the test is ended before the first play is over.
  if (LevelTestReports.empty()) return text + "Nothing To Report\n";
  text += Match3LevelCheckRunReport::GetResultString() + "\n";
  for (const Match3LevelCheckRunReport& report : LevelTestReports) text += report.ToString() + "\n";
  return text;
}
