#pragma once

#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

// The move kind: when the tool touches it, it goes to another place and is complete.
class ObjectMoveInteractableTaskController final : public BaseInteractableTaskController, public OverlapListener {
 public:
  static void Describe(Description<ObjectMoveInteractableTaskController>& type);

  void Init() override;
  void OnFinish() override { SwitchOff(); }
  void Skip(Callback<> continueSkip) override;
  void PlayAfterComplete() override;
  void PrintPosition() const;

  void OnEnabled() override;
  void OnOverlap(HitArea& other, bool began) override;

  Ref<GameObject> TriggerObect;

 private:
  Tween Move();

  Vec3 MoveOffset;
  Vec3 MovePosition;
  float MoveTime = 0;
  float playDelay = 0;
  Calls<> OnAnimation;
  Calls<> OnAnimationStart;
  bool CanChangeLocalPosition = false;
  bool CanChangeFullPosition = false;
  bool IsPlayed = false;
  // Where it stood at its first arming, for a second play.
  std::optional<Vec3> start;
};
