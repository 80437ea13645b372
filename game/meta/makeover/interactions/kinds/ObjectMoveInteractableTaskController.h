#pragma once

#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

// A part of a hands-on task: an object moves away when the tool touches it, like a spider that flees. The part is
// complete when the object has arrived.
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
  // The object's place before the first play. Init puts it back there.
  std::optional<Vec3> start;
};
