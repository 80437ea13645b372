/*
 * Turns a finger's place on the track into a share from 0 to 1, and a share into anchors for the
 * handle. Touches go through FollowFinger and ShareAt to the subclass's SetShare, and ShowHandle
 * does the reverse with Share. In a Scroll that moves across the rail, a press alone sets nothing:
 * the value waits for a drag or the release.
 */
#include "engine/ui/Rail.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"

void Rail::Describe(Description<Rail>& type) {
  type.Base<Control>()
      .Field("towards", &Rail::towards)
      .Field("handle", &Rail::handle)
      .AfterChange(&Rail::ShowIfRunning);
}

bool Rail::ClaimsDrag(const Touch& touch) const {
  return touch.MainAxis() == Along() || !Scroll::Around(Object(), touch.MainAxis());
}

void Rail::OnPressed(const Touch& touch) {
  Control::OnPressed(touch);
  // Keeps the handle from jumping to the finger: with share 0.5 and a finger at 0.53, grip is
  // -0.03, and a move to 0.63 gives 0.6.
  grip = handle && handle->ContainsScreenPoint(touch.position) ? Share() - ShareAt(touch.position) : 0;
  if (!IsInScroll()) FollowFinger(touch);
}

void Rail::OnHeld(const Touch& touch) {
  if (touch.dragging || !IsInScroll()) FollowFinger(touch);
}

void Rail::OnReleased(const Touch& touch) {
  Control::OnReleased(touch);
  if (!touch.cancelled) FollowFinger(touch);
}

void Rail::OnEnabled() {
  Control::OnEnabled();
  Show();
}

void Rail::ShowIfRunning() {
  if (IsRunning()) Show();
}

void Rail::Span(Rect& widget, float from, float to) const {
  Anchors anchors = widget.GetAnchors();
  // Backwards, 0.2 to 0.5 becomes 0.5 to 0.8.
  anchors.min[Along()] = IsBackwards() ? 1 - to : from;
  anchors.max[Along()] = IsBackwards() ? 1 - from : to;
  widget.SetAnchors(anchors);
}

void Rail::ShowHandle() const {
  const float from = Share() * (1 - HandleLength());
  if (handle) Span(*handle, from, from + HandleLength());
}

float Rail::ShareAt(Vec2 screenPoint) const {
  const Rect* const track = handle && handle->ParentRect() ? handle->ParentRect() : Object().Get<Rect>();
  const Box box = track ? track->LocalBox() : Box();
  const float length = box.Size()[Along()];
  // Without a track the length is 0, so this also protects the use of `track` below. A handle as
  // long as the track would cause a division by 0.
  if (length <= 0 || HandleLength() >= 1) return Share();
  const float share = (track->FromScreen(screenPoint) - box.min)[Along()] / length;
  // The handle's middle can't reach the track's ends: with length 0.2, a finger at 0.3 gives (0.3
  // - 0.1) / 0.8 = 0.25.
  return ((IsBackwards() ? 1 - share : share) - HandleLength() / 2) / (1 - HandleLength());
}

bool Rail::IsInScroll() const { return Scroll::Around(Object(), 1 - Along()); }

void Rail::FollowFinger(const Touch& touch) {
  const bool restsOnHandle = grip != 0 && touch.position == touch.start;
  if (IsInteractable() && !restsOnHandle) SetShare(Clamp01(ShareAt(touch.position) + grip));
}
