/*
 * Moves a scroll view from page to page, with pages spread evenly over positions from 0 to 1. A
 * timer in OnUpdate and the end of a drag both start Snap, which glides to a page, updates the
 * dots and chooses the page for the next automatic turn. `isDraged` holds the timer from the
 * beginning of a drag until the Snap after it has finished.
 */
#include "game/shell/shelf/AutoScrollManger.h"

#include <cmath>

#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Scroll.h"
#include "game/shell/shelf/AutoScrollDotManager.h"

REGISTER(AutoScrollManger);

namespace {

constexpr float kNearAPage = 0.12f;
constexpr float kTurnSeconds = 0.35f;
constexpr float kDragEndSeconds = 0.5f;
constexpr float kRestSeconds = 0.2f;

}  // namespace

void AutoScrollManger::Describe(Description<AutoScrollManger>& type) {
  type.Field("dotManger", &AutoScrollManger::dotManger)
      .Field("scrollRect", &AutoScrollManger::scrollRect)
      .Field("direction", &AutoScrollManger::direction)
      .Field("itemCount", &AutoScrollManger::itemCount)
      .Field("curve", &AutoScrollManger::curve)
      .Field("timeAfterAutoChange", &AutoScrollManger::timeAfterAutoChange);
}

std::vector<float> AutoScrollManger::linspace(float startval, float endval, int steps) {
  const float span = (endval < 0 ? -1.0f : 1.0f) * std::abs(endval - startval);
  std::vector<float> values;
  // Three steps from 0 to 1 give 0, 0.5 and 1. The lower limit of 1 avoids a division by zero when
  // there is a single step.
  for (int k = 0; k < steps; ++k) values.push_back(startval + span * float(k) / float(std::max(steps - 1, 1)));
  return values;
}

int AutoScrollManger::GetCurrentIndex() const {
  // With many pages, the view can be within kNearAPage of several. Take the nearest.
  const float position = Position();
  // With three pages, position 0.45 becomes 0.9 and rounds to page 1, whose place 0.5 is near
  // enough. Position 0.3 also rounds to page 1, but is 0.2 away, so the result is 0.
  const int page = int(std::nearbyint(Clamp01(position) * float(itemCount - 1)));
  const bool isNear =
      page >= 0 && page < std::ssize(valuesToAutoScroll) && std::abs(valuesToAutoScroll[page] - position) < kNearAPage;
  return isNear ? page : 0;
}

void AutoScrollManger::OnStart() {
  valuesToAutoScroll = linspace(0, 1, itemCount);
  if (!scrollRect) return;
  scrollRect->OnDragBegin.Add(this, &AutoScrollManger::OnBeginDrag);
  scrollRect->OnDragEnd.Add(this, &AutoScrollManger::OnEndDrag);
  if (dotManger) dotManger->UpdateDot(GetCurrentIndex());
}

void AutoScrollManger::OnUpdate() {
  if (isDraged) return;
  if (currectTime < timeAfterAutoChange) {
    currectTime += Clock::Delta();
    return;
  }
  currectTime = 0;
  if (CanSnap()) Run(Snap(valuesToAutoScroll[currentIndex], kTurnSeconds));
}

void AutoScrollManger::OnBeginDrag() {
  isDraged = true;
  // Stops a running Snap, which would otherwise go on setting the position against the player's
  // finger.
  StopAll();
}

void AutoScrollManger::OnEndDrag() {
  if (!CanSnap()) return;
  const auto gaps = float(itemCount - 1);
  // With three pages, position 0.6 becomes 1.2, rounds to 1 and leads to 0.5. A single page has no
  // gaps to divide by, so its target is 0.
  Run(Snap(gaps > 0 ? std::nearbyint(Clamp01(Position()) * gaps) / gaps : 0, kDragEndSeconds));
}

bool AutoScrollManger::CanSnap() const {
  if (scrollRect && itemCount > 0) return true;
  Log::Error(scrollRect ? "Item count can not be zero" : "Scroll Rect can not be null");
  return false;
}

float AutoScrollManger::Position() const { return scrollRect->Position()[int(direction)]; }

Routine AutoScrollManger::Snap(float target, float seconds) {
  const float start = Position();
  for (float progress = 0; progress < 1;) {
    progress = std::min(progress + Clock::Delta() / seconds, 1.0f);
    // The position is read again in each frame and only one axis is replaced, so the other axis
    // keeps its value.
    Vec2 position = scrollRect->Position();
    position[int(direction)] = std::lerp(start, target, Clamp01(curve.At(progress)));
    scrollRect->SetPosition(position);
    co_await NextFrame();
  }
  co_await UnscaledSeconds(kRestSeconds);
  // Cleared only after the rest, so the timer can't start a turn while the view is still settling.
  isDraged = false;
  const int page = GetCurrentIndex();
  if (dotManger) dotManger->UpdateDot(page);
  // After the last page, the remainder leads back to page 0.
  currentIndex = (page + 1) % itemCount;
}
