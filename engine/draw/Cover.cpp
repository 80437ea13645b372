/*
 * Draws a box with a soft-edged hole as a mesh of quads between rings. Draw places the rings with
 * EdgePoint, and DrawInside cuts each quad to the box and gives its corners their opacity.
 * LocalBounds decides which area is covered, and an empty one draws nothing.
 */
#include "engine/draw/Cover.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ConvexPolygon.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Painter.h"
#include "engine/objects/GameObject.h"

REGISTER(Cover);

namespace {

constexpr int kPointsInCorner = 25;
// Each corner has 25 points and so 24 steps of 3.75 degrees, which makes 100 points in a ring.
constexpr int kEdgePoints = 4 * kPointsInCorner;
constexpr int kSoftRings = 8;
// Even a hard edge fades over one pixel. Otherwise it would look jagged.
constexpr float kMinSoftPixels = 1;
// Counterclockwise from the upper right, to match the angles in EdgePoint.
constexpr Vec2 kQuadrants[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};

// The value of each corner is its opacity.
using Polygon = ConvexPolygon<float>;
using Corner = Polygon::Corner;

void DrawInside(Painter& painter, const Sprite* sprite, const Box& box, const Polygon& whole) {
  // The cut interpolates the opacity, so the fade continues unchanged up to the box's edge.
  const Polygon part = whole.CutTo(box);
  if (part.count < 3) return;
  std::array<Vertex, Polygon::kMaxCorners> vertices;
  for (size_t i = 0; i < part.count; ++i) {
    const auto [place, opacity] = part.corners[i];
    // The share is taken of the whole box, so the quads together show one picture stretched over
    // it.
    const Vec2 share(InverseLerp(box.min.x, box.max.x, place.x), InverseLerp(box.min.y, box.max.y, place.y));
    vertices[i] = {place, sprite ? sprite->Uv(share) : Vec2(), Color().WithAlpha(opacity)};
  }
  painter.DrawMesh(sprite ? sprite->texture.get() : nullptr, std::span(vertices).first(part.count), part.Triangles());
}

// Eases at both ends, so the fade has no visible border: 0.25 becomes about 0.16, and 0.5 stays
// 0.5.
float SmoothStep(float share) { return share * share * (3 - 2 * share); }

}  // namespace

void Cover::Describe(Description<Cover>& type) {
  type.Base<Drawable>()
      .Field("sprite", &Cover::sprite)
      .Field("size", &Cover::size)
      .Field("shape", &Cover::shape)
      .Field("center", &Cover::center)
      .Field("hole", &Cover::hole)
      .Field("rounding", &Cover::rounding)
      .Field("softness", &Cover::softness);
}

void Cover::SetHoleInWorld(const Box& box) {
  // If the object is rotated, the hole is the box around the given one in the object's own axes,
  // and thus larger.
  const Box local = Object().WorldTransform().Inverse().Bounds(box);
  center = local.Center();
  hole = local.Size();
}

Box Cover::LocalBounds() const {
  if (const std::optional<Box> box = WidgetBox::Of(Object(), size)) return *box;
  const Camera* const camera = DrawOrder::CameraOf(Object());
  return camera ? Object().WorldTransform().Inverse().Bounds(camera->WorldBox()) : Box();
}

// Draws rings around the hole, from transparent to opaque. The outermost ring reaches beyond all corners of the box,
// and each ring is cut to the box.
void Cover::Draw(Painter& painter) {
  const Box box = LocalBounds();
  if (box.IsEmpty() || painter.PixelsPerUnit() <= 0) return;
  if (hole.x <= 0 || hole.y <= 0) return sprite ? painter.DrawSprite(*sprite, box) : painter.Fill(box);

  const float soft = std::max(softness, kMinSoftPixels / painter.PixelsPerUnit());
  // The box's full diagonal plus the distance between the centres exceeds the way from the hole's
  // centre to any corner of the box.
  const float far = soft + box.Size().Length() + (center - box.Center()).Length();
  // Ring 0 is the hole's edge with opacity 0, ring 8 lies at `soft` with opacity 1, and ring 9 is
  // the opaque one at `far`.
  const auto cornerAt = [&](int ring, int index) -> Corner {
    if (ring > kSoftRings) return {EdgePoint(index, far), 1};
    const float share = float(ring) / kSoftRings;
    return {EdgePoint(index, soft * share), SmoothStep(share)};
  };
  for (int ring = 0; ring <= kSoftRings; ++ring) {
    for (int i = 0; i < kEdgePoints; ++i) {
      const int next = (i + 1) % kEdgePoints;
      const Polygon quad{{{cornerAt(ring, i), cornerAt(ring, next), cornerAt(ring + 1, next), cornerAt(ring + 1, i)}},
                         4};
      DrawInside(painter, sprite.get(), box, quad);
    }
  }
}

Vec2 Cover::EdgePoint(int index, float distance) const {
  const int quadrant = index / kPointsInCorner;
  // Dividing by 24 makes a corner's last point share its angle with the next corner's first.
  // Points 24 and 25 both face 90 degrees, and the line between them is the rectangle's straight
  // upper side.
  const Vec2 outwards = Vec2::OfAngle(90 * (float(quadrant) + float(index % kPointsInCorner) / (kPointsInCorner - 1)));
  const Vec2 half = hole / 2;
  // A radius above half the shorter side would make the rounded corners overlap.
  const float radius = std::clamp(rounding, 0.0f, std::min(half.x, half.y));
  const Vec2 radii = shape == Shape::Circle ? half : Vec2(radius, radius);
  return center + kQuadrants[quadrant] * (half - radii) + outwards * (radii + Vec2(distance, distance));
}
