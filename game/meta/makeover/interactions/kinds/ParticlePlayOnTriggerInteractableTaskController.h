#pragma once

#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

class Particles;

// A part of a hands-on task: when the tool touches this object, particles and a sound start, like those of a hairdryer.
// The part is complete then, or after `WaitToCompleteTime`.
class ParticlePlayOnTriggerInteractableTaskController final : public BaseInteractableTaskController,
                                                              public OverlapListener {
 public:
  static void Describe(Description<ParticlePlayOnTriggerInteractableTaskController>& type);

  void Init() override {}
  void OnFinish() override { RunOut(waitTime); }
  void Skip(Callback<> continueSkip) override;
  void PlayAfterComplete() override;
  void ExecuteInstant();
  void FinishParticles() { RunOut(IsSkipRunning() ? 0 : waitTime); }

  void OnDisabled() override;
  // The touch has already disabled this component, but a looping sound may still be playing. Stop it here too.
  void OnDestroyed() override { OnDisabled(); }
  void OnOverlap(HitArea& other, bool began) override;

  Ref<GameObject> cleanerObject;

 private:
  void StartParticles();
  void RunOut(float seconds);

  std::vector<Ref<Particles>> particleSystemsStartOnTrigger;
  // Particles that run before the touch, and end with it.
  std::vector<Ref<Particles>> particleSystemsStartOffTrigger;
  bool WaitToComplete = false;
  float WaitToCompleteTime = 0;
  float playDelay = 0;
  SoundClipPtr applyClip;
  bool canLoop = false;
  // If true, the object isn't switched off at the end of the task.
  bool canOnObject = false;
  Calls<> CompleteAction;
};
