#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Switches `offObject` off for good once the quest `taskNumber` or a later one is done.
class CheckTaskCompleteAfterOnOff final : public Component {
 public:
  static void Describe(Description<CheckTaskCompleteAfterOnOff>& type);
  // Returns the highest id of all quests that are done, or 0 if there is none.
  static int GetTotalCompletedTaskID();

  void CheckCharaterHideOrShow();
  void OnNewAreaLoad(int /*areaNo*/) { CheckCharaterHideOrShow(); }

  void OnEnabled() override { CheckCharaterHideOrShow(); }
  void OnStart() override;

 private:
  int taskNumber = 0;
  Ref<GameObject> offObject;
};
