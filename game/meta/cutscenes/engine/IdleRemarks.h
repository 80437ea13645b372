#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Cutscene;
class CutsceneManager;
class MyMatch3LevelResultTracker;
class Signals;

// Back from a level it lets a character remark on the result, when its turn comes. That cutscene runs in the mode Idle
// and never becomes the current one: the HUD stays, and a press or a story scene sends it away.
class IdleRemarks final : public Component {
 public:
  static void Describe(Description<IdleRemarks>& type);

  void OnCreated() override;

 private:
  Routine RemarkWhenIdle();

  Ref<CutsceneManager> cutscenes;
  Ref<MyMatch3LevelResultTracker> results;
  Ref<Signals> signals;
  std::shared_ptr<Cutscene> remark;
};
