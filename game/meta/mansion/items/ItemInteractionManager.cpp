/*
 * Turns the first finger's touch into events on the register of the thing under it. UUpdate runs
 * every frame: while the finger is down, FollowFinger checks for dragging, finds the target and
 * then starts, continues or leaves it; when the finger lifts, Lift decides between a press and the
 * end of a hold. All of them share the state in `finger`, which must be reset between touches.
 * Locks and the exclusive list decide which things can be reached.
 */
#include "game/meta/mansion/items/ItemInteractionManager.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/input/HitArea.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "game/meta/makeover/characters/RevealController.h"

namespace {

constexpr float kPlainDensity = 160;
constexpr float kHoldSlack = 10;
constexpr float kCameraSlack = 0.1f;

void AddOnce(std::vector<Ref<InteractionItemRegister>>& list, InteractionItemRegister& added) {
  // Drop the entries of destroyed things here, so that the list doesn't grow as rooms change.
  std::erase_if(list, [](const Ref<InteractionItemRegister>& known) { return !known; });
  if (std::ranges::count(list, &added, &Ref<InteractionItemRegister>::Get) == 0) list.push_back(&added);
}

}  // namespace

void ItemInteractionManager::OnCreated() {
  Instance = this;
  // Scales the threshold to the screen's density. At 480 dots per inch, 5 becomes 5 * 480 / 160 =
  // 15, and the limit during a hold becomes 25.
  const float scaled = std::trunc(_dragThreshold * Device::Current().dotsPerInch / kPlainDensity);
  // The threshold never drops below its starting value, even if the device reports a density of 0.
  if (std::isfinite(scaled)) _dragThreshold = std::max(_dragThreshold, scaled);
  _dragDistanceThreshold = _dragThreshold + kHoldSlack;
}

void ItemInteractionManager::Register(InteractionItemRegister& itemRegister) {
  AddOnce(intereactionItemList, itemRegister);
}

void ItemInteractionManager::EnableExclusive(InteractionItemRegister& itemRegister) {
  AddOnce(_enabledItems, itemRegister);
}

void ItemInteractionManager::DisableExclusive(InteractionItemRegister& itemRegister) {
  std::erase_if(_enabledItems, [&](const auto& known) { return !known || known.Get() == &itemRegister; });
}

void ItemInteractionManager::UUpdate() {
  if (!_raycastCamera) _raycastCamera = Camera::Main();
  // During a reveal the room is still there behind a curtain, and must not be touched.
  const Ref<RevealController> reveal = RevealController::Instance;
  // Exclusive things get past the locks, but not past a reveal.
  const bool isLocked = (!_lockList.empty() && _enabledItems.empty()) || (reveal && reveal->IsShowing());
  if (isLocked || !_raycastCamera || Input::Touches().empty()) {
    // Forget the touch. The finger may lift while touches are locked, and the next touch must not go on where this one
    // ended.
    finger = {};
    return;
  }
  const Touch touch = Input::Touches().front();
  // Count this as a touch on a button, even if the button has disappeared under the finger.
  const bool isOverUi = Input::IsOverWidget(touch.finger) || Input::IsBlocked();
  // Handle the lift before the check for widgets. A hold must end even if the finger is over a
  // button by then.
  if (touch.phase == Touch::Phase::Ended) return Lift(isOverUi);
  if (!isOverUi && !finger._mouseUpRequired) FollowFinger(touch);
}

void ItemInteractionManager::CheckDrag(const Touch& touch) {
  const Vec3 camera = _raycastCamera->Object().Position();
  // Set once per touch, so the camera's movement adds up from the start. The finger's movement is
  // measured from frame to frame.
  if (!finger._pastCameraPosition) finger._pastCameraPosition = camera;
  const std::optional<Vec2> past = std::exchange(finger._pastDragPosition, touch.position);
  if (!past) return;
  const float distance = (touch.position - *past).Length();
  if (finger._holdStarted) finger._dragDistanceOnHold += distance;
  // Slow movement counts only during a hold. With limits of 5 and 15, steps of 4 pixels never pass
  // the first limit, but four of them make 16 and pass the second.
  finger._dragDetected = distance > _dragThreshold || finger._dragDistanceOnHold > _dragDistanceThreshold ||
                         (camera - *finger._pastCameraPosition).Length() > kCameraSlack;
}

