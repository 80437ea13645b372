/*
 * Creates commands from their records and takes each one through its life. The factory makes the
 * object by name, fills in its surroundings and lets it read its parameters. Start then picks the
 * way of execution from the cutscene's mode, and Complete resolves the promise through which the
 * cutscene continues. The hide keys of the skip button are added and removed along this path.
 */
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

#include <stdexcept>

#include "engine/inject/Container.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/engine/Cutscene.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSkipButton.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"

namespace {

constexpr float kPromoSeconds = 0.1f;

}  // namespace

std::unique_ptr<CutsceneCommand> CutsceneCommand::Factory::Create(const CutsceneCommandData& record,
                                                                  Cutscene& cutscene) const {
  std::unique_ptr<CutsceneCommand> command = container.Make<CutsceneCommand>(std::string_view(record.commandName));
  if (!command) {
    const std::string message =
        Concat("Cutscene command implementation not found for ", record.commandName, " ", record.id);
    if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->CrashnlyticException(message);
    throw std::invalid_argument(message);
  }
  // These fields are set before ProcessCommandData, which reads the parameters from commandData.
  command->CutsceneManager = &manager;
  command->commandData = record;
  command->cutsceneName = cutscene.CutsceneName;
  command->cutscene = &cutscene;
  try {
    if (ProcessCommandData) command->ProcessCommandData();
  } catch (const std::exception& error) {
    // A record with bad parameters is only logged. The command is still returned and stays in the
    // cutscene.
    Log::Error("Episode ID ===> ", MyDB::GetIntData(DBKeys::ActiveEpisodeNo), " CutsceneName===> ",
               cutscene.CutsceneName, " CommandID===> ", record.id, "Data ::", record, " : ", error.what());
  }
  return command;
}

std::string CutsceneCommand::ToString() const { return Concat(commandData.commandName, " ", EnumName(CurrentState)); }

// By default a command does none of its work in this mode, and just completes after 0.1 seconds.
void CutsceneCommand::ExecutePromo() { Tween::After(this, kPromoSeconds, Completion()); }

// The qualified call bypasses overrides. A command with its own ExecutePromo still gets the plain
// wait here, unless it overrides this function as well.
void CutsceneCommand::ExecuteMapPromo() { CutsceneCommand::ExecutePromo(); }

void CutsceneCommand::Start() {
  // The state and the new promise must be set before execution, because a command may complete at
  // once, and Complete ignores commands that aren't Started.
  CurrentState = State::Started;
  OnCompleted = {};
  LogState("Started");
  try {
    ExecuteInMode();
  } catch (const std::exception& error) {
    Log::Error(error.what(), " ", cutsceneName, " ", ToString());
    // Has no effect if the command completed before it threw.
    Complete();
  }
}

void CutsceneCommand::ExecuteInMode() {
  switch (cutscene->ExecutionMode) {
    case CutsceneExecutionMode::Normal: return ExecuteNormally();
    case CutsceneExecutionMode::Startup:
      if (auto* const starter = dynamic_cast<IExecuteOnStartup*>(this)) return starter->ExecuteStartup();
      return Complete();
    case CutsceneExecutionMode::Skip:
      if (!dynamic_cast<INotSkipableCommand*>(this) && !IsUnskippableByParameter()) return ExecuteInstant();
      // Changes the mode of the whole cutscene, so the commands that start after this one run
      // normally too. The change comes before ExecuteNormally, so that Complete finds the mode
      // Normal and releases the hide key.
      cutscene->ExecutionMode = CutsceneExecutionMode::Normal;
      return ExecuteNormally();
    case CutsceneExecutionMode::Idle: return Execute();
    case CutsceneExecutionMode::Promo: return ExecutePromo();
    case CutsceneExecutionMode::MapPromo: return ExecuteMapPromo();
  }
}

void CutsceneCommand::ExecuteNormally() {
  CutsceneSkipButton* const button = SkipButton();
  if (IsUnskippableByParameter()) {
    CutsceneSkipController::Interrupt();
    if (button) button->HideButtonDirect();
  }
  // The key is the command's name, and Complete must remove it with the same name.
  if (button && (IsUnskippableByParameter() || IsHideSkipButton())) button->AddHideKey(commandData.commandName);
  Execute();
}

void CutsceneCommand::Complete() {
  if (CurrentState != State::Started) return;
  // A command with `stopskip` keeps the skip button hidden until the cutscene ends.
  const bool releasesKey = !IsUnskippableByParameter() && cutscene->ExecutionMode == CutsceneExecutionMode::Normal;
  if (releasesKey && SkipButton()) SkipButton()->RemoveHideKey(commandData.commandName);
  // Set the state before resolving. The cutscene reacts to the promise by reading the states, and
  // would otherwise still see this command as under way.
  CurrentState = State::Completed;
  LogState("Completed");
  OnCompleted.Resolve();
}

void CutsceneCommand::ShowSkipButton() const {
  if (SkipButton()) SkipButton()->ShowSkipButton();
}

bool CutsceneCommand::IsHideSkipButton() const {
  // A dialogue can't be skipped at once, but it leaves the button visible.
  return dynamic_cast<const INotSkipableCommand*>(this) && commandData.commandName != ChatCommand;
}

void CutsceneCommand::LogState(std::string_view mode) const {
  if (!CutsceneManager || !CutsceneManager->CutsceneLogs) return;
  if (cutscene->ExecutionMode == CutsceneExecutionMode::Idle) return;
  Log::Info("<color=", mode == "Started" ? "green" : "red", ">Command ", mode, " ", commandData.commandName,
            " for cutscene ", cutsceneName, ". Id:", commandData.id, "</color>");
}

CutsceneSkipButton* CutsceneCommand::SkipButton() const {
  // Null without a manager or a button, so callers check the result.
  return CutsceneManager ? CutsceneManager->cutsceneSkipButton.Get() : nullptr;
}
