#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/input/HitArea.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"
#include "game/meta/makeover/interactions/TaskEffects.h"

class SpineTextureChange;

// What the fade kinds and the colour kind share: a step of work on one slot for each move of the tool in their area.
class RubbingTaskController : public BaseInteractableTaskController, public OverlapListener {
 public:
  static void Describe(Description<RubbingTaskController>& type);

  void Skip(Callback<> continueSkip) override;
  // The tool goes.
  void OnFinish() override;
  virtual void ExecuteInstant() = 0;
  virtual void FadeBasedOnMovement() = 0;
  void PlayAudio() { sound.PlayAudio(applyClip); }

  // Whose hit area starts the rubbing, and whose movement counts.
  virtual GameObject* Tip() const = 0;
  virtual GameObject* Mover() const = 0;

  void OnUpdate() override;
  void OnOverlap(HitArea& other, bool began) override;

  std::string SlotId;

 protected:
  static constexpr float kEffectSeconds = 1;

  virtual void OnToolCrossed(bool /*entered*/) {}
  void NoteToolPosition();
  // After `playDelay`, which a skip takes away for good.
  void AfterPlayDelay(Callback<> effect);

  Ref<SpineTextureChange> spineTextureChange;
  Ref<GameObject> cleanerObject;
  // For each second of moving.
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
