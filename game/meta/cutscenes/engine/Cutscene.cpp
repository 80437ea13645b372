/*
 * Plays a list of commands and decides after each completion what comes next. Start prepares the
 * commands and the stage, then CheckForCommandTrigger starts whatever can run and subscribes
 * itself to the end of those commands. The cutscene completes when nothing is running and nothing
 * more can start. The states of the commands are the only record of progress, so PassOver resumes
 * an interrupted cutscene just by marking commands as completed.
 */
#include "game/meta/cutscenes/engine/Cutscene.h"

#include <algorithm>
#include <set>

#include "engine/objects/Log.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"

namespace {

bool IsCompletedCommand(const std::unique_ptr<CutsceneCommand>& command) {
  return command->CurrentState == CutsceneCommand::State::Completed;
}

}  // namespace

void Cutscene::PassOver(int commandCount) {
  for (const auto& command : commandList) {
    // With a count of 2, the first two commands see 2 and 1 and are marked, and the third sees 0.
    // A count beyond the end of the list marks all commands.
    if (commandCount-- > 0) command->CurrentState = CutsceneCommand::State::Completed;
  }
}

Promise<> Cutscene::Start() {
  OnComplete = {};
  CurrentState = State::Started;
  // Commands that were passed over are woken too. In the mode Startup none is.
  if (ExecutionMode != CutsceneExecutionMode::Startup) {
    for (const auto& command : commandList) command->Awake();
  }
  RestoreStage();
  CheckForCommandTrigger();
  return OnComplete;
}

// Called when an interrupted cutscene goes on. Shows the stage as the commands before this point have left it.
void Cutscene::RestoreStage() const {
  IStagingCommand* stage = nullptr;
  for (const auto& command : commandList) {
    if (!IsCompletedCommand(command)) break;
    if (auto* const staging = dynamic_cast<IStagingCommand*>(command.get())) stage = staging;
    // This check comes after the one for staging, so a later change or reset of the stage cancels
    // an earlier staging command. Of several staging commands in a row, the last one counts.
    if (dynamic_cast<const IStageResetCommand*>(command.get()) || dynamic_cast<const ILastingCommand*>(command.get()))
      stage = nullptr;
  }
  if (stage) stage->SetStage();
}

void Cutscene::Resume() {
  CurrentState = State::Started;
  CheckForCommandTrigger();
}

void Cutscene::Skip() {
  if (CutsceneSkipController::Instance) CutsceneSkipController::Instance->StartSkipCutscene();
}

void Cutscene::Complete() {
  CutsceneSkipController::Interrupt();
  // A paused cutscene doesn't resolve its promise here. After Resume, CheckForCommandTrigger comes
  // back to this function if no commands are left.
  if (CurrentState == State::Paused) return;
  CurrentState = State::Completed;
  OnComplete.Resolve();
}

void Cutscene::CheckForCommandTrigger() {
  if (CurrentState != State::Started) return;
  // Progress is reported only at rest, when no command is half done. This includes the moment
  // before the first command and the one after the last.
  if (!IsAnyCommandUnderWay()) OnAdvanced(CountPlayedForGood());
  const std::vector<CutsceneCommand*> next = GetNextCommands();
  if (next.empty()) {
    if (IsAnyCommandUnderWay()) return;
    // Reached, for example, if two commands require each other. The cutscene still completes, so
    // that whoever waits for it can go on.
    if (!CheckIfAllCommandsCompleted()) Log::Error(CutsceneName, " cannot complete their requirements.");
    return Complete();
  }
  for (CutsceneCommand* const command : next) {
    command->Start();
    // Subscribe after Start, because Start replaces OnCompleted with a new promise. The other
    // commands in `next` are already Inited, so a nested call of this function neither starts them
    // twice nor takes the cutscene for finished.
    command->OnCompleted.Then(this, &Cutscene::CheckForCommandTrigger).Catch(this, [this, command](const auto& error) {
      Log::Error(error, " ", CutsceneName, " ", command->ToString());
    });
  }
  next.front()->ShowSkipButton();
}

std::vector<CutsceneCommand*> Cutscene::GetNextCommands() {
  // A single command with requirements switches the whole cutscene to parallel play. Commands
  // without requirements then all start at once.
  const bool oneByOne = !CheckIfCutsceneUsesRequirements();
  std::vector<CutsceneCommand*> next;
  if (oneByOne && IsAnyCommandUnderWay()) return next;
  for (const auto& command : commandList) {
    if (command->CurrentState != CutsceneCommand::State::Idle || !CheckIfRequirementsComplete(*command)) continue;
    command->CurrentState = CutsceneCommand::State::Inited;
    next.push_back(command.get());
    if (oneByOne) break;
  }
  return next;
}

CutsceneCommand* Cutscene::GetCommandWithId(int id, std::string_view name) const {
  for (const auto& command : commandList) {
    if (command->commandData.id == id) return command.get();
  }
  Log::Error("Couldn't find ", name, " cutscene command:", id);
  return nullptr;
}

bool Cutscene::CheckIfRequirementsComplete(const CutsceneCommand& command) const {
  // Ignore a requirement that names no command. Otherwise this command would never start.
  return std::ranges::all_of(command.commandData.requirements, [this](int id) {
    // The search logs an error for an unknown id each time the requirement is checked.
    const CutsceneCommand* const needed = GetCommandWithId(id, CutsceneName);
    return !needed || needed->CurrentState == CutsceneCommand::State::Completed;
  });
}

bool Cutscene::CheckIfCutsceneUsesRequirements() const {
  return std::ranges::any_of(commandList,
                             [](const auto& command) { return !command->commandData.requirements.empty(); });
}

bool Cutscene::CheckIfAllCommandsCompleted() const { return std::ranges::all_of(commandList, IsCompletedCommand); }

bool Cutscene::CheckIfLastCutsceneCompleted() const {
  return std::ranges::any_of(
      commandList, [](const auto& command) { return command->commandData.IfStuckTask && IsCompletedCommand(command); });
}

bool Cutscene::IsAnyCommandUnderWay() const {
  return std::ranges::any_of(commandList, [](const auto& command) {
    // Inited counts as under way too, which covers commands that are chosen but not yet started.
    return command->CurrentState != CutsceneCommand::State::Idle && !IsCompletedCommand(command);
  });
}

// Counts the completed commands up to the last point where no part of the stage is changed. For
// example, after a dialogue, a change of light, a dialogue and the return of the light, the count
// goes 1, 1, 1, 4. A completed command behind an unfinished one isn't counted.
int Cutscene::CountPlayedForGood() const {
  int played = 0;
  int count = 0;
  std::set<ILastingCommand::Part> changed;
  for (const auto& command : commandList) {
    if (!IsCompletedCommand(command)) break;
    if (const auto* const lasting = dynamic_cast<const ILastingCommand*>(command.get())) {
      changed.insert(lasting->Changes());
      // Inserting first and then erasing leaves the part unchanged in the set's terms, even if no
      // earlier command had changed it.
      if (lasting->BringsStageBack()) changed.erase(lasting->Changes());
    }
    ++played;
    if (changed.empty() && !dynamic_cast<const IStageResetCommand*>(command.get())) count = played;
  }
  return count;
}

Routine Cutscene::WaitForCompleteCutScene() {
  constexpr float kGraceSeconds = 2;
  co_await UnscaledSeconds(kGraceSeconds);
  Complete();
}
