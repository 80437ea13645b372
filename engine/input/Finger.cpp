#include "engine/input/Finger.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/LastTap.h"
#include "engine/input/Targets.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "engine/ui/Rect.h"

namespace {

constexpr float kDragMillimetres = 3;
// A finger may slip this far off the widget that it presses, and the press still counts. The pressed button also
// shrinks, so its edge moves away from the finger.
constexpr float kSlipMillimetres = 2;
constexpr double kVelocitySeconds = 0.1;
constexpr float kIdleMillimetresASecond = 10;

float Pixels(float millimetres) { return millimetres * Device::Current().PixelsPerMillimetre(); }

}  // namespace

void Finger::Press(Touch& touch) {
  const Hit hit = Input::HitAt(touch.position);
  trail.fill({Clock::Unscaled(), touch.position});
  touch.pressed = touch.over = hit.object;
  touch.camera = hit.camera;
  pressedWidget = overWidget = hit.isWidget;
  silenced = pressedWidget && Input::IsBlocked();
  const bool isForAnother = LastTap::ShouldIgnorePress(hit, touch.position);
  LastTap::NotePress(touch);
  if (silenced) return;

  GameObject* const interceptor = Targets::First(hit.target, pressedWidget, [&](GameObject& object, auto& target) {
    return &object != hit.target && Input::IsInteractable(object) && target.InterceptsPress(touch);
  });
  GameObject* const target = interceptor ? interceptor : hit.target;
  if (target && !isForAnother && Input::IsInteractable(*target)) holder = target;
  Input::Select(pressedWidget ? holder.Get() : nullptr);
  Hover(touch, hit);
  Send(holder, pressedWidget, &PointerTarget::OnPressed, touch);
}

void Finger::Hold(Touch& touch) {
  MeasureVelocity(touch);
  Follow(touch);
  Send(holder, pressedWidget, &PointerTarget::OnHeld, touch);
}

void Finger::Lift(Touch& touch) {
  LastTap::NoteLift(touch);
  if (touch.delta != Vec2()) MeasureVelocity(touch);
  Follow(touch);
  const Ref<GameObject> clicked = holder && holder == entered && !dragClaimed ? holder : nullptr;
  End(touch);
  if (clicked && Input::IsInteractable(*clicked)) Send(clicked, pressedWidget, &PointerTarget::OnClicked, touch);
  Hover(touch, {});
}

void Finger::Cancel(Touch& touch) {
  silenced = touch.cancelled = true;
  End(touch);
  Hover(touch, {});
}

bool Finger::IsIdle(const Touch& touch) const {
  return (yieldsToNextPress || (!holder && !dragger)) && touch.velocity.Length() < Pixels(kIdleMillimetresASecond);
}

void Finger::Follow(Touch& touch) {
  // An object that was deactivated has already reset its press. If it is active again, it must not hear the end of that
  // press.
  if (holder && !holder->IsActiveInTree()) holder = nullptr;
  if (dragger && !dragger->IsActiveInTree()) dragger = nullptr;
  if (pressedWidget && !silenced && Input::IsBlocked()) Cancel(touch);

  const Hit hit = Input::HitAt(touch.position);
  touch.over = hit.object;
  overWidget = hit.isWidget;
  const bool beginsDrag = !touch.dragging && (touch.position - touch.start).Length() >= Pixels(kDragMillimetres);
  touch.dragging |= beginsDrag;
  if (silenced) return;
  if (beginsDrag) BeginDrag(touch);
  if (dragClaimed) {
    Hover(touch, hit.target == holder ? hit : Hit());
  } else if (!IsJustBeside(touch)) {
    Hover(touch, hit);
  }
  Send(dragger, pressedWidget, &PointerTarget::OnDragged, touch);
}

void Finger::MeasureVelocity(Touch& touch) {
  const double now = Clock::Unscaled();
  std::shift_right(trail.begin(), trail.end(), 1);
  trail[0] = {now, touch.position};
  const auto old = std::find_if(trail.begin() + 1, trail.end() - 1,
                                [&](const Sample& sample) { return now - sample.time >= kVelocitySeconds; });
  touch.velocity = now > old->time ? (touch.position - old->position) / float(now - old->time) : Vec2();
}

void Finger::Hover(Touch& touch, const Hit& hit) {
  GameObject* const target = hit.isWidget && Input::IsBlocked() ? nullptr : hit.target;
  if (target == entered) return;
  const Ref<GameObject> left = std::exchange(entered, target);
  Send(left, std::exchange(enteredWidget, hit.isWidget), &PointerTarget::OnLeft, touch);
  Send(entered, enteredWidget, &PointerTarget::OnEntered, touch);
}

bool Finger::IsJustBeside(const Touch& touch) const {
  if (!holder || holder != entered) return false;
  // Objects in the world, such as pieces on the board, lie close together. A thumb that is lifted rolls onto the next
  // one, but still means the first.
  if (!pressedWidget) return !overWidget && Distance(touch.position, touch.start) < Pixels(kSlipMillimetres);
  const Rect* const rect = holder->Get<Rect>();
  if (!rect) return false;
  const Box box = rect->ScreenBox();
  return !box.Contains(touch.position) && box.Grown(Pixels(kSlipMillimetres)).Contains(touch.position);
}

void Finger::BeginDrag(Touch& touch) {
  // The pressed object may be gone by now, for example if it was a cell of a list. Then begin with the object that
  // holds the press.
  GameObject* const from = touch.pressed && touch.pressed->IsActiveInTree() ? touch.pressed : holder;
  GameObject* const claimer = Targets::First(from, pressedWidget, [&](GameObject& object, auto& target) {
    return Input::IsInteractable(object) && target.ClaimsDrag(touch);
  });
  dragClaimed = claimer != nullptr;
  dragger = claimer ? claimer : holder.Get();
  if (holder != dragger) {
    Touch taken = touch;
    taken.cancelled = true;
    Send(std::exchange(holder, nullptr), pressedWidget, &PointerTarget::OnReleased, taken);
  }
  Send(dragger, pressedWidget, &PointerTarget::OnDragBegan, touch);
}

void Finger::End(Touch& touch) {
  Send(std::exchange(dragger, nullptr), pressedWidget, &PointerTarget::OnDragEnded, touch);
  Send(std::exchange(holder, nullptr), pressedWidget, &PointerTarget::OnReleased, touch);
}

void Finger::Send(const GameObject* object, bool isWidget, void (PointerTarget::*call)(const Touch&),
                  const Touch& touch) {
  Targets::Any(object, isWidget, [&](PointerTarget& target) {
    (target.*call)(touch);
    return false;
  });
}
