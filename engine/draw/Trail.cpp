/*
 * Advance ages the points that the object has left behind, adds its present place at the front and
 * cuts the tail at `life`. The points are in world coordinates, so the ribbon stays where it is
 * when the object moves on. Edges turns them into pairs of corners for both LocalBounds, which
 * takes them back to the object's space, and Draw, which uses them as they are.
 */
#include "engine/draw/Trail.h"

#include "engine/draw/Painter.h"
#include "engine/draw/Units.h"
#include "engine/objects/GameObject.h"

namespace {

constexpr size_t kMaxPoints = 256;

}  // namespace

REGISTER(Trail);

void Trail::Describe(Description<Trail>& type) {
  type.Base<Drawable>()
      .Field("sprite", &Trail::sprite)
      .Field("life", &Trail::life)
      .Field("width", &Trail::width)
      .Field("colors", &Trail::colors)
      .Field("fade", &Trail::fade)
      .Field("spacing", &Trail::spacing)
      .Field("emitting", &Trail::emitting)
      .Field("speed", &Trail::speed)
      .Field("unscaled", &Trail::unscaled);
}

Trail::Trail() : Animated(static_cast<Component&>(*this)) {}

void Trail::OnEnabled() {
  OnParentChanged();
  StartAdvancing();
}

void Trail::OnParentChanged() { unit = AuthoredUnit(Object()); }

float Trail::WorldUnit() const { return unit * Object().WorldTransform().x.XY().Length(); }

void Trail::Advance(float seconds) {
  if (!IsRunning()) return StopAdvancing();
  for (Point& point : points) point.age += seconds;
  if (emitting) Extend();
  Shorten();
}

void Trail::Extend() {
  const Vec2 place = Object().Position().XY();
  if (!points.empty() && points[0].place == place) {
    // The object stands still. The ribbon runs out until only its newest point is left. That point is kept, and a new
    // ribbon begins there when the object moves on.
    if (points.size() == 1) points[0].age = 0;
    return;
  }
  // Replace the newest point, unless it is already far enough from the point before it.
  if (points.size() > 1 && (points[0].place - points[1].place).Length() < spacing * WorldUnit()) points.pop_front();
  points.push_front({place});
}

void Trail::Shorten() {
  while (points.size() > kMaxPoints || (points.size() > 1 && points[points.size() - 2].age >= life)) points.pop_back();
  // While emitting, a single point is kept, because the next ribbon begins there.
  if (points.size() == 1 && !emitting) points.clear();
  if (points.size() < 2 || points.back().age <= life) return;
  const Point& before = points[points.size() - 2];
  // Move the last point to where the path is exactly `life` old, so that the tail shrinks smoothly
  // and not point by point. With a life of 0.3 and ages of 0.25 and 0.35, it moves halfway to the
  // point before it.
  points.back() = {Lerp(before.place, points.back().place, InverseLerp(before.age, points.back().age, life)), life};
}

std::vector<Vertex> Trail::Edges() const {
  std::vector<Vertex> edges;
  if (!IsShown()) return edges;
  const float worldUnit = WorldUnit();
  for (size_t i = 0; i < points.size(); ++i) {
    // The direction runs from the next older point to the next newer one. At either end, the point
    // itself stands in for the missing neighbour.
    const Vec2 ahead =
        (points[i == 0 ? 0 : i - 1].place - points[std::min(i + 1, points.size() - 1)].place).Normalized();
    const float along = InverseLerp(points.front().age, points.back().age, points[i].age);
    const Vec2 left = Vec2(-ahead.y, ahead.x) * (width.At(along, along) * worldUnit / 2);
    Color color = colors.At(along, along);
    // The last factor fades the whole ribbon as its newest point ages, which happens once the
    // object stands still or `emitting` is false.
    color.a *= Clamp01(fade.At(along, along)) * (1 - InverseLerp(0, life, points.front().age));
    edges.push_back({points[i].place + left, sprite ? sprite->Uv({1 - along, 1}) : Vec2(), color});
    edges.push_back({points[i].place - left, sprite ? sprite->Uv({1 - along, 0}) : Vec2(), color});
  }
  return edges;
}

Box Trail::LocalBounds() const {
  std::optional<Box> around;
  for (const Vertex& edge : Edges())
    around = around.value_or(Box{edge.position, edge.position}).Including(edge.position);
  return around ? Object().WorldTransform().Inverse().Bounds(*around) : Box();
}

void Trail::Draw(Painter& painter) {
  const std::vector<Vertex> edges = Edges();
  painter.SetTransform({});
  // Each step of two moves on by one point. The last two corners are swapped so that the quad is
  // traced around its outline and doesn't cross itself.
  for (size_t i = 0; i + 3 < edges.size(); i += 2) {
    painter.DrawQuad(sprite ? sprite->texture.get() : nullptr, {edges[i], edges[i + 1], edges[i + 3], edges[i + 2]});
  }
}
