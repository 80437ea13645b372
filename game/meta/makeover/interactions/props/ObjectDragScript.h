#pragma once

#include <vector>

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/interactions/Rearmable.h"

class HitArea;

// A tool that the player drags. It follows the finger with a small delay, turns towards the nearest target, and slides
// back when it is released. It also comes to a finger that touches the screen beside it.
class ObjectDragScript final : public Component, public PointerTarget, public Rearmable {
 public:
  static void Describe(Description<ObjectDragScript>& type);

  void SetForceStopDrag() { forceStopDrag = true; }
  void ResetForceStopDrag() { forceStopDrag = false; }
  void OneTimeCalledOnStartDrag();
  void OnFlip();
  void OnGivenRotate();
  void OnDragCompleteCall() { onDragEnd.Raise(); }
  // Raises the progress bar's count to `Progress`. If the count isn't lower than that, adds `Progress` instead.
  void OnProgressIncrease(float Progress);
  void Rearm() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnPressed(const Touch& touch) override;
  void OnHeld(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;

  // The distance from the finger to the tool while it is dragged, in world units.
  Vec3 _dragOffset;
  // Called in every frame of a drag, with the position of `TargetCollider` on the screen.
  Calls<Vec2> OnUpdatePosition;

 private:
  void OnSkip();
  const Touch* Caller() const;
  void ComeTo(const Touch& touch);
  void FollowCaller();
  void TurnTo(Vec3 degrees, float seconds);
  void LeanToNearestTarget();
  void SwitchColliders(bool on);
  void ShowHint(bool shown);
  void EndDrag();

  Vec3 _dragOffsetRotate;
  Ref<HitArea> _myColider;
  Ref<HitArea> _triggerColider;
  // A hint that appears if the player does nothing for a while.
  Ref<GameObject> particle;
  bool canStopReturnToOriginalPos = false;
  // The place to which the tool returns. It is local, so that it moves with the guest.
  Vec3 initialPostion;
  Vec3 initialScale;
  Vec3 initialRotation;
  float HintTimeDelay = 10;
  float CurrentIdleTime = 0;
  bool isDragRunning = false;
  std::vector<Ref<GameObject>> targets;
  Vec3 _OffsetRotate;
  Calls<> onDragStart;
  Calls<> onDrag;
  Calls<> onDragEnd;
  float zOffset = 0;
  bool isParticlePlayed = false;
  bool forceStopDrag = false;
  float disbleCallDelay = 0;
  Calls<> OnDragStartOneTime;
  Ref<GameObject> TargetCollider;
  bool onDragStartFirstTime = false;

  // The finger that holds the tool. If several touch the tool, it is the last one.
  int finger = 0;
  // True if the tool has come to a finger that touched the screen beside it.
  bool isCalled = false;
  Tween turn;
  Tween slide;
  Tween leap;
};
