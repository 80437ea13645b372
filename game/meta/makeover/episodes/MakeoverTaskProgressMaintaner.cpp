/*
 * Walks the progress table of an episode and brings slots, choices, idle animations and room
 * states up to what the finished tasks call for. GenerateData picks the entries, and Apply passes
 * each one to the setters that its flags turn on. Slot and room changes only raise a flag and are
 * stored together after the walk, while a choice is stored as soon as it is repaired. The setters
 * for the guest work through MakeoverEpisodeController::Instance, so the episode must be open
 * first.
 */
#include "game/meta/makeover/episodes/MakeoverTaskProgressMaintaner.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"
#include "game/meta/makeover/episodes/CollectionExtensions.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapAreaAnimationsController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

REGISTER(MakeoverTaskProgressMaintaner);

void MakeoverTaskProgressMaintaner::Describe(Description<MakeoverTaskProgressMaintaner>& type) {
  type.Field("makeoverTaskProgressDataSO", &MakeoverTaskProgressMaintaner::makeoverTaskProgressDataSO)
      .Field("AreaAnimationsController", &MakeoverTaskProgressMaintaner::AreaAnimationsController);
}

void MakeoverTaskProgressMaintaner::GenerateData(int startingTaskNo, int TaskNo, int episodeId,
                                                 const std::function<bool(int)>& isDone) {
  // Makes the first room entry of this run read the saved room states again, see SetMapData.
  isAreaLoaded = false;
  // Follow the order of the table, which is the story's. The ids have another order, because a quest that was added
  // later has a high id.
  for (const MakeoverTaskProgressData& data : makeoverTaskProgressDataSO.makeoverTaskProgressDatas) {
    // Both ends are included: a range from 3 to 5 takes the entries with `taskNo` 3, 4 and 5. The
    // range is compared with the quest's id, but `isDone` is asked about `MainTaskId`.
    const bool isMeant = data.taskNo >= startingTaskNo && data.taskNo <= TaskNo;
    if (isMeant && (!isDone || isDone(data.MainTaskId))) Apply(episodeId, data);
  }
  if (isSlotDataChange) MakeoverEpisodeController::Instance->SaveEpisodeSpineData();
  if (isMapDataChange) AreaAnimationsController->GetSaveSystem()->SaveData();
}

void MakeoverTaskProgressMaintaner::Apply(int episodeId, const MakeoverTaskProgressData& data) {
  if (data.isSlotData) SetSlotData(data);
  if (data.isChoiceData) SetChoiceData(episodeId, data);
  if (data.isChangeIdle) SetIdleData(data);
  if (data.IsMapTask) SetMapData(data);
}

void MakeoverTaskProgressMaintaner::SetSlotData(const MakeoverTaskProgressData& data) {
  for (const SlotStateData& slot : data.slotStateData) {
    MakeoverEpisodeController::Instance->episodesSpinesController->ChangeSpineSlotState(data.SpineId, slot.SlotId,
                                                                                        slot.state, false);
    // Set even if the slot already had this state, because nothing here compares the two.
    isSlotDataChange = true;
  }
}

void MakeoverTaskProgressMaintaner::SetIdleData(const MakeoverTaskProgressData& data) {
  MakeoverEpisodeController::Instance->episodesSpinesController->ChangeSpineIdleAnimation(data.SpineId, data.idleAnim,
                                                                                          true);
}

// Returns true if no choice is stored, or if the table opens a column that is closed in the store.
// If the table opens only C2 and the store has both C2 and C3 open, the result is false and the
// choice stays untouched.
bool MakeoverTaskProgressMaintaner::DataUpdateRequire(int taskId, int EpisodeId,
                                                      const TaskChoiceData& taskChoiceDatas) {
  const SavedChoicePtr stored = EpisodeSpineAllTaskDataController::LoadModelFromDatabase(EpisodeId, taskId);
  return !stored || (taskChoiceDatas.IsC2Unlocked && !stored->C2.Item2) ||
         (taskChoiceDatas.IsC3Unlocked && !stored->C3.Item2);
}

void MakeoverTaskProgressMaintaner::SetChoiceData(int episodeId, const MakeoverTaskProgressData& data) {
  const TaskChoiceData& table = data.taskChoiceDatas;
  if (!DataUpdateRequire(data.MainTaskId, episodeId, table)) return;

  SavedChoicePtr choice = EpisodeSpineAllTaskDataController::LoadModelFromDatabase(episodeId, data.MainTaskId);
  // Without a stored choice, take the options of the table. Both extra columns start closed here,
  // and the lines below open those that the table opens.
  if (!choice) {
    choice = std::make_shared<CharacterSelectedSkinDataModel>(
        CharacterSelectedSkinDataModel{episodeId, data.MainTaskId, table.C1, {table.C2, false}, {table.C3, false}});
  }
  // The OR can open a column but not close one, so a column that the player already has stays
  // open.
  choice->C2.Item2 |= table.IsC2Unlocked;
  choice->C3.Item2 |= table.IsC3Unlocked;

  const MakeoverEpisodeController& episode = *MakeoverEpisodeController::Instance;
  // SaveModelToDatabase below gets only ids and not the choice itself, so hand the choice over
  // before that call.
  episode.SpineDataController->AddOrUpdateCharacterSelectedSkinData(
      choice, {this, [] { DebugClass::DebugNormalMessage("Data Update Success Full"); }});
  // The highest open column decides: with C3 open this is 3, even if C2 is closed.
  const int columns = choice->C3.Item2 ? 3 : choice->C2.Item2 ? 2 : 1;
  episode.mainTaskLockUnlockHandler->UnlockMainTaskAndAddColumnIDForMaintainer(data.MainTaskId, columns, true);
  episode.SaveModelToDatabase(data.MainTaskId, episodeId);
}

void MakeoverTaskProgressMaintaner::SetMapData(const MakeoverTaskProgressData& data) {
  MyTaskDataSaveForArea& states = *AreaAnimationsController->GetSaveSystem();
  // Reads the states once per run. Reading them again for a later entry could drop values that
  // were set but not yet stored.
  if (!std::exchange(isAreaLoaded, true)) states.LoadData();

  const AreaTasks* const entry = CollectionExtensions::Find(
      AreaAnimationsController->Area_Tasks, [&](const AreaTasks& task) { return task.TaskID == data.MainTaskId; });
  MyMapTask* const task = entry && entry->Playable ? entry->Playable->Get<MyMapTask>() : nullptr;
  // A state is only ever raised here. With 2 saved and 1 in the table nothing happens; with 0
  // saved and 1 in the table it becomes 1.
  if (!task || states.GetValueFor(task->DatabaseKey) >= data.MapStateIndex) return;
  states.SetValueFor(task->DatabaseKey, data.MapStateIndex, false);
  isMapDataChange = true;
  // A thing that has already loaded its data must be told to show the new state.
  if (task->IsMyDataLoaded) task->GenerateCurrentState();
}
