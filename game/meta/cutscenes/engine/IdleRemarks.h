#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Cutscene;
class CutsceneManager;
class MyMatch3LevelResultTracker;
class Signals;

// Lets a character comment on the result when the player comes home from a level. The remark waits for its turn on the
// main screen. It is a cutscene in the mode Idle and never becomes the current one, so the HUD stays visible. A tap or
// a scene of the story ends it.
class IdleRemarks final : public Component {
 public:
  static void Describe(Description<IdleRemarks>& type);

  void OnCreated() override;
  // If the main screen was too busy for the remark, it is never made. After a tile game, the player would take it for a
  // remark about that game.
  void OnDestroyed() override;

 private:
  Routine RemarkWhenIdle();

  Ref<CutsceneManager> cutscenes;
  Ref<MyMatch3LevelResultTracker> results;
  Ref<Signals> signals;
  std::shared_ptr<Cutscene> remark;
};
