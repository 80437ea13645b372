/*
 * Lets the player drag a tool, either by pressing it or by touching the screen beside it, which
 * makes the nearest tool leap to the finger. OnPressed, OnHeld and OnReleased carry the drag. For
 * a called tool, OnUpdate passes the finger on to them, since the touch didn't begin on the tool.
 * `isDragRunning` divides the update: a dragged tool leans to its nearest target, while an idle
 * one looks for a caller, straightens itself and counts the time until its hint. After a release
 * the tool slides home, unless it may stay where it is.
 */
#include "game/meta/makeover/interactions/props/ObjectDragScript.h"

#include "engine/draw/Camera.h"
#include "engine/input/HitArea.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/SpineProgressUiManager.h"
#include "game/meta/makeover/interactions/props/ToolLeap.h"

REGISTER(ObjectDragScript);

namespace {

constexpr float kFollowShare = 0.3f;
constexpr float kToolQuickTurn = 0.1f;
constexpr float kToolTurn = 0.3f;
constexpr float kToolSlideHome = 0.5f;
// In degrees. A tool that is off by less counts as straight, so rounding errors don't start turns
// again and again.
constexpr float kMinToolTurn = 0.01f;

}  // namespace

void ObjectDragScript::Describe(Description<ObjectDragScript>& type) {
  type.Field("_dragOffset", &ObjectDragScript::_dragOffset)
      .Field("_dragOffsetRotate", &ObjectDragScript::_dragOffsetRotate)
      .Field("_myColider", &ObjectDragScript::_myColider)
      .Field("_triggerColider", &ObjectDragScript::_triggerColider)
      .Field("particle", &ObjectDragScript::particle)
      .Field("canStopReturnToOriginalPos", &ObjectDragScript::canStopReturnToOriginalPos)
      .Field("HintTimeDelay", &ObjectDragScript::HintTimeDelay)
      .Field("targets", &ObjectDragScript::targets)
      .Field("_OffsetRotate", &ObjectDragScript::_OffsetRotate)
      .Field("onDragStart", &ObjectDragScript::onDragStart)
      .Field("onDrag", &ObjectDragScript::onDrag)
      .Field("onDragEnd", &ObjectDragScript::onDragEnd)
      .Field("zOffset", &ObjectDragScript::zOffset)
      .Field("forceStopDrag", &ObjectDragScript::forceStopDrag)
      .Field("disbleCallDelay", &ObjectDragScript::disbleCallDelay)
      .Field("OnUpdatePosition", &ObjectDragScript::OnUpdatePosition)
      .Field("OnDragStartOneTime", &ObjectDragScript::OnDragStartOneTime)
      .Field("TargetCollider", &ObjectDragScript::TargetCollider)
      .Call("SetForceStopDrag", &ObjectDragScript::SetForceStopDrag)
      .Call("ResetForceStopDrag", &ObjectDragScript::ResetForceStopDrag)
      .Call("OneTimeCalledOnStartDrag", &ObjectDragScript::OneTimeCalledOnStartDrag)
      .Call("OnFlip", &ObjectDragScript::OnFlip)
      .Call("OnGivenRotate", &ObjectDragScript::OnGivenRotate)
      .Call("OnDragCompleteCall", &ObjectDragScript::OnDragCompleteCall)
      .Call("OnProgressIncrease", &ObjectDragScript::OnProgressIncrease);
}

void ObjectDragScript::OnCreated() {
  initialPostion = Object().LocalPosition();
  initialScale = Object().LocalScale();
  initialRotation = Object().LocalAngles();
  // A hit area set in the data wins over the object's own.
  if (!_myColider) _myColider = Object().Get<HitArea>();
}

void ObjectDragScript::OnEnabled() {
  if (CharacterSpinePlayableController::isSkipRunning) return Object().SetActive(false);
  // Only the first enabling shows the hint at once. Later it has to wait for the idle time.
  if (!std::exchange(isParticlePlayed, true)) ShowHint(true);
  // Home is wherever the tool is when it gets enabled, which needn't be its place at creation.
  initialPostion = Object().LocalPosition();
  GameDelegates::Raise_OnInteractabeTaskDragEnd();
  GameDelegates::onInteractabeTaskSkip.AddWhileEnabled(this, &ObjectDragScript::OnSkip);
}

void ObjectDragScript::OnDisabled() {
  // Leave a tool that is being destroyed alone.
  if (!IsAlive()) return;
  slide.Kill();
  leap.Kill();
  isCalled = false;
  if (!canStopReturnToOriginalPos) Object().SetLocalPosition(initialPostion);
  Tween::After(this, disbleCallDelay, &ObjectDragScript::OnDragCompleteCall).SetScaled();
  isDragRunning = false;
  CurrentIdleTime = 0;
  // OnReleased leaves the hit area off until EndDrag, but the slide that leads there has just been
  // killed. Switch it on here, or the tool could stay impossible to press.
  SwitchColliders(true);
  // Don't report the end of a drag while the task's final effects play. It would hide the progress bar before the
  // player has seen it full.
  const auto progress = SpineProgressUiManager::Instance;
  if (!progress || progress->IsCounting()) GameDelegates::Raise_OnInteractabeTaskDragEnd();
}

