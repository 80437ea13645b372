#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"

struct SlotStateData {
  static void Describe(Description<SlotStateData>& type);
  bool operator==(const SlotStateData&) const = default;

  std::string SlotId;
  bool state = false;
};

struct TaskChoiceData {
  static void Describe(Description<TaskChoiceData>& type);

  int C1 = 0;
  bool IsC2Unlocked = false;
  int C2 = 0;
  bool IsC3Unlocked = false;
  int C3 = 0;
};

// What a finished task must have changed on the guest or in the room. There are four sorts of changes, each with a flag
// that turns it on.
struct MakeoverTaskProgressData {
  static void Describe(Description<MakeoverTaskProgressData>& type);

  // The id of the task's quest.
  int taskNo = 0;
  int MainTaskId = 0;
  int SpineId = 0;
  bool isSlotData = false;
  std::vector<SlotStateData> slotStateData;
  bool isChoiceData = false;
  TaskChoiceData taskChoiceDatas;
  bool isChangeIdle = false;
  std::string idleAnim;
  bool IsMapTask = false;
  // The thing in the room must have reached at least this state.
  int MapStateIndex = 0;
};

// The progress table of one episode, in the story's order.
struct MakeoverTaskProgressDataSO {
  static void Describe(Description<MakeoverTaskProgressDataSO>& type);

  std::vector<MakeoverTaskProgressData> makeoverTaskProgressDatas;
};
