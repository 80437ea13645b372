/*
 * Registers the fields of an episode's progress table under text names, from the whole table down
 * to a single slot and its state. Each name is a string of its own, so renaming a member does not
 * change the name it is registered under.
 */
#include "game/meta/makeover/episodes/MakeoverTaskProgressData.h"

void SlotStateData::Describe(Description<SlotStateData>& type) {
  type.Field("SlotId", &SlotStateData::SlotId).Field("state", &SlotStateData::state);
}

void TaskChoiceData::Describe(Description<TaskChoiceData>& type) {
  type.Field("C1", &TaskChoiceData::C1)
      .Field("IsC2Unlocked", &TaskChoiceData::IsC2Unlocked)
      .Field("C2", &TaskChoiceData::C2)
      .Field("IsC3Unlocked", &TaskChoiceData::IsC3Unlocked)
      .Field("C3", &TaskChoiceData::C3);
}

// The flags are separate fields beside the data they guard. MakeoverTaskProgressMaintaner::Apply
// looks at the flags first, so an entry with a filled `slotStateData` but a false `isSlotData`
// changes no slots.
void MakeoverTaskProgressData::Describe(Description<MakeoverTaskProgressData>& type) {
  type.Field("taskNo", &MakeoverTaskProgressData::taskNo)
      .Field("MainTaskId", &MakeoverTaskProgressData::MainTaskId)
      .Field("SpineId", &MakeoverTaskProgressData::SpineId)
      .Field("isSlotData", &MakeoverTaskProgressData::isSlotData)
      .Field("slotStateData", &MakeoverTaskProgressData::slotStateData)
      .Field("isChoiceData", &MakeoverTaskProgressData::isChoiceData)
      .Field("taskChoiceDatas", &MakeoverTaskProgressData::taskChoiceDatas)
      .Field("isChangeIdle", &MakeoverTaskProgressData::isChangeIdle)
      .Field("idleAnim", &MakeoverTaskProgressData::idleAnim)
      .Field("IsMapTask", &MakeoverTaskProgressData::IsMapTask)
      .Field("MapStateIndex", &MakeoverTaskProgressData::MapStateIndex);
}

void MakeoverTaskProgressDataSO::Describe(Description<MakeoverTaskProgressDataSO>& type) {
  type.Field("makeoverTaskProgressDatas", &MakeoverTaskProgressDataSO::makeoverTaskProgressDatas);
}