// Undoes what OnSkip has switched off. The hint isn't shown again here.
void ObjectDragScript::Rearm() {
  SetEnabled(true);
  SwitchColliders(true);
}

void ObjectDragScript::OnSkip() {
  onDragStart.Raise();
  SetEnabled(false);
  // Has to come after SetEnabled, because OnDisabled switches the colliders on.
  SwitchColliders(false);
  ShowHint(false);
}

// Returns a finger that has just touched the screen beside all tools and buttons, if this tool is the nearest to it.
// Otherwise returns null.
const Touch* ObjectDragScript::Caller() const {
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != Touch::Phase::Began) continue;
    const Hit hit = Input::HitAt(touch.position);
    if (hit.isWidget || (hit.target && hit.target->Get<ObjectDragScript>())) continue;
    const auto distance = [&](const ObjectDragScript* tool) {
      return (tool->Object().Position().XY() - touch.World()).Length();
    };
    std::vector<ObjectDragScript*> tools = Scenes::FindAll<ObjectDragScript>();
    // Tools that can't be dragged now mustn't compete, or the nearest one could keep the touch
    // from a tool that is able to come.
    std::erase_if(tools, [](const ObjectDragScript* tool) { return !tool->IsRunning() || tool->forceStopDrag; });
    // Each idle tool runs this same search. With tools 1 and 3 units from the finger, the first
    // gets the touch and the second gets null.
    if (!tools.empty() && std::ranges::min(tools, {}, distance) == this) return &touch;
  }
  return nullptr;
}

void ObjectDragScript::ComeTo(const Touch& touch) {
  slide.Kill();
  // The tool may have been sliding home, with its hit area off until the end of the slide.
  if (_myColider) _myColider->SetEnabled(true);
  // Pass the press to the object's other components too, as if the tool itself had been touched. A
  // HandHintHandler on it stops its hint this way.
  for (const auto& component : Object().Components()) {
    if (auto* const target = dynamic_cast<PointerTarget*>(&*component)) target->OnPressed(touch);
  }
  // OnPressed clears `isCalled`, so the flag has to be set after the loop.
  isCalled = isDragRunning = true;
  leap = LeapToFinger(Object(), initialScale, Vec3(touch.World(), Object().Position().z) + _dragOffset);
}

void ObjectDragScript::OnPressed(const Touch& touch) {
  // The drag belongs to this finger. OnHeld and OnReleased ignore the others.
  finger = touch.finger;
  isCalled = false;
  onDragStart.Raise();
  CurrentIdleTime = 0;
  Object().SetLocalScale(initialScale);
  ShowHint(false);
  TurnTo(initialRotation + _dragOffsetRotate, kToolTurn);
}

void ObjectDragScript::OnHeld(const Touch& touch) {
  // While the leap runs, it alone moves the tool. Following the finger at the same time would pull
  // against it.
  if (touch.finger != finger || forceStopDrag || !IsRunning() || leap.IsRunning()) return;
  OneTimeCalledOnStartDrag();
  isDragRunning = true;
  const Vec3 position = Object().Position();
  const Vec3 goal = Vec3(touch.World(), position.z + zOffset) + _dragOffset;
  // Covers 30% of the remaining way in each call, so the tool trails softly. From 10 units away it
  // moves 3, then 2.1, which leaves 4.9.
  Object().SetPosition(Lerp(position, goal, kFollowShare));
  onDrag.Raise();
  const Camera* const camera = Camera::Main();
  if (TargetCollider && camera) OnUpdatePosition.Raise(camera->WorldToScreen(TargetCollider->Position()));
}

void ObjectDragScript::OnReleased(const Touch& touch) {
  if (touch.finger != finger || forceStopDrag || !IsRunning()) return;
  isDragRunning = false;
  leap.Kill();
  CurrentIdleTime = 0;
  // Stays off during the slide home. EndDrag switches it on again, or ComeTo if a new touch calls
  // the tool back earlier.
  if (_myColider) _myColider->SetEnabled(false);
  // The tool stays where it was dropped, so the drag ends at once, without a slide or a turn back.
  if (canStopReturnToOriginalPos) return EndDrag();
  slide = Tween::MoveLocal(Object(), initialPostion, kToolSlideHome).OnComplete(this, &ObjectDragScript::EndDrag);
  TurnTo(initialRotation, kToolTurn);
}

