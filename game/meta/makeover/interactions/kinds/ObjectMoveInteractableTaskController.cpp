/*
 * Moves an object with a tween whose target depends on two flags. A touch and a skip both complete
 * the task when the tween ends, and the skip then goes on. PlayAfterComplete uses the same move,
 * but raises calls instead of completing the task.
 */
#include "game/meta/makeover/interactions/kinds/ObjectMoveInteractableTaskController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(ObjectMoveInteractableTaskController);

void ObjectMoveInteractableTaskController::Describe(Description<ObjectMoveInteractableTaskController>& type) {
  type.Base<BaseInteractableTaskController>()
      .Field("MoveOffset", &ObjectMoveInteractableTaskController::MoveOffset)
      .Field("MovePosition", &ObjectMoveInteractableTaskController::MovePosition)
      .Field("MoveTime", &ObjectMoveInteractableTaskController::MoveTime)
      .Field("TriggerObect", &ObjectMoveInteractableTaskController::TriggerObect)
      .Field("playDelay", &ObjectMoveInteractableTaskController::playDelay)
      .Field("OnAnimation", &ObjectMoveInteractableTaskController::OnAnimation)
      .Field("OnAnimationStart", &ObjectMoveInteractableTaskController::OnAnimationStart)
      .Field("CanChangeLocalPosition", &ObjectMoveInteractableTaskController::CanChangeLocalPosition)
      .Field("CanChangeFullPosition", &ObjectMoveInteractableTaskController::CanChangeFullPosition)
      .Call("PrintPosition", &ObjectMoveInteractableTaskController::PrintPosition);
}

void ObjectMoveInteractableTaskController::Init() {
  // Only the first Init stores the place. A later one would store the place to which the object
  // has moved.
  if (!start) start = Object().LocalPosition();
  Object().SetLocalPosition(*start);
}

void ObjectMoveInteractableTaskController::OnEnabled() {
  // std::exchange returns the old flag, so the sound plays only the first time the component is
  // enabled.
  if (std::exchange(IsPlayed, true)) return;
  AudioManager::Play(UIAudioClipEnum::ObjectEntry, 1);
  DebugClass::DebugNormalMessage("PlaySFX: ObjectEntry ", Object().Name());
}

Tween ObjectMoveInteractableTaskController::Move() {
  GameObject& object = Object();
  // This flag wins over CanChangeLocalPosition. MovePosition is a target, while MoveOffset is
  // added to the current place: from x = 3, a value of 2 leads to x = 2 here, but to x = 5 below.
  if (CanChangeFullPosition) return Tween::MoveLocal(object, MovePosition, MoveTime).SetEase(Ease::Linear);
  const Tween move = CanChangeLocalPosition ? Tween::MoveLocal(object, object.LocalPosition() + MoveOffset, MoveTime)
                                            : Tween::Move(object, object.Position() + MoveOffset, MoveTime);
  return move.SetEase(Ease::InOutSine);
}

void ObjectMoveInteractableTaskController::OnOverlap(HitArea& other, bool began) {
  if (began && &other.Object() == TriggerObect) Move().OnComplete(this, [this] { Complete(); });
}

void ObjectMoveInteractableTaskController::Skip(Callback<> continueSkip) {
  Move().OnComplete(this, [this, continueSkip] {
    // Complete comes first, so that this part is done before the skip goes on.
    Complete();
    continueSkip();
  });
}

void ObjectMoveInteractableTaskController::PlayAfterComplete() {
  if (IsSkipRunning()) return SwitchOff();
  OnAnimationStart.Raise();
  // OnAnimationStart doesn't wait for the delay, but OnAnimation waits for both times. With a
  // `playDelay` of 1 and a MoveTime of 2, it is raised after 3 seconds.
  Tween::After(this, playDelay, [this] { Move().OnComplete(this, [this] { OnAnimation.Raise(); }); }).SetScaled();
}

void ObjectMoveInteractableTaskController::PrintPosition() const {
  const Vec3 at = Object().Position();
  Log::Info("(", at.x, ", ", at.y, ", ", at.z, ")");
}
