#include "game/shell/widgets/MeantPress.h"

#include "engine/run/Device.h"
#include "engine/time/Clock.h"

REGISTER(MeantPress);

namespace {

// As long as a popup moves while it opens. Who plays quickly presses two windows' buttons within half a second.
constexpr double kSecondsToSee = 0.7;
// A thumb that presses rolls less, a swipe from square to square is longer.
constexpr float kSwipeMillimetres = 4;

}  // namespace

void MeantPress::OnEnabled() { shownAt = Clock::Unscaled(); }

void MeantPress::OnReleased(const Touch& touch) {
  const float swipe = kSwipeMillimetres * Device::Current().PixelsPerMillimetre();
  if (Distance(touch.position, touch.start) >= swipe) swipedAt = Clock::Unscaled();
}

// The click follows the release in the same frame, and asks first.
bool MeantPress::IsInteractable() const {
  const double now = Clock::Unscaled();
  return now - shownAt >= kSecondsToSee && now != swipedAt;
}
