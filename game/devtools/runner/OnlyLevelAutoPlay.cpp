/*
 * Runs an automatic player through the levels and records how each one ends. OnStart leads to the
 * routine StartPlayer, which waits until the board accepts moves and then starts the chosen
 * player. Meanwhile OnUpdate carries out the start and stop requests and watches the deadline for
 * the next move. A level ends in MoveToNextLevel, which saves a record and a screenshot, or in
 * SkippStuckLevel, which saves only a screenshot. The settings, the current record and the set of
 * saved levels are static, so they outlive the scene.
 */
#include "game/devtools/runner/OnlyLevelAutoPlay.h"

#include "engine/device/System.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/devtools/autoplay/AutoPlayerBase.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(OnlyLevelAutoPlay);
REGISTER(AutoPlaySupporter);

namespace {

// Despite its ending, the file holds JSON objects with a comma after each. GetFileData relies on
// this.
constexpr char kStatusFile[] = "LevelFile.csv";
// The shortest wait before a player starts, and the pause before going on after an extra chance or
// a finished level.
constexpr float kBreath = 0.5f;
constexpr double kBetweenMovingOn = 7;
constexpr double kBetweenWrites = 5;
constexpr double kMoveDeadline = 10;
constexpr double kMoveDeadlineUnderPopup = 5;
constexpr int kFailedFromChance = 4;
constexpr int kMaxPopups = 5;

int LevelNo() { return MyCandyLevelMaster::Instance->currentLevelNo; }

Match3AIAutoPlayer& Players() { return *Match3AIAutoPlayer::Instance; }

// Two goals with 3 and 5 items left give a text like "(A-3),(B-5)". Without goals, the text is
// empty.
std::string GoalsText() {
  std::vector<std::string> goals;
  for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->currentItembaseTargetsItem) {
    goals.push_back(Concat("(", EnumName(goal->match3targetItemType), "-", goal->Remaining(), ")"));
  }
  return Strings::Join(goals, ",");
}

}  // namespace

void OnlyLevelAutoPlay::Describe(Description<OnlyLevelAutoPlay>& type) {
  using Runner = OnlyLevelAutoPlay;
  type.Field("saveLocation", &Runner::saveLocation)
      .Field("FilePrefix", &Runner::FilePrefix)
      .Field("MaxTimeForALevelToPlay", &Runner::MaxTimeForALevelToPlay)
      .Call("SwitchAutoPlay", &Runner::SwitchAutoPlay)
      .Call("SetTimeScale", &Runner::SetTimeScale)
      .Call("SetPlayerType", &Runner::SetPlayerType)
      .Call("NextLevelNow", &Runner::NextLevelNow);
}

void OnlyLevelAutoPlay::OnCreated() {
  // In any other build this stays false. IsOn is then false too, and SwitchAutoPlay does nothing.
  ModuleFunctional = System::IsDevelopmentBuild();
  LastRealTime = Clock::SinceStart();
  if (!Instance) Instance = this;
  if (!ModuleFunctional) return;
  // The record is static and may still hold data of the previous level, so it is cleared together
  // with the counter.
  Dispose();
  AutoPlayerBase::OnAboutToMove.Add(this, &OnlyLevelAutoPlay::RegisterLastPerformedMoveTime);
}

void OnlyLevelAutoPlay::OnStart() {
  if (IsOn()) CheckForAutoPlayModule(false);
}

void OnlyLevelAutoPlay::OnUpdate() {
  // Comes before the check of IsOn, because SwitchAutoPlay(false) has already made IsOn false by
  // now. In the other order, the player would go on. `exchange` also clears the request, so it is
  // carried out once.
  if (std::exchange(StopModule, false)) {
    starting.Stop();
    StuckTween.Kill();
    StopAutoPlayLevels();
  }
  if (!IsOn()) return;
  // `exchange` stands first, so the request is cleared even if the time limit is already running.
  // Repeated requests therefore don't extend the limit.
  if (std::exchange(StartModule, false) && !StuckTween.IsRunning()) {
    StuckTween = Tween::After(this, float(MaxTimeForALevelToPlay), &OnlyLevelAutoPlay::SkippStuckLevel);
  }
  // SkippStuckLevel switches the observation off, so this doesn't fire again on the next update.
  if (IsObserveMoveOn && Clock::SinceStart() > LastPerformedMoveRealTime) SkippStuckLevel();
}

void OnlyLevelAutoPlay::SwitchAutoPlay(bool on) {
  if (!ModuleFunctional) return;
  IsAutoPlay = on;
  on ? CheckForAutoPlayModule(false) : StopModuleNow();
}

void OnlyLevelAutoPlay::StartModuleNow() {
  if (saveLocation.empty()) return Log::Error("Please Enter Save location");
  StartLevelScreenShot();
  StartModule = true;
}

void OnlyLevelAutoPlay::StopModuleNow() {
  StopModule = true;
  // Takes effect at once, not with the next OnUpdate, so that a deadline can't skip the level in
  // between.
  IsObserveMoveOn = false;
}

void OnlyLevelAutoPlay::NextLevelNow() { Match3CandyDebugManager::Instance->NextLevelButtonClick(); }

