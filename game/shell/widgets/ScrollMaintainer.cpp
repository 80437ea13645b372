/*
 * Measures the content of a scroll view and derives from it the view's length and whether it
 * scrolls. OnStart switches the layouts and the fitter off, and UpdateScroll switches the one in
 * use and the fitter on again before it measures. SetMaxSize runs the same update with a new
 * limit. Line() doubles as the check that the needed parts are set; without them nothing happens.
 */
#include "game/shell/widgets/ScrollMaintainer.h"

#include "engine/ui/Column.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Row.h"
#include "engine/ui/Scroll.h"

REGISTER(ScrollMaintainer);

void ScrollMaintainer::Describe(Description<ScrollMaintainer>& type) {
  type.Field("scrollRect", &ScrollMaintainer::scrollRect)
      .Field("ScrollParent", &ScrollMaintainer::ScrollParent)
      .Field("sizeFitter", &ScrollMaintainer::sizeFitter)
      .Field("layoutGroup", &ScrollMaintainer::layoutGroup)
      .Field("Min_X_Size", &ScrollMaintainer::Min_X_Size)
      .Field("Max_X_Size", &ScrollMaintainer::Max_X_Size)
      .Field("IsSetY", &ScrollMaintainer::IsSetY)
      .Field("VerticallayoutGroup", &ScrollMaintainer::VerticallayoutGroup)
      .Field("OffsetSpace", &ScrollMaintainer::OffsetSpace)
      .Call("UpdateScroll", &ScrollMaintainer::UpdateScroll)
      .Call("SetMaxSize", &ScrollMaintainer::SetMaxSize);
}

void ScrollMaintainer::UpdateScroll() {
  LineLayout* const line = Line();
  if (!line) return;
  hasUpdated = true;
  line->SetEnabled(true);
  sizeFitter->SetEnabled(true);
  const int axis = IsSetY ? 1 : 0;
  const float wanted = scrollRect->Content()->Size()[axis] + (IsSetY ? OffsetSpace : 0);
  const bool isTooShort = wanted < Min_X_Size;
  // With the default limits for a width, content of 100 gives 150 without scrolling, 500 gives
  // 500, and 1200 gives 999 with scrolling; the layout's spacing is then added. With `IsSetY`, a
  // height of 900 counts as 900 + 154 = 1054 and therefore scrolls.
  SetScrolling(axis, !isTooShort && wanted > Max_X_Size);
  ScrollParent->SetLength(axis, (isTooShort ? Min_X_Size : std::min(wanted, Max_X_Size)) + line->Spacing());
}

void ScrollMaintainer::SetMaxSize(float size) {
  Max_X_Size = size;
  UpdateScroll();
}

void ScrollMaintainer::OnStart() {
  // A popup is filled before its components start, so UpdateScroll may have run already. Then keep its result.
  if (!Line() || hasUpdated) return;
  if (layoutGroup) layoutGroup->SetEnabled(false);
  if (VerticallayoutGroup) VerticallayoutGroup->SetEnabled(false);
  sizeFitter->SetEnabled(false);
  SetScrolling(0, false);
}

LineLayout* ScrollMaintainer::Line() const {
  if (!scrollRect || !ScrollParent || !sizeFitter) return nullptr;
  if (IsSetY) return VerticallayoutGroup;
  return layoutGroup;
}

void ScrollMaintainer::SetScrolling(int axis, bool on) {
  using enum Scroll::Axis;
  // SetAxis takes both directions as one value, so the state of the other axis is read back and
  // kept.
  const bool across = axis == 0 ? on : scrollRect->Moves(0);
  const bool upright = axis == 1 ? on : scrollRect->Moves(1);
  scrollRect->SetAxis(across ? (upright ? Both : Horizontal) : (upright ? Vertical : None));
}
