#include "game/shell/widgets/ReadFirst.h"

#include "engine/run/Device.h"
#include "engine/time/Clock.h"

REGISTER(ReadFirst);

namespace {

// A thumb that presses rolls less, a swipe from square to square is longer.
constexpr float kSwipeMillimetres = 4;

}  // namespace

void ReadFirst::Describe(Description<ReadFirst>& type) { type.Field("seconds", &ReadFirst::seconds); }

void ReadFirst::OnEnabled() { shownAt = Clock::Unscaled(); }

void ReadFirst::OnReleased(const Touch& touch) {
  const float swipe = kSwipeMillimetres * Device::Current().PixelsPerMillimetre();
  if (Distance(touch.position, touch.start) >= swipe) swipedAt = Clock::Unscaled();
}

// The click follows the release in the same frame, and asks first.
bool ReadFirst::IsInteractable() const {
  const double now = Clock::Unscaled();
  return now - shownAt >= seconds && now != swipedAt;
}
