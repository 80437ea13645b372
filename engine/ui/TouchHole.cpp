/*
 * Decides whether a touch may pass a widget: the widget must count as the cover, and the point
 * must lie in the area.
 */
#include "engine/ui/TouchHole.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(TouchHole);

void TouchHole::Describe(Description<TouchHole>& type) {
  type.Field("area", &TouchHole::area).Field("cover", &TouchHole::cover).Field("round", &TouchHole::round);
}

bool TouchHole::Opens(const GameObject& widget, Vec2 screenPoint) const {
  // Without `area`, the hole's own widget is no cover, or touches would miss it too.
  const bool isCover = cover ? &widget == cover : Object().IsBelow(widget) && (area || &widget != &Object());
  const Rect* const rect = area ? area.Get() : Object().Get<Rect>();
  if (!isCover || !rect || !rect->ContainsScreenPoint(screenPoint)) return false;
  const Box box = rect->LocalBox();
  const Vec2 fromMiddle = rect->FromScreen(screenPoint) - box.Center();
  // In a box of 200 by 100, the offset (30, 40) becomes (0.15, 0.4) with length 0.43, which is
  // inside; (80, 40) gives 0.57, which is not.
  return !round || Vec2(fromMiddle.x / box.Width(), fromMiddle.y / box.Height()).Length() <= 0.5f;
}
