/*
 * Works out from an episode's template which slots its hands-on tasks leave shown or hidden, and
 * turns the result into entries of the progress table. CollectData must run first: it fills
 * SOToPutDataAfterCollect with one record per task, taken from a sleeping copy of the episode.
 * AddToMakeoverTaskProgressSO then adds the records of the target episodes to MainDataSO. Both go
 * through TargetEpisodesForOperation, and the ids of the story's quests serve as task ids.
 */
#include "game/meta/makeover/episodes/SlotCollector.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/kinds/SlotCustomFadeOnTriggerITC.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTriggerInteractableTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"

REGISTER(SlotCollector);

namespace {

// Returns the slots that one part of a hands-on task shows or hides for good. Slots that change only for a moment are
// left out.
SpineAnimationTaskController::SlotStates SlotsSwitchedBy(BaseInteractableTaskController* kind) {
  if (auto* const animation = dynamic_cast<SpineAnimationTaskController*>(kind))
    return animation->GetAllTriggerSlotsForEditor();
  const auto* const fade = dynamic_cast<SlotFadeTaskController*>(kind);
  if (!fade || fade->canNotSave) return {};
  // A fade without a slot id counts only if it is a SlotCustomFadeOnTriggerITC.
  if (fade->SlotId.empty() && !dynamic_cast<const SlotCustomFadeOnTriggerITC*>(fade)) return {};
  // A fade that increases leaves its slot shown, which is state 1. Any other fade gives 0.
  return {{fade->SlotId, fade->operationType == FadeOperation::Increase ? 1 : 0}};
}

void ListTriggerSlots(const GameObject& episode) {
  for (auto* const kind : episode.GetBelow<SpineAnimationPlayOnTriggerInteractableTaskController>(true)) {
    for (const auto& [slot, state] : kind->GetAllTriggerSlotsForEditor())
      DebugClass::DebugErrorMessage("Slot : ", slot, " --- ", state);
  }
}

}  // namespace

void SlotCollector::SlotEpisodesData::Describe(Description<SlotCollector::SlotEpisodesData>& type) {
  type.Field("EpisodeID", &SlotCollector::SlotEpisodesData::EpisodeID)
      .Field("EpisodeTemplate", &SlotCollector::SlotEpisodesData::EpisodeTemplate);
}

void SlotCollector::Describe(Description<SlotCollector>& type) {
  type.Field("MainDataSO", &SlotCollector::MainDataSO)
      .Field("Quests", &SlotCollector::Quests)
      .Field("EpisodeData", &SlotCollector::EpisodeData)
      .Field("TargetEpisodesForOperation", &SlotCollector::TargetEpisodesForOperation)
      .Field("IsClearPreviousRecordIfExist", &SlotCollector::IsClearPreviousRecordIfExist)
      .Call("CollectData", &SlotCollector::CollectData)
      .Call("AddToMakeoverTaskProgressSO", &SlotCollector::AddToMakeoverTaskProgressSO);
}

bool SlotCollector::CollectData() {
  for (const int episode : TargetEpisodesForOperation) {
    const TemplatePtr source = GetTargetTemplate(episode);
    // Stops at the first episode without a template. Records of the episodes before it are kept.
    if (!source) return false;
    // Keep the copy asleep. If it were enabled, it would replace the open episode.
    GameObject& copy = source->SpawnAsleep();
    // TaskHolder and SpineData point into the copy, so they are of use only until DestroyNow
    // below. GetSpineId and CollectTask rely on them.
    TaskHolder = copy.Get<EpisodeAllMainTaskHolder>();
    SpineData = copy.GetFirstBelow<CharacterSpinePlayableController>(true);
    ListTriggerSlots(copy);
    for (const int id : GetQuestsMainTaskData(episode)) CollectTask(episode, id);
    copy.DestroyNow();
  }
  return true;
}

