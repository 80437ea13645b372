#include "game/shell/widgets/ReadFirst.h"

#include "engine/run/Device.h"
#include "engine/time/Clock.h"

REGISTER(ReadFirst);

namespace {

// A thumb that presses a button rolls less than this. A swipe from one square of the board to the next is longer.
constexpr float kSwipeMillimetres = 4;

}  // namespace

void ReadFirst::Describe(Description<ReadFirst>& type) { type.Field("seconds", &ReadFirst::seconds); }

void ReadFirst::OnEnabled() { shownAt = Clock::Unscaled(); }

void ReadFirst::OnReleased(const Touch& touch) {
  const float swipe = kSwipeMillimetres * Device::Current().PixelsPerMillimetre();
  if (Distance(touch.position, touch.start) >= swipe) swipedAt = Clock::Unscaled();
}

// At the end of a touch, OnReleased is called first, then this, then the button's click, all in the same frame. So
// `now` equals `swipedAt` if the touch was a swipe.
bool ReadFirst::IsInteractable() const {
  const double now = Clock::Unscaled();
  return now - shownAt >= seconds && now != swipedAt;
}
