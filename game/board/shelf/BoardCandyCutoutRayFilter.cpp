/*
 * Keeps a TouchHole on the overlay in step with the rectangle of the unmask object, and answers
 * for a single point by the same rule.
 */
#include "game/board/shelf/BoardCandyCutoutRayFilter.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchHole.h"
#include "game/board/shelf/BoardCandySpriteCutoutMask.h"

REGISTER(BoardCandyCutoutRayFilter);

void BoardCandyCutoutRayFilter::Describe(Description<BoardCandyCutoutRayFilter>& type) {
  type.Field("m_TargetUnmask", &BoardCandyCutoutRayFilter::m_TargetUnmask);
}

bool BoardCandyCutoutRayFilter::IsRaycastLocationValid(Vec2 screenPoint) const {
  // Without a hole, the overlay takes a touch at every point.
  return !HasHole() || !m_TargetUnmask->Object().Get<Rect>()->ScreenBox().Contains(screenPoint);
}

bool BoardCandyCutoutRayFilter::HasHole() const { return IsRunning() && m_TargetUnmask && m_TargetUnmask->IsRunning(); }

void BoardCandyCutoutRayFilter::FollowHole() {
  if (!IsAlive()) return;
  TouchHole& hole = Object().GetOrAdd<TouchHole>();
  // Enabling, disabling and each late update lead here, so the hole closes as soon as either
  // component stops running.
  hole.SetEnabled(HasHole());
  if (HasHole()) hole.SetArea(m_TargetUnmask->Object().Get<Rect>());
}