void SlotCollector::CollectTask(int episode, int id) {
  // Clearing comes before the search for the hands-on task, so the old record goes even if the
  // task no longer has one. Without the flag, newly found slots are appended to the old record.
  if (IsClearPreviousRecordIfExist) ClearPreviouseDataOfMainTask(id);
  const auto* const record = SpineData ? SpineData->GetPlayableSpineOf(id) : nullptr;
  if (!record) return;
  for (const auto* const kinds : {&record->PlayableSpineObjects, &record->FinishObjects, &record->CompleteObjects}) {
    for (const Ref<BaseInteractableTaskController>& kind : *kinds) {
      // An empty reference is harmless here: both casts in SlotsSwitchedBy then give null, and the
      // list is empty.
      for (const auto& [slot, state] : SlotsSwitchedBy(kind)) {
        // The record is fetched only when a slot is found, so a task that switches no slots gets
        // no record.
        ProgressData& found = RecordOf(episode, id);
        if (state == 0) found.SlotToDecrease.push_back(slot);
        if (state == 1) found.SlotToIncrease.push_back(slot);
      }
    }
  }
}

// Finds the record by task id alone, or adds one. Adding a record can move the others in memory,
// so don't keep the returned reference across another call.
SlotCollector::ProgressData& SlotCollector::RecordOf(int episode, int id) {
  std::vector<ProgressData>& records = SOToPutDataAfterCollect.SlotProgressData;
  const auto known = std::ranges::find(records, id, &ProgressData::MainTaskID);
  return known != records.end() ? *known : records.emplace_back(ProgressData{id, episode, GetSpineId(id), {}, {}});
}

std::vector<int> SlotCollector::GetQuestsMainTaskData(int EpisodeID) const {
  std::vector<int> ids;
  if (!Quests) return ids;
  for (const StoryQuest& quest : Quests->StoryQuests) {
    if (quest.EpisodeNo == EpisodeID) ids.push_back(quest.QuestId);
  }
  return ids;
}

TemplatePtr SlotCollector::GetTargetTemplate(int EpisodeID) const {
  const auto found = std::ranges::find(EpisodeData, EpisodeID, &SlotEpisodesData::EpisodeID);
  if (found != EpisodeData.end() && found->EpisodeTemplate) return found->EpisodeTemplate;
  DebugClass::DebugErrorMessage("Please assign the template of episode ", EpisodeID);
  return nullptr;
}

// Falls back to spine 1 if the task is unknown or has no spine data. If several tasks share the
// id, the last one with spine data decides.
int SlotCollector::GetSpineId(int mainTask) const {
  int spine = 1;
  if (!TaskHolder) return spine;
  for (const MainTask& task : TaskHolder->AllMainTasks) {
    if (task.MainTaskID == mainTask && task.GetSpinePlayerData()) spine = task.GetSpinePlayerData()->SpineId;
  }
  return spine;
}

void SlotCollector::ClearPreviouseDataOfMainTask(int ID) {
  std::vector<ProgressData>& records = SOToPutDataAfterCollect.SlotProgressData;
  const auto known = std::ranges::find(records, ID, &ProgressData::MainTaskID);
  if (known != records.end()) records.erase(known);
}

std::vector<SlotCollector::ProgressData> SlotCollector::GetAllProgressDataOfEpisode(int EpisodeID) const {
  std::vector<ProgressData> records = SOToPutDataAfterCollect.SlotProgressData;
  std::erase_if(records, [EpisodeID](const ProgressData& record) { return record.EpisodeID != EpisodeID; });
  return records;
}

void SlotCollector::AddToMakeoverTaskProgressSO() {
  // `table` refers to the list that AddNewData extends, so entries added during this loop count as
  // present too.
  const auto& table = MainDataSO.makeoverTaskProgressDatas;
  for (const int episode : TargetEpisodesForOperation) {
    for (const ProgressData& record : GetAllProgressDataOfEpisode(episode)) {
      if (std::ranges::count(table, record.MainTaskID, &MakeoverTaskProgressData::MainTaskId) == 0) AddNewData(record);
    }
  }
}

void SlotCollector::AddNewData(const ProgressData& record) {
  // New entries go to the end of the table. GenerateData applies entries in table order, so their
  // place matters when two entries touch the same slot.
  MakeoverTaskProgressData& entry = MainDataSO.makeoverTaskProgressDatas.emplace_back();
  entry.taskNo = entry.MainTaskId = record.MainTaskID;
  entry.SpineId = record.SpineID == 0 ? 1 : record.SpineID;
  entry.isSlotData = true;
  // Shown slots come before hidden ones. A slot that is in both lists gets two entries, and
  // SetSlotData applies the one with false last.
  for (const std::string& slot : record.SlotToIncrease) entry.slotStateData.push_back({slot, true});
  for (const std::string& slot : record.SlotToDecrease) entry.slotStateData.push_back({slot, false});
}
