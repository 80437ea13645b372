#include "engine/input/HitArea.h"

#include "engine/draw/Drawable.h"
#include "engine/input/Outlines.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"

REGISTER(HitArea);

namespace {

// Both in world units. Two areas overlap if they reach at least kMinDepth into each other. A gap of up to kRounding is
// ignored, because it may come from rounding.
constexpr float kMinDepth = 1e-3f;
constexpr float kRounding = 1e-4f;

struct State {
  std::vector<Ref<HitArea>> running;
  std::vector<Ref<HitArea>> reporting;
  std::vector<Vec2> outlines[2];
  bool paused = false;
};

PerApp<State> state;

}  // namespace

void HitArea::Shape::Read(const Json::Node& node, Reading& reading) {
  *this = {};
  if (node.IsBool()) return;
  if (node.IsList() && node[size_t(0)].IsList()) {
    if (!reading.Expect(node.Size() >= 3, node, "at least three points")) return;
    kind = Kind::Polygon;
    return ReadValue(points, node, reading);
  }
  kind = node.IsNumber() ? Kind::Circle : Kind::Box;
  ReadValue(size, node, reading);
  if (kind == Kind::Circle) size *= 2;
}

Json::Node HitArea::Shape::Write() const {
  switch (kind) {
    case Kind::Box: return ValueForm<Vec2>::Write(size);
    case Kind::Circle: return size.x / 2;
    case Kind::Polygon: return ValueForm<std::vector<Vec2>>::Write(points);
    default: return true;
  }
}

void HitArea::Describe(Description<HitArea>& type) {
  type.Field("shape", &HitArea::shape)
      .Field("offset", &HitArea::offset)
      .Field("tag", &HitArea::tag)
      .Field("touch", &HitArea::touch)
      .Field("overlaps", &HitArea::overlaps);
}

std::span<const Ref<HitArea>> HitArea::All() { return state->running; }

void HitArea::SetBox(Vec2 size) { shape = {Shape::Kind::Box, size}; }

const std::string& HitArea::Tag() const { return tag.empty() ? Object().Tag() : tag; }

bool HitArea::Contains(Vec2 worldPoint) const {
  const Box bounds = WorldBox();
  if (bounds.IsEmpty() || !bounds.Contains(worldPoint)) return false;
  const Vec2 point = Object().ToLocal({worldPoint, Object().Position().z}).XY();
  if (shape.kind == Shape::Kind::Circle) return (point - offset).Length() <= shape.size.x / 2;
  if (shape.kind == Shape::Kind::Polygon) return Outlines::Contains(shape.points, point - offset);
  return LocalBox().Contains(point);
}

Box HitArea::WorldBox() const { return Object().WorldTransform().Bounds(LocalBox()); }

Box HitArea::LocalBox() const {
  Box box = Box::Around({}, shape.size);
  if (shape.kind == Shape::Kind::Picture) {
    const Drawable* const picture = Object().Get<Drawable>();
    box = picture ? picture->LocalBounds() : Box::Around({}, {1, 1});
  } else if (!shape.points.empty()) {
    box = Box::Around(shape.points[0], {});
    for (const Vec2 point : shape.points) box = box.Including(point);
  }
  return {box.min + offset, box.max + offset};
}

float HitArea::Outline(std::vector<Vec2>& points) const {
  const Transform& world = Object().WorldTransform();
  points.clear();
  if (shape.kind == Shape::Kind::Circle) {
    points.push_back(world.Flat(offset));
    return shape.size.x / 2 * std::max(world.x.Length(), world.y.Length());
  }
  if (shape.kind == Shape::Kind::Polygon) {
    for (const Vec2 point : shape.points) points.push_back(world.Flat(point + offset));
    return 0;
  }
  const auto [low, high] = LocalBox();
  for (const Vec2 corner : {low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)}) points.push_back(world.Flat(corner));
  return 0;
}

bool HitArea::Overlaps(const HitArea& other) const {
  if (!WorldBox().Grown(-kMinDepth).Overlaps(other.WorldBox())) return false;
  auto& [own, others] = state->outlines;
  const float radii = Outline(own) + other.Outline(others);
  return Outlines::Gap(own, others) <= std::max(radii - kMinDepth, kRounding);
}

void HitArea::PauseOverlaps(bool paused) { state->paused = paused; }

void HitArea::ReportOverlaps() {
  if (state->paused) return;
  // Copy the list, because a listener may enable or disable areas.
  std::vector<Ref<HitArea>>& reporting = state->reporting;
  reporting.clear();
  for (HitArea* const area : state->running) {
    if (area && (area->overlaps || !area->overlapping.empty())) reporting.emplace_back(area);
  }
  for (HitArea* const area : reporting) {
    if (area) area->MatchOverlaps();
  }
}

void HitArea::OnEnabled() {
  state->running.emplace_back(this);
  MatchOverlaps();
}

void HitArea::OnDisabled() {
  std::erase_if(state->running, [this](const HitArea* area) { return !area || area == this; });
  while (!overlapping.empty() && !IsRunning()) SetOverlap(*overlapping.back(), false);
}

void HitArea::MatchOverlaps() {
  const auto differs = [this](const HitArea* other) {
    if (!other || other == this || (!overlaps && !other->overlaps && overlapping.empty())) return false;
    const bool meets = (overlaps || other->overlaps) && &other->Object() != &Object() && Overlaps(*other);
    return meets != (std::ranges::find(overlapping, other) != overlapping.end());
  };
  std::vector<Ref<HitArea>> changed;
  std::ranges::copy_if(state->running, std::back_inserter(changed), differs);
  for (HitArea* const other : changed) {
    if (!IsRunning() || !differs(other) || !other->IsRunning()) continue;
    SetOverlap(*other, std::ranges::find(overlapping, other) == overlapping.end());
  }
}

void HitArea::SetOverlap(HitArea& other, bool began) {
  if (began) {
    overlapping.push_back(&other);
    other.overlapping.push_back(this);
  } else {
    std::erase(overlapping, &other);
    std::erase(other.overlapping, this);
  }
  Tell(other, began);
  // When `this` heard of the overlap, it may have ended it already, for example by disabling an area. `other` has then
  // heard of the end, and must not hear of the beginning after that.
  if (!began || std::ranges::find(overlapping, &other) != overlapping.end()) other.Tell(*this, began);
}

void HitArea::Tell(HitArea& other, bool began) {
  if (!IsAlive()) return;
  for (const Ref<OverlapListener> listener : Object().GetAll<OverlapListener>()) {
    if (listener) Fault::Guard(Object().Name(), "OnOverlap", [&] { listener->OnOverlap(other, began); });
  }
  OnOverlap.Raise(other, began);
}
