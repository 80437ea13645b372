#pragma once

#include "engine/json/Node.h"
#include "engine/math/Box.h"

class Reading;

// A point in a rectangle, from (0, 0) at its lower left to (1, 1). In templates it is [x, y] or a name: "center",
// "left", "top right" ..
struct Spot : Vec2 {
  constexpr Spot(Vec2 point = {0.5f, 0.5f}) : Vec2(point) {}
  constexpr Spot(float x, float y) : Vec2(x, y) {}

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
};

// Where a widget hangs in its parent. If `min` and `max` differ on an axis, the widget is stretched between the two. In
// templates this is one Spot, or { "min": Spot, "max": Spot }.
struct Anchors {
  Vec2 min{0.5f, 0.5f};
  Vec2 max{0.5f, 0.5f};

  static constexpr Anchors At(Vec2 point) { return {point, point}; }
  static constexpr Anchors Full() { return {{0, 0}, {1, 1}}; }

  constexpr bool Stretches(int axis) const { return min[axis] != max[axis]; }
  constexpr bool operator==(const Anchors&) const = default;

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
};

// The margins of a widget that stretches over its parent. Templates write them in one of these ways:
//   [left, top, right, bottom]
//   [20, null, 20, null]  stretches only along x. On the other axis, anchor and size count
//   20                    for all four margins
//   false                 doesn't stretch
struct Stretch {
  Margins margins;
  bool axes[2] = {false, false};

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
};

// Margins as vectors, for code that treats both axes alike: {left, bottom}, {right, top}, and the sum of the two. The
// last function makes a box smaller by its margins.
constexpr Vec2 LowSides(const Margins& margins) { return {margins.left, margins.bottom}; }
constexpr Vec2 HighSides(const Margins& margins) { return {margins.right, margins.top}; }
constexpr Vec2 BothSides(const Margins& margins) { return LowSides(margins) + HighSides(margins); }
constexpr Box Inset(const Box& box, const Margins& margins) {
  return {box.min + LowSides(margins), box.max - HighSides(margins)};
}
