/*
 * Works out a widget's box from its parent's box, and keeps the object's position equal to
 * `origin` + `at`. Setters change the fields and call Changed, which runs Place here and down
 * through the children, then tells Layout. Layout's own lengths arrive through Drive and win over
 * size and margins. The placed values let the next Place see whether the anchored position or the
 * object has been moved meanwhile. Functions that return a place settle the layout before they
 * read `box` or a transform.
 */
#include "engine/ui/Rect.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutGroup.h"

REGISTER(Rect);

namespace {

void FollowCamera(const GameObject& widget) {
  if (Canvas* const canvas = Canvas::Of(widget)) canvas->Follow();
}

}  // namespace

void Rect::Describe(Description<Rect>& type) {
  type.Field("at", &Rect::at)
      .Field("size", &Rect::size)
      .Field("anchor", &Rect::anchors)
      .Field("pivot", &Rect::pivot)
      .Field("stretch", &Rect::stretch)
      .AfterChange(&Rect::OnFieldsChanged);
}

Vec2 Rect::AnchoredPosition() const {
  Layout::Settle(*this);
  AdoptObjectPosition();
  return at;
}

void Rect::SetAnchoredPosition(Vec2 position) {
  Layout::Settle(*this);
  // Both are set, and `placedPosition` too, so that AdoptObjectPosition sees no move from outside.
  // Changed isn't needed, because the position has no effect on the box or the children.
  at = placedAt = position;
  placedPosition = origin + at;
  Object().SetLocalPosition({placedPosition, Object().LocalPosition().z});
}

void Rect::SetSize(Vec2 newSize) {
  // Settles before the width is taken, because TakeLength settles for a stretched height, and the
  // new width isn't placed by then.
  if (anchors.Stretches(1)) Layout::Settle(*this);
  const bool wider = TakeLength(0, newSize.x);
  // TakeLength comes first, or a changed width would skip the height.
  if (TakeLength(1, newSize.y) || wider) Changed();
}

void Rect::SetLength(int axis, float length) {
  if (TakeLength(axis, length)) Changed();
}

bool Rect::TakeLength(int axis, float length) {
  if (length != kAuto) length = std::max(length, 0.0f);
  if (anchors.Stretches(axis) && length != kAuto) {
    Layout::Settle(*this);
    // The margins take up the difference in proportion to the pivot, so that the pivot stays in
    // place. From 200 to 150 with pivot 0.2, the left margin grows by 10 and the right one by 40.
    const float shrinking = box.Size()[axis] - length;
    Margins& margins = stretch.margins;
    (axis == 0 ? margins.left : margins.bottom) += shrinking * pivot[axis];
    (axis == 0 ? margins.right : margins.top) += shrinking * (1 - pivot[axis]);
  } else if (size[axis] == length && (driven[axis] == kAuto || length == kAuto)) {
    // Setting kAuto again keeps the driven length. Setting the same fixed length on a driven axis
    // does go on, to end the driving.
    return false;
  }
  size[axis] = length;
  driven[axis] = kAuto;
  return true;
}

void Rect::SetAnchors(const Anchors& value) {
  if (anchors == value) return;
  anchors = value;
  // Kept in step with the anchors, or OnFieldsChanged would stretch an axis again that no longer
  // stretches.
  for (const int axis : {0, 1}) stretch.axes[axis] = anchors.Stretches(axis);
  Changed();
}

void Rect::SetPivot(Vec2 value) {
  if (pivot == value) return;
  pivot = value;
  Changed();
}

void Rect::SetPivotInPlace(Vec2 value) {
  const Vec2 shift = (value - pivot) * Size();
  // Worked out before SetPivot moves the object. The shift is in the object's own space, so its
  // angles and scale count: from pivot 0 to 0.5 at width 100 and scale 2, the object moves by 100.
  const Vec3 position =
      Transform::Of(Object().LocalPosition(), Object().LocalAngles(), Object().LocalScale()).Point(shift);
  SetPivot(value);
  Object().SetLocalPosition(position);
}

void Rect::SetMargins(const Margins& margins) {
  if (stretch.margins == margins) return;
  stretch.margins = margins;
  Changed();
}

void Rect::FillParent(const Margins& margins) {
  SetAnchors(Anchors::Full());
  SetMargins(margins);
  SetAnchoredPosition({});
}

Box Rect::LocalBox() const {
  Layout::Settle(*this);
  return box;
}

std::array<Vec3, 4> Rect::Corners() const {
  FollowCamera(Object());
  const auto [low, high] = LocalBox();
  const Transform& world = Object().WorldTransform();
  return {world.Point(low), world.Point({low.x, high.y}), world.Point(high), world.Point({high.x, low.y})};
}

Box Rect::WorldBox() const {
  FollowCamera(Object());
  // Taken before the world transform is read, because settling the layout can move the object.
  const Box local = LocalBox();
  return Object().WorldTransform().Bounds(local);
}

Vec3 Rect::WorldCenter() const {
  FollowCamera(Object());
  return Object().ToWorld(LocalBox().Center());
}

Box Rect::BoxIn(const GameObject& space) const {
  FollowCamera(Object());
  // The other widget may be out of date too, and with it the space for the result.
  if (const Rect* const other = space.Get<Rect>()) Layout::Settle(*other);
  const Box local = LocalBox();
  return (space.WorldTransform().Inverse() * Object().WorldTransform()).Bounds(local);
}

Box Rect::ScreenBox() const {
  // Called even if there is a camera, because it also brings `box` and the transform up to date
  // for the next lines.
  const Box world = WorldBox();
  const Camera* const camera = Canvas::CameraOf(Object());
  return camera ? (camera->ToScreen() * Object().WorldTransform()).Bounds(box) : world;
}

