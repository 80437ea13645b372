#pragma once

#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

class Particles;

// The particle kind: the tool's touch starts bursts and a sound, and completes it.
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
  // The touch disables it while its sound goes on.
  void OnDestroyed() override { OnDisabled(); }
  void OnOverlap(HitArea& other, bool began) override;

  Ref<GameObject> cleanerObject;

 private:
  void StartParticles();
  void RunOut(float seconds);

  std::vector<Ref<Particles>> particleSystemsStartOnTrigger;
  // The particles that run beforehand.
  std::vector<Ref<Particles>> particleSystemsStartOffTrigger;
  bool WaitToComplete = false;
  float WaitToCompleteTime = 0;
  float playDelay = 0;
  SoundClipPtr applyClip;
  bool canLoop = false;
  // The object stays on when the task has finished.
  bool canOnObject = false;
  Calls<> CompleteAction;
};
