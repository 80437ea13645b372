#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/input/HitArea.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"
#include "game/meta/makeover/interactions/TaskEffects.h"

class SpineTextureChange;

// Base class for parts of a hands-on task in which the player rubs, for example to wipe a stain off or to dye hair.
// While the tool moves inside the hit area, a slot changes little by little.
class RubbingTaskController : public BaseInteractableTaskController, public OverlapListener {
 public:
  static void Describe(Description<RubbingTaskController>& type);

  void Skip(Callback<> continueSkip) override;
  // Hides the tool.
  void OnFinish() override;
  virtual void ExecuteInstant() = 0;
  virtual void FadeBasedOnMovement() = 0;
  void PlayAudio() { sound.PlayAudio(applyClip); }

  // Two objects of the tool. Rubbing begins when the hit area of `Tip` touches this object. After that, the movement of
  // `Mover` counts.
  virtual GameObject* Tip() const = 0;
  virtual GameObject* Mover() const = 0;

  void OnUpdate() override;
  void OnOverlap(HitArea& other, bool began) override;

  std::string SlotId;

 protected:
  static constexpr float kEffectSeconds = 1;

  virtual void OnToolCrossed(bool /*entered*/) {}
  void NoteToolPosition();
  // Calls `effect` after `playDelay` seconds. During a skip, this delay is set to 0 and stays 0.
  void AfterPlayDelay(Callback<> effect);

  Ref<SpineTextureChange> spineTextureChange;
  Ref<GameObject> cleanerObject;
  // How much the slot changes in a second of rubbing.
  float fadeAmount = 0;
  SoundClipPtr applyClip;
  SoundClipPtr FinishClip;

 private:
  float cleaningThreshold = 0;
  float playDelay = 0;
  Vec3 lastCleanerPosition;
  bool isCleaning = false;
  RubbingSound sound;
};
