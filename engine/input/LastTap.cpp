#include "engine/input/LastTap.h"

#include <algorithm>
#include <vector>

#include "engine/input/Input.h"
#include "engine/input/Targets.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"

namespace {

constexpr double kLongestPause = 0.3;
constexpr float kReachMillimetres = 5;

struct Tap {
  int finger = 0;
  Vec2 point;
  // All widgets that took touches at `point` when the finger came down, even if others covered them.
  std::vector<Ref<GameObject>> there;
  double liftedAt = -kLongestPause;
};

struct State {
  Tap present;
  Tap last;
};

PerApp<State> state;

bool WasThere(const GameObject* object) {
  return std::ranges::any_of(state->last.there, [&](const Ref<GameObject>& one) { return one == object; });
}

}  // namespace

bool LastTap::ShouldIgnorePress(const Hit& hit, Vec2 screenPoint) {
  const Tap& last = state->last;
  if (!hit.isWidget || Clock::Unscaled() - last.liftedAt >= kLongestPause) return false;
  const float reach = kReachMillimetres * Device::Current().PixelsPerMillimetre();
  return Distance(screenPoint, last.point) < reach && !WasThere(hit.object) && !WasThere(hit.target);
}

void LastTap::NotePress(const Touch& touch) {
  state->present = {touch.finger, touch.position, Targets::WidgetsAt(touch.position)};
}

void LastTap::NoteLift(const Touch& touch) {
  // It was no tap if the finger was dragged, or if another finger has come down since.
  if (touch.dragging || touch.finger != state->present.finger) return;
  state->last = state->present;
  state->last.liftedAt = Clock::Unscaled();
}