InteractionItemRegister* ItemInteractionManager::FindTarget(const Touch& touch) const {
  const HitArea* const hit = Input::Pick(Input::RayAt(touch.position, _raycastCamera));
  if (!hit) return nullptr;
  // If there are exclusive things, they replace the normal list, even when nothing is locked.
  for (const Ref<InteractionItemRegister>& candidate : _enabledItems.empty() ? intereactionItemList : _enabledItems) {
    if (ItemVisualBase* const piece = candidate ? candidate->GetVisualColliders(*hit) : nullptr) {
      // The events raised later pass this piece, so it must be set before the register is
      // returned.
      candidate->lastActiveVisual = piece;
      return candidate;
    }
  }
  return nullptr;
}

void ItemInteractionManager::FollowFinger(const Touch& touch) {
  CheckDrag(touch);
  const Ref<InteractionItemRegister> target = FindTarget(touch);
  // The touch has no thing yet. The finger may also have come down beside one and slid onto it.
  if (!finger.CurrentActive) {
    finger.CurrentActive = target;
    finger._holdTime = 0;
    if (target) target->OnPressedDown.Raise(target->lastActiveVisual);
  } else if (finger.CurrentActive.Get() != target.Get()) {
    Leave();
    finger.CurrentActive = target;
  } else if (!finger._holdAborted) {
    Stay();
  }
}

void ItemInteractionManager::Leave() {
  InteractionItemRegister& left = *finger.CurrentActive;
  (std::exchange(finger._holdStarted, false) ? left.OnHoldEnd : left.OnFocusLost).Raise(nullptr);
  finger._holdTime = finger._dragDistanceOnHold = 0;
  finger._mouseUpRequired = true;
}

// Runs in each frame in which the finger stays on the same thing. With frames of 0.1 seconds, the
// third call reaches 0.3, passes kHoldSeconds and starts the hold.
void ItemInteractionManager::Stay() {
  InteractionItemRegister& held = *finger.CurrentActive;
  finger._holdTime += Clock::Delta();
  // The flag is touched only once the time is up, and then reads true on later calls. So
  // OnHoldStart is raised once per hold, and OnPressedDown in the other frames.
  const bool holdBegins = finger._holdTime > kHoldSeconds && !std::exchange(finger._holdStarted, true);
  (holdBegins ? held.OnHoldStart : held.OnPressedDown).Raise(held.lastActiveVisual);
  if (!finger._holdStarted) return;
  if (!finger._dragDetected) return held.OnHold.Raise(held.lastActiveVisual);
  finger._holdStarted = false;
  // Blocks further calls of Stay and makes Lift return early, so an aborted hold can't become a
  // press or a second hold.
  finger._holdAborted = true;
  finger._holdTime = finger._dragDistanceOnHold = 0;
  held.OnHoldAborted.Raise(held.lastActiveVisual);
}

void ItemInteractionManager::Lift(bool isOverUi) {
  // Reset the state before raising events, so that each return below leaves a fresh start for the
  // next touch.
  const Finger lifted = std::exchange(finger, {});
  InteractionItemRegister* const touched = lifted.CurrentActive;
  if (!touched || lifted._holdAborted) return;
  if (lifted._holdStarted) return touched->OnHoldEnd.Raise(touched->lastActiveVisual);
  // A thing without listeners for OnPressed doesn't raise interactionSignal either.
  if (isOverUi || lifted._dragDetected || touched->OnPressed.IsEmpty()) return;
  touched->OnPressed.Raise(touched->lastActiveVisual);
  interactionSignal.Raise({touched});
}
