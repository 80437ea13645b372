#pragma once

#include "engine/objects/Component.h"

// The fast-forward of cutscenes: the game runs at three times its speed. Field: SkipEffectObject.
class CutsceneSkipController final : public Component {
 public:
  static inline Ref<CutsceneSkipController> Instance;

  static void Describe(Description<CutsceneSkipController>& type);
  static bool IsSkipping() { return Instance && Instance->isSkipRunning; }
  // Around a popup for the player: Interrupt stops it and tells whether it was running, ResumeIf takes that answer.
  static bool Interrupt();
  static void ResumeIf(bool wasRunning);

  void StartSkipCutscene();
  void StopSkipCutscene();

  void OnCreated() override;
  void OnDestroyed() override;

  bool isSkipRunning = false;

 private:
  Ref<GameObject> SkipEffectObject;
};
