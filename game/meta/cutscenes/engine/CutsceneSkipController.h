#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"

// The fast-forward of cutscenes: the game runs at three times its speed. Without it a touch still hurries on what plays
// by itself. Field: SkipEffectObject.
class CutsceneSkipController final : public Component {
 public:
  static inline Ref<CutsceneSkipController> Instance;

  static void Describe(Description<CutsceneSkipController>& type);
  static bool IsSkipping() { return Instance && Instance->isSkipRunning; }
  // Around a popup for the player: Interrupt stops it and tells whether it was running, ResumeIf takes that answer.
  static bool Interrupt();
  static void ResumeIf(bool wasRunning);
  // While the lock is held something plays that the player can only watch: his touch lets it run out quickly.
  static Lock LetTouchHurry(Owner owner);

  void StartSkipCutscene();
  void StopSkipCutscene();

  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

  bool isSkipRunning = false;

 private:
  void EndHurry();

  Ref<GameObject> SkipEffectObject;
  LockSet shows{"Shows"};
  double showBegan = 0;
  bool isHurried = false;
};
