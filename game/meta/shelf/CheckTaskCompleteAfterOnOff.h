#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Switches an object off for good once the story has got as far as a quest.
class CheckTaskCompleteAfterOnOff final : public Component {
 public:
  static void Describe(Description<CheckTaskCompleteAfterOnOff>& type);
  // The highest id among the quests that are done; 0 for none.
  static int GetTotalCompletedTaskID();

  void CheckCharaterHideOrShow();
  void OnNewAreaLoad(int /*areaNo*/) { CheckCharaterHideOrShow(); }

  void OnEnabled() override { CheckCharaterHideOrShow(); }
  void OnStart() override;

 private:
  int taskNumber = 0;
  Ref<GameObject> offObject;
};