void OnlyLevelAutoPlay::StartBeginnerPlay() { Players().StartSimpleAIAgentAutoPlay(); }

void OnlyLevelAutoPlay::StartSemiProPlay() { Players().StartSemiProAutoPlayModule(); }

void OnlyLevelAutoPlay::StartProPlay() { Players().StartProfessionalAutoPlayModule(); }

void OnlyLevelAutoPlay::StartAggressivePlay() { Players().StartAggressiveAIAgentAutoPlay(); }

void OnlyLevelAutoPlay::UpdateTimescale() { Clock::SetScale(float(TimeScale)); }

void OnlyLevelAutoPlay::RegisterLastPerformedMoveTime() {
  if (!Players().IsAnyAgentActive()) return;
  const bool isCovered = PopupManager::Instance->IsAnyPopupOpen();
  // At 100 seconds, the next move is due by 110, or by 105 if a popup is open.
  LastPerformedMoveRealTime = Clock::SinceStart() + (isCovered ? kMoveDeadlineUnderPopup : kMoveDeadline);
  // An open popup doesn't start the observation, but it doesn't end one either. A running
  // observation goes on with the shorter deadline.
  IsObserveMoveOn |= !isCovered;
}

void OnlyLevelAutoPlay::CheckForAutoPlayModule(bool /*isExtraChance*/) {
  if (!IsAutoPlay) return;
  // Ends a start that is still waiting, so that two routines don't start players on the same
  // board.
  starting.Stop();
  starting = Run(StartPlayer());
}

Routine OnlyLevelAutoPlay::StartPlayer() {
  constexpr float kLongestHesitation = 1.3f;
  co_await Seconds(Random::Range(kBreath, kLongestHesitation));
  // The time limit is requested before the waits below, so a level that never becomes ready is
  // skipped as well.
  StartModule = true;
  co_await Seconds(1);
  co_await While(
      [] { return LoadingManager::Instance->IsLoading() || !MyCandyLevelMaster::Instance->currentLevelModel; });
  // The moves of an extra chance are only added after an animation. An automatic player stops at once if there are no
  // moves, so wait for them.
  co_await Until([] {
    return Match3LimitsDataManager::Instance->CanMoveItem() && !Match3GameplayStateManager::Instance->HasEnded();
  });
  // Only for the first start in a level. After an extra chance the counter is at least 1, and no
  // second start screenshot is taken.
  if (ExtraChanceTakenCounter == 0) StartModuleNow();
  switch (_PlayerType) {
    case PlayerType::Begginner: StartBeginnerPlay(); break;
    case PlayerType::SemiPro: StartSemiProPlay(); break;
    case PlayerType::ProPlayer: StartProPlay(); break;
    case PlayerType::AgressivePlayer: StartAggressivePlay(); break;
  }
  // Sets the deadline after the first move. OnAboutToMove can't do that, because it is raised for this move before the
  // player counts as active.
  RegisterLastPerformedMoveTime();
  // Applied only when the player has started. StopAutoPlayLevels sets the scale back to 1, so the
  // waits above don't depend on this setting.
  UpdateTimescale();
}

void OnlyLevelAutoPlay::TakenExtraChance() {
  // Counts before saving, because SaveStatusData picks the slot by this counter: the first extra
  // chance goes to slot 0.
  ++ExtraChanceTakenCounter;
  SaveStatusData();
  StopAutoPlayLevels();
  Tween::After(this, kBreath, [this] { CheckForAutoPlayModule(true); });
}

void OnlyLevelAutoPlay::StopAutoPlayLevels() {
  IsObserveMoveOn = false;
  Players().TernminateAIAutoPlayModule();
  Clock::SetScale(1);
}

void OnlyLevelAutoPlay::MoveToNextLevel(bool isLevelCompleted, bool IsSkipLevel) {
  const double now = Clock::SinceStart();
  // Several events may report the same end. After a call at 100 seconds, calls before 107 are
  // ignored.
  if (now < LastCall) return;
  LastCall = now + kBetweenMovingOn;
  Log::Info("MoveTONextLevel");
  StuckTween.Kill();
  IsObserveMoveOn = false;
  // The action takes the place of everything below: no screenshot, no record and no next level.
  if (actionToCallOnLevelFinish) return CallAutoPlayFinishAction();

  for (int popup = 0; popup < kMaxPopups; ++popup) PopupManager::Instance->HideActivePopup();
  // Must be set before SaveLevelToFile, which takes the result from it.
  IsLevelCompleted = isLevelCompleted;
  if (IsSkipLevel) {
    TaskScreenShot(Concat("Skipped ", LevelNo()), LevelStatus::SkipLevel);
  } else if (isLevelCompleted) {
    TaskScreenShot(Concat("Completed", LevelNo()), LevelStatus::CompletedLevels);
  } else {
    TaskScreenShot(Concat("Failed", LevelNo()), LevelStatus::FailedLevels);
  }
  MyDB::SETDATA(DBKeys::Level, LevelNo());
  if (LastRealTime != 0) DebugClass::DebugNormalMessage("TotalTimeConsumedByLastLevel ", now - LastRealTime);
  SaveLevelToFile();
  LastRealTime = now;
  Tween::After(this, kBreath, &OnlyLevelAutoPlay::LoadNextLevel);
}

