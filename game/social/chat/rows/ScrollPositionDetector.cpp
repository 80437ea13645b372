/*
 * Turns the list's offset into one of two positions in each update and calls the receiver only
 * when the position differs from the last one.
 */
#include "game/social/chat/rows/ScrollPositionDetector.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Scroll.h"

REGISTER(ScrollPositionDetector);

void ScrollPositionDetector::Describe(Description<ScrollPositionDetector>& type) {
  type.Field("targetScrollRect", &ScrollPositionDetector::targetScrollRect)
      .Field("allowedHeightOffset", &ScrollPositionDetector::allowedHeightOffset);
}

void ScrollPositionDetector::OnUpdate() {
  const Position now = targetScrollRect->Offset().y < -allowedHeightOffset ? Position::BeyondTop : Position::Normal;
  // Unknown equals neither result, so the first update passes this test as well and reports where
  // the list stands.
  if (std::exchange(positionFloat, now) == now) return;
  auto* const receiver = Object().Get<IScrollPositionMessagesReceiver>();
  if (!receiver) return;
  if (now == Position::BeyondTop) return receiver->OnScrollStartPassed();
  receiver->OnScrollNormalPositionAchieved();
}
