#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"

// The fast-forward of cutscenes, in which the game runs at three times its speed. It also lets a tap speed up things
// that the player can only watch (LetTouchHurry).
class CutsceneSkipController final : public Component {
 public:
  static inline Ref<CutsceneSkipController> Instance;

  static void Describe(Description<CutsceneSkipController>& type);
  static bool IsSkipping() { return Instance && Instance->isSkipRunning; }
  // Use these two around anything that the player must answer, such as a popup. Interrupt stops the fast-forward, and
  // returns whether it was running. Pass that to ResumeIf afterwards.
  static bool Interrupt();
  static void ResumeIf(bool wasRunning);
  // Hold this lock while something plays that the player can only watch. A tap then speeds it up, until the lock is
  // released.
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