void OnlyLevelAutoPlay::LoadNextLevel() {
  // Clears the record, so this must not run before SaveLevelToFile has had its turn.
  Dispose();
  StopAutoPlayLevels();
  Match3CandyDebugManager::Instance->FullyFreshNextLevel();
}

// Doesn't go through MoveToNextLevel, so it writes no record, runs no finish action and isn't held
// back by the seven seconds. Both the time limit and the move deadline lead here.
void OnlyLevelAutoPlay::SkippStuckLevel() {
  DebugClass::DebugErrorMessage("SkipLevel ", LevelNo());
  TaskScreenShot(Concat("Skipped ", LevelNo()), LevelStatus::SkipLevel);
  StuckTween.Kill();
  StopAutoPlayLevels();
  AutoPlaySupporter::Instance->PlayNextLevel(LevelNo());
}

void OnlyLevelAutoPlay::Dispose() {
  ExtraChanceTakenCounter = 0;
  IsLevelCompleted = false;
  _GameExtraChanceTaken = {};
  OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
}

std::string OnlyLevelAutoPlay::PathOf(std::string_view suffix) const {
  // With the folder "runs", the prefix "A_" and the first player type, the status file is
  // "runs/A_BegginnerLevelFile.csv". Each player type thus has its own files and folders.
  return Concat(saveLocation, "/", FilePrefix, EnumName(_PlayerType), suffix);
}

std::vector<LevelStatusRecord> OnlyLevelAutoPlay::GetFileData(PlayerType /*playerType*/) const {
  std::string text = UserFiles::Read(PathOf(kStatusFile)).value_or("");
  // The file ends with the comma of its last record. Without that comma, and with brackets around
  // it, the text is a JSON array. A missing file becomes "[]" and gives no records.
  if (text.ends_with(',')) text.pop_back();
  const Json::Node list = Json::Parse("[" + text + "]");
  std::vector<LevelStatusRecord> records;
  for (const Json::Node& record : list) records.push_back(LevelStatusRecord::FromJson(record));
  return records;
}

void OnlyLevelAutoPlay::SaveLevelToFile() {
  // The set is static, so a level number is written at most once while the game runs, even if the
  // level is played again.
  if (!AddedLevels.insert(LevelNo()).second || Clock::SinceStart() < LastCall2) return;
  LastCall2 = Clock::SinceStart() + kBetweenWrites;
  SaveStatusData();
  UserFiles::MakeFolder(saveLocation);
  // The comma after each record lets the file grow by appending, without reading or rewriting what
  // is there.
  if (!UserFiles::Append(PathOf(kStatusFile), _GameExtraChanceTaken.ToJson().ToText() + ",")) {
    Log::Error("Cannot write ", PathOf(kStatusFile));
  }
}

void OnlyLevelAutoPlay::SaveStatusData() {
  const auto& level = MyCandyLevelMaster::Instance->currentLevelNoData;
  if (!level) return Log::Error("Error in here : no level is loaded");
  const int chances = ExtraChanceTakenCounter;
  LevelStatusRecord& record = _GameExtraChanceTaken;
  record.LevelNo = Concat(LevelNo());
  record.ExtraChanceCount = Concat(chances);
  record.TotalMoves = Concat(level->totalMoves);
  // A level won after two extra chances gives "True2", and one lost without any gives "False0".
  record.Result = Concat(IsLevelCompleted ? "True" : "False", chances);
  record.IsFailedEvenAfter3Chance = Concat(!IsLevelCompleted && chances >= kFailedFromChance);
  // After the tenth chance, only the fields above are still updated.
  if (chances > LevelStatusRecord::kSlots) return;
  // Counts 0 and 1 both give slot 0, 2 gives slot 1, and 10 gives slot 9. A later save with the
  // same count overwrites the slot.
  const size_t slot = size_t(std::max(chances, 1) - 1);
  record.RemainingMoves[slot] = Concat(Match3LimitsDataManager::Instance->GetRemainingMoves());
  record.TargetRemaining[slot] = GoalsText();
}

void OnlyLevelAutoPlay::TaskScreenShot(const std::string& FileName, LevelStatus status) const {
  // Indexed by LevelStatus, so the order must be the same as in that enum.
  constexpr const char* kFolders[] = {"LevelStart", "CompletedLevels", "FailedLevels", "SkipedLevels"};
  const std::string folder = PathOf(kFolders[int(status)]);
  UserFiles::MakeFolder(folder);
  System::Current().SaveScreenshot(Concat(folder, "/", FileName, ".png"));
}

void OnlyLevelAutoPlay::StartLevelScreenShot() const {
  TaskScreenShot(Concat("Start", LevelNo()), LevelStatus::LevelStart);
}

void AutoPlaySupporter::PlayNextLevel(int Level) {
  // Stored before the scene is loaded, so that the number is in place when the new level starts.
  MyDB::SETDATA(DBKeys::Level, Level + 1);
  LoadingManager::Instance->LoadMatch3Scene();
}
