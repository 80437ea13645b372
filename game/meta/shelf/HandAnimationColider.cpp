/*
 * Turns the overlap with the tool into drag events. The start event is raised on every update
 * while the tool is inside, and the end event once when it leaves.
 */
#include "game/meta/shelf/HandAnimationColider.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(HandAnimationColider);

void HandAnimationColider::Describe(Description<HandAnimationColider>& type) {
  type.Field("cleanerObject", &HandAnimationColider::cleanerObject);
}

void HandAnimationColider::OnOverlap(HitArea& other, bool began) {
  if (&other.Object() != cleanerObject) return;
  // Recorded even while the component is disabled, although the start event below is then held
  // back.
  isInside = began;
  if (!began) return GameDelegates::Raise_OnInteractabeTaskDragEnd();
  if (IsEnabled()) GameDelegates::Raise_OnInteractabeTaskDragStart();
}

void HandAnimationColider::OnUpdate() {
  if (isInside) GameDelegates::Raise_OnInteractabeTaskDragStart();
}
