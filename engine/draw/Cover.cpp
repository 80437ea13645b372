#include "engine/draw/Cover.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Painter.h"
#include "engine/objects/GameObject.h"

REGISTER(Cover);

namespace {

constexpr int kPointsInCorner = 25;
constexpr int kEdgePoints = 4 * kPointsInCorner;
constexpr int kSoftRings = 8;
// Even a hard edge fades over a pixel, or it would show steps.
constexpr float kLeastSoftPixels = 1;
constexpr Vec2 kQuadrants[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};

struct Corner {
  Vec2 place;
  float opacity;
};

// A convex polygon; each cut may add a corner to the quad that it began as.
struct Polygon {
  static constexpr size_t kMostCorners = 12;
  static constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5,  0, 5,  6,
                                      0, 6, 7, 0, 7, 8, 0, 8, 9, 0, 9, 10, 0, 10, 11};

  void Add(Corner corner) {
    if (count < kMostCorners) corners[count++] = corner;
  }

  // What lies on the side of `limit` to which `side` points.
  Polygon Cut(int axis, float limit, float side) const {
    Polygon rest;
    for (size_t i = 0; i < count; ++i) {
      const Corner& from = corners[i];
      const Corner& to = corners[(i + 1) % count];
      const float fromInside = (from.place[axis] - limit) * side;
      const float toInside = (to.place[axis] - limit) * side;
      if (fromInside >= 0) rest.Add(from);
      if ((fromInside >= 0) == (toInside >= 0)) continue;
      const float share = fromInside / (fromInside - toInside);
      rest.Add({Lerp(from.place, to.place, share), Lerp(from.opacity, to.opacity, share)});
    }
    return rest;
  }

  std::array<Corner, kMostCorners> corners;
  size_t count = 0;
};

void DrawInside(Painter& painter, const Sprite* sprite, const Box& box, const Polygon& whole) {
  const Polygon part = whole.Cut(0, box.min.x, 1).Cut(0, box.max.x, -1).Cut(1, box.min.y, 1).Cut(1, box.max.y, -1);
  if (part.count < 3) return;
  std::array<Vertex, Polygon::kMostCorners> vertices;
  for (size_t i = 0; i < part.count; ++i) {
    const auto [place, opacity] = part.corners[i];
    const Vec2 share(InverseLerp(box.min.x, box.max.x, place.x), InverseLerp(box.min.y, box.max.y, place.y));
    vertices[i] = {place, sprite ? sprite->Uv(share) : Vec2(), Color().WithAlpha(opacity)};
  }
  painter.DrawMesh(sprite ? sprite->texture.get() : nullptr, std::span(vertices).first(part.count),
                   std::span(Polygon::kFan).first(3 * (part.count - 2)));
}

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
  const Box local = Object().WorldTransform().Inverse().Bounds(box);
  center = local.Center();
  hole = local.Size();
}

Box Cover::LocalBounds() const {
  if (const std::optional<Box> box = WidgetBox::Of(Object(), size)) return *box;
  const Camera* const camera = DrawOrder::CameraOf(Object());
  return camera ? Object().WorldTransform().Inverse().Bounds(camera->WorldBox()) : Box();
}

// Rings around the hole, ever more opaque; the last one reaches beyond every corner of the box.
void Cover::Draw(Painter& painter) {
  const Box box = LocalBounds();
  if (box.IsEmpty() || painter.PixelsPerUnit() <= 0) return;
  if (hole.x <= 0 || hole.y <= 0) return sprite ? painter.DrawSprite(*sprite, box) : painter.Fill(box);

  const float soft = std::max(softness, kLeastSoftPixels / painter.PixelsPerUnit());
  const float far = soft + box.Size().Length() + (center - box.Center()).Length();
  const auto cornerAt = [&](int ring, int index) -> Corner {
    if (ring > kSoftRings) return {EdgePoint(index, far), 1};
    const float share = float(ring) / kSoftRings;
    return {EdgePoint(index, soft * share), SmoothStep(share)};
  };
  for (int ring = 0; ring <= kSoftRings; ++ring) {
    for (int i = 0; i < kEdgePoints; ++i) {
      const int next = (i + 1) % kEdgePoints;
      const Polygon quad{{cornerAt(ring, i), cornerAt(ring, next), cornerAt(ring + 1, next), cornerAt(ring + 1, i)}, 4};
      DrawInside(painter, sprite.get(), box, quad);
    }
  }
}

Vec2 Cover::EdgePoint(int index, float distance) const {
  const int quadrant = index / kPointsInCorner;
  const Vec2 outwards = Vec2::OfAngle(90 * (float(quadrant) + float(index % kPointsInCorner) / (kPointsInCorner - 1)));
  const Vec2 half = hole / 2;
  const float radius = std::clamp(rounding, 0.0f, std::min(half.x, half.y));
  const Vec2 radii = shape == Shape::Circle ? half : Vec2(radius, radius);
  return center + kQuadrants[quadrant] * (half - radii) + outwards * (radii + Vec2(distance, distance));
}
