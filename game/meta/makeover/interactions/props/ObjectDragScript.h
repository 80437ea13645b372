#pragma once

#include <vector>

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/interactions/Rearmable.h"

class HitArea;

// A tool that the player drags: it follows the finger with a little lag, leans to the nearest target, and slides home.
// A finger that comes down elsewhere calls it.
class ObjectDragScript final : public Component, public PointerTarget, public Rearmable {
 public:
  static void Describe(Description<ObjectDragScript>& type);

  void SetForceStopDrag() { forceStopDrag = true; }
  void ResetForceStopDrag() { forceStopDrag = false; }
  void OneTimeCalledOnStartDrag();
  void OnFlip();
  void OnGivenRotate();
  void OnDragCompleteCall() { onDragEnd.Raise(); }
  // Brings the progress bar up to this count; one that is not above the bar's is added as it is.
  void OnProgressIncrease(float Progress);
  void Rearm() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnPressed(const Touch& touch) override;
  void OnHeld(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;

  // From the finger to the tool, in the world.
  Vec3 _dragOffset;
  // Where TargetCollider is on the screen, in every frame of a drag.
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
  // The hint for an idle player.
  Ref<GameObject> particle;
  bool canStopReturnToOriginalPos = false;
  // In its parent, so that home moves with the character.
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

  // The one that came down last holds the tool.
  int finger = 0;
  // The dragging finger is not on the tool itself.
  bool isCalled = false;
  Tween turn;
  Tween slide;
  Tween leap;
};