Vec2 Rect::FromScreen(Vec2 screenPoint) const {
  FollowCamera(Object());
  Layout::Settle(*this);
  const Camera* const camera = Canvas::CameraOf(Object());
  const Vec2 world = camera ? camera->ScreenToWorld(screenPoint) : screenPoint;
  return Object().ToLocal({world, Object().Position().z}).XY();
}

bool Rect::ContainsScreenPoint(Vec2 screenPoint) const {
  return !WorldBox().IsEmpty() && box.Contains(FromScreen(screenPoint));
}

Rect* Rect::ParentRect() const {
  const GameObject* const parent = Object().Parent();
  return parent ? parent->Get<Rect>() : nullptr;
}

void Rect::OnCreated() {
  Place();
  Layout::PlacementChanged(Object());
}

void Rect::OnEnabled() {
  if (unsettled) Layout::Unsettle(*this);
  if (std::exchange(resized, false)) Layout::Resized(*this);
}

void Rect::OnParentChanged() {
  const bool keepsWorld = Object().KeptAtLastMove() == Keep::World;
  const Vec3 position = Object().LocalPosition();
  // Lengths given under the old parent don't hold under the new one, unless the object is to stay
  // as it was in the world.
  if (!keepsWorld) driven = {kAuto, kAuto};
  Place();
  // Place has moved the object to suit the new origin. This puts it back, and the next
  // AdoptObjectPosition turns the difference into a new `at`.
  if (keepsWorld) Object().SetLocalPosition(position);
  Layout::PlacementChanged(Object());
  Layout::TellResized();
}

void Rect::OnChildrenChanged() {
  if (LayoutGroup::Of(Object())) Layout::Changed(Object());
}

void Rect::OnCopied(const Component& original) {
  const auto& source = static_cast<const Rect&>(original);
  source.AdoptObjectPosition();
  at = placedAt = source.at;
  // The copy's present position counts as placed, so that the next Place keeps `at` and doesn't
  // take the position for a move.
  placedPosition = Object().LocalPosition().XY();
  placedSize = size;
  placedAnchors = anchors;
  driven = source.driven;
}

void Rect::OnFieldsChanged() {
  for (const int axis : {0, 1}) {
    if (size[axis] != placedSize[axis]) driven[axis] = kAuto;
    // Anchors that already stretch, such as 0.2 to 0.8, are kept. Others are spread over the whole
    // parent.
    if (!stretch.axes[axis] || anchors.Stretches(axis)) continue;
    anchors.min[axis] = 0;
    anchors.max[axis] = 1;
  }
  Changed();
}

void Rect::Changed() {
  for (const int axis : {0, 1}) {
    if (anchors.Stretches(axis) != placedAnchors.Stretches(axis)) driven[axis] = kAuto;
  }
  Place();
  Layout::PlacementChanged(Object());
  Layout::TellResized();
}

void Rect::AdoptObjectPosition() const {
  const Vec2 position = Object().LocalPosition().XY();
  // If `at` itself has changed, it wins over the object's position. Otherwise a moved object sets
  // it: with origin 100, a move from 120 to 150 changes `at` from 20 to 50.
  if (at != placedAt || position == placedPosition) return;
  at = placedAt = position - origin;
  placedPosition = position;
}

// Updates `origin`. Returns the rectangle, with the pivot at (0, 0).
Box Rect::ComputeBox() {
  const Rect* const parent = ParentRect();
  // Reads the parent's box without settling it, so the parent must be placed first, as Place does
  // from the top down.
  const Box outer = parent ? parent->box : Box();
  const Box span{outer.min + outer.Size() * anchors.min, outer.min + outer.Size() * anchors.max};
  const Box within = Inset(span, stretch.margins);
  Vec2 lengths;
  for (const int axis : {0, 1}) {
    if (anchors.Stretches(axis)) {
      lengths[axis] = within.Size()[axis];
      // In a parent from -100 to 100 with margins 10 and 30, the span is -90 to 70, so pivot 0.5
      // puts the origin at -10.
      origin[axis] = within.min[axis] + lengths[axis] * pivot[axis];
    } else {
      lengths[axis] = size[axis] == kAuto ? kDefaultLength : size[axis];
      origin[axis] = span.min[axis];
    }
    // A driven length doesn't change the origin above, so the widget grows or shrinks around its
    // pivot.
    lengths[axis] = std::max(driven[axis] == kAuto ? lengths[axis] : driven[axis], 0.0f);
  }
  return {-(lengths * pivot), lengths - lengths * pivot};
}

void Rect::Place() {
  // Must run while `origin` is still the old one, because ComputeBox replaces it and a moved
  // object would then get a wrong `at`.
  AdoptObjectPosition();
  const Box before = std::exchange(box, ComputeBox());
  placedAt = at;
  placedSize = size;
  placedAnchors = anchors;
  placedPosition = origin + at;
  const Vec3 position = Object().LocalPosition();
  if (position.XY() != placedPosition) Object().SetLocalPosition({placedPosition, position.z});
  // Children depend only on this box, so a widget that has merely moved needn't place them again.
  if (box == before) return;

  Layout::Unsettle(*this);
  if (box.Size() != before.Size()) Layout::Resized(*this);
  for (const auto& child : Object().ChildList()) {
    Rect* const rect = child->Get<Rect>();
    if (!rect) continue;
    rect->Place();
    if (Layout::FollowsParent(*rect)) Layout::Unsettle(*rect);
  }
}

void Rect::Drive(Vec2 lengths) {
  // Holds until a setter, a changed field or a new parent resets it. An axis given as kAuto isn't
  // driven.
  driven = lengths;
  Place();
}
