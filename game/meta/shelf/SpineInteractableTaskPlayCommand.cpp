/*
 * Reads two ids from the command's data, finds the main task in the open episode and shows the
 * playable spine. The command's completion is handed on to the controller that shows it.
 */
#include "game/meta/shelf/SpineInteractableTaskPlayCommand.h"

#include "engine/objects/Log.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"

REGISTER(SpineInteractableTaskPlayCommand);

void SpineInteractableTaskPlayCommand::ProcessCommandData() {
  MainTaskID = commandData.GetIntParam("MainTaskId");
  PlayableSpineId = commandData.GetIntParam("PlayableSpineId");
}

void SpineInteractableTaskPlayCommand::Execute() {
  const auto scroll = MakeOverChoiceScrollGenerator::Instance;
  // Each lookup gives null if the one before it did, so the check below covers the scroll, the
  // episode and the task together.
  const MakeoverEpisodeController* const episode = scroll ? scroll->EpisodeController.Get() : nullptr;
  const MainTask* const task = episode ? episode->AllMainTasksHolder->GetMainTaskByID(MainTaskID) : nullptr;
  if (!task || !episode->characterSpinePlayableController) {
    Log::Error("The open episode has no hands-on work for task ", MainTaskID);
    // Completes even on failure, because the cutscene would otherwise wait for a task that never
    // starts.
    return Complete();
  }
  // The pose is optional. If there is one, it is set before the playable spine is shown.
  if (const SpinePlayData* const pose = task->GetSpinePlayerData())
    episode->spinesViewHandler->SetCurrentSpineViewAndGetSpine(*pose);
  episode->characterSpinePlayableController->ShowSpine(PlayableSpineId, Completion());
}
