/*
 * Moves a column of choices between its hidden x and its original x, and scrolls the list inside
 * it. The other functions need what Initialize sets up, so they call it themselves if a reference
 * is still missing. Show and Hide both end by raising the shared event that
 * OkClosePositionMaintain listens to.
 */
#include "game/meta/makeover/choices/VerticleScrollHandler.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/core/services/DebugClass.h"

REGISTER(VerticleScrollHandler);

void VerticleScrollHandler::Describe(Description<VerticleScrollHandler>& type) {
  type.Field("VerticleScrollViewParent", &VerticleScrollHandler::VerticleScrollViewParent)
      .Field("VerticleScrollView", &VerticleScrollHandler::VerticleScrollView)
      .Field("Offset", &VerticleScrollHandler::Offset)
      .Field("HidePosition", &VerticleScrollHandler::HidePosition);
}

void VerticleScrollHandler::Initialize() {
  if (!MyRect) MyRect = Object().Get<Rect>();
  if (!VerticleScrollView) VerticleScrollView = Object().GetFirstBelow<Scroll>(true);
  const Vec2 position = MyRect->AnchoredPosition();
  // Recorded only once: after this call the column is at HidePosition, and a second reading would
  // take that for its original place.
  if (!OriginalPosition) OriginalPosition = position.x;
  slide.Kill();
  MyRect->SetAnchoredPosition({HidePosition, position.y});
  Object().SetSibling(0);
}

void VerticleScrollHandler::Show() {
  if (!MyRect) Initialize();
  // A column that is in place or on its way isn't started again, but the event is raised all the
  // same.
  const bool isThere = Object().IsActive() && MyRect->AnchoredPosition().x == *OriginalPosition;
  if (!isThere && !slide.IsRunning()) slide = Tween::MoveAnchoredX(MyRect, *OriginalPosition, ScrollSpeed);
  RaiseOnScrollHideShow(false);
}

void VerticleScrollHandler::Hide() {
  if (!MyRect) Initialize();
  // Must come before the event, because its handler in OkClosePositionMaintain counts active
  // objects.
  Object().SetActive(false);
  RaiseOnScrollHideShow(true);
}

Tween VerticleScrollHandler::SetScrollValueByIndex(int choiceIndex, int maxChoiceCount) {
  DebugClass::DebugNormalMessage("choiceIndex :", choiceIndex, " --- ", maxChoiceCount);
  // With an `Offset` of 1, index 2 of 5 options gives 1 - 2 / 5 = 0.6. The lower bound of 1 avoids
  // a division by zero when there are no options.
  return SetScrollValueTween(1 - Offset * float(choiceIndex) / float(std::max(maxChoiceCount, 1)), ScrollSpeed);
}

void VerticleScrollHandler::SetScrollValue(float Value) { ScrollView().SetVertical(Value); }

Tween VerticleScrollHandler::SetScrollValueTween(float Value, float Duration) {
  return Tween::ScrollY(ScrollView(), Value, Duration);
}

Scroll& VerticleScrollHandler::ScrollView() {
  if (!VerticleScrollView) Initialize();
  return *VerticleScrollView;
}
