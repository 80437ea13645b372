/*
 * Narrows a widget once by giving it a temporary preferred width, and does nothing if the widget
 * is already narrower than `maxWidth`.
 */
#include "game/shell/shelf/MaxWidthConstraint.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Fit.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

REGISTER(MaxWidthConstraint);

void MaxWidthConstraint::Describe(Description<MaxWidthConstraint>& type) {
  type.Field("target", &MaxWidthConstraint::target)
      .Field("maxWidth", &MaxWidthConstraint::maxWidth)
      .Call("SetWidthConstraint", &MaxWidthConstraint::SetWidthConstraint);
}

void MaxWidthConstraint::SetWidthConstraint() {
  if (target->Width() < maxWidth) return;
  LayoutItem& limit = target->Object().Add<LayoutItem>();
  limit.SetPreferred({maxWidth, Rect::kAuto});
  // The layout must settle while the temporary item is still there, because the item is removed
  // right afterwards.
  Layout::SettleNow(*target);
  limit.Remove();
}
