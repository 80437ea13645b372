#pragma once

#include "engine/json/Node.h"
#include "engine/math/Box.h"

class Reading;

// A point of a rectangle, from (0, 0) at its lower left to (1, 1). Templates write [x, y] or a name: "center",
// "left", "top right" and so on.
struct Spot : Vec2 {
  constexpr Spot(Vec2 point = {0.5f, 0.5f}) : Vec2(point) {}
  constexpr Spot(float x, float y) : Vec2(x, y) {}

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
};

// Where a widget hangs in its parent. Along an axis on which min and max differ it stretches between them.
// Templates write one Spot, or { "min": Spot, "max": Spot }.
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

// The margins of a widget that stretches. Templates write [left, top, right, bottom] or one number for all; null for
// both margins of an axis leaves that axis to anchor and size, and false both axes.
struct Stretch {
  Margins margins;
  bool axes[2] = {false, false};

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;
};

// The margins at the lower left and at the upper right, for code that works axis by axis.
constexpr Vec2 LowSides(const Margins& margins) { return {margins.left, margins.bottom}; }
constexpr Vec2 HighSides(const Margins& margins) { return {margins.right, margins.top}; }
constexpr Vec2 BothSides(const Margins& margins) { return LowSides(margins) + HighSides(margins); }
constexpr Box Inset(const Box& box, const Margins& margins) {
  return {box.min + LowSides(margins), box.max - HighSides(margins)};
}