void ObjectDragScript::EndDrag() {
  onDragEnd.Raise();
  if (_myColider) _myColider->SetEnabled(true);
}

void ObjectDragScript::OnUpdate() {
  if (CharacterSpinePlayableController::isSkipRunning) {
    SwitchColliders(false);
    ShowHint(false);
  }
  if (const Touch* const caller = isDragRunning ? nullptr : Caller()) ComeTo(*caller);
  // Comes before the check below, because this can release the tool and end the drag in the same
  // update.
  if (isCalled) FollowCaller();
  if (isDragRunning) return LeanToNearestTarget();
  // The remainder compares angles across full turns: 370 against 10 gives 0, and 350 against 10
  // gives -20 instead of 340.
  const bool isAskew = std::abs(std::remainder(Object().LocalAngle() - initialRotation.z, 360.0f)) > kMinToolTurn;
  // Let a running turn finish. Starting it anew in each update would keep it in its slow
  // beginning.
  if (isAskew && !turn.IsRunning()) TurnTo(initialRotation, kToolQuickTurn);
  // Idle time counts in seconds and only outside a drag. Pressing, releasing and disabling set it
  // back to 0.
  if (CurrentIdleTime > HintTimeDelay) ShowHint(true);
  CurrentIdleTime += Clock::Delta();
}

void ObjectDragScript::FollowCaller() {
  const auto held = std::ranges::find(Input::Touches(), finger, &Touch::finger);
  // Looked up by finger and not by position in the list, which can change as other fingers come
  // and go.
  if (held != Input::Touches().end() && held->phase != Touch::Phase::Ended) return OnHeld(*held);
  isCalled = false;
  // A finger can vanish from the list without a last report. A touch that holds just its number is
  // enough, since OnReleased reads nothing else.
  OnReleased(held == Input::Touches().end() ? Touch{.finger = finger} : *held);
}

void ObjectDragScript::LeanToNearestTarget() {
  const Vec3 position = Object().Position();
  const GameObject* nearest = nullptr;
  for (const GameObject* const target : targets) {
    // Empty entries are skipped. If no target remains, the tool keeps its angle.
    if (!target) continue;
    if (!nearest || Distance(position, target->Position()) < Distance(position, nearest->Position())) nearest = target;
  }
  if (!nearest) return;
  // A running turn would write the angle too and fight with the lean.
  turn.Kill();
  // Turn as far as in the first frame of a tween. The target can change in every frame, so a tween would start again
  // each time.
  const float wanted = (nearest->Position() - position).XY().Angle() + _OffsetRotate.z;
  // With a frame of 0.03 seconds, 0.03 / 0.3 = 0.1, which OutQuad eases to 0.19.
  const float share = Eased(Ease::OutQuad, Clamp01(Clock::Delta() / kToolTurn));
  // The remainder picks the short way round. From 350 to 10 it gives 20 and not -340, so a share
  // of 0.19 turns the tool by 3.8 degrees.
  Object().SetAngle(Object().Angle() + std::remainder(wanted - Object().Angle(), 360.0f) * share);
}

void ObjectDragScript::OneTimeCalledOnStartDrag() {
  // The flag is set before the event goes out, so a handler that leads back here can't raise it
  // twice.
  if (!std::exchange(onDragStartFirstTime, true)) OnDragStartOneTime.Raise();
}

void ObjectDragScript::OnFlip() { TurnTo(initialRotation - _dragOffsetRotate, kToolQuickTurn); }

void ObjectDragScript::OnGivenRotate() { TurnTo(initialRotation + _dragOffsetRotate, kToolQuickTurn); }

void ObjectDragScript::TurnTo(Vec3 degrees, float seconds) {
  // Only one turn may act on the tool, so a new one replaces the old from whatever angle it has
  // reached.
  turn.Kill();
  turn = Tween::Turn(Object(), degrees, seconds).SetEase(Ease::InOutSine);
}

void ObjectDragScript::OnProgressIncrease(float Progress) {
  const float current = SpineProgressUiManager::Instance ? SpineProgressUiManager::Instance->GetCurrentProgress() : 0;
  // A value above the bar's present one is a level to reach, so only the difference is raised: 0.8
  // at 0.5 gives 0.3. Other values go out unchanged as a step. Without a progress manager the
  // present value counts as 0.
  if (Progress > current) {
    Progress -= current;
    DebugClass::DebugNormalMessage("Progress", Progress);
  }
  GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(Progress);
}

void ObjectDragScript::SwitchColliders(bool on) {
  if (_myColider) _myColider->SetEnabled(on);
  if (_triggerColider) _triggerColider->SetEnabled(on);
}

void ObjectDragScript::ShowHint(bool shown) {
  if (particle) particle->SetActive(shown);
}
