#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/draw/Burst.h"
#include "engine/draw/Drawable.h"
#include "engine/time/Animated.h"

struct Vertex;

// Draws a ribbon along the path on which its object has just moved. Width, colours and fade are written as for a burst,
// with keys from 0 (at the object) to 1 (at the tail). Among widgets, a unit is 100 canvas units. Deactivating the
// object removes the ribbon.
// Fields: sprite (its right end is at the object), life, width, colors, fade, spacing, emitting, speed, unscaled.
class Trail final : public Drawable, public Animated {
 public:
  static void Describe(Description<Trail>& type);
  Trail();

  // Removes the ribbon. Call this after the object has jumped to another place. Otherwise the ribbon would lead from
  // the old place to the new one.
  void Clear() { points.clear(); }
  // Whether there is a ribbon to draw.
  bool IsShown() const { return points.size() > 1; }

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnEnabled() override;
  void OnDisabled() override { Clear(); }
  void OnParentChanged() override;
  void OnUseEnded() override { Clear(); }

  // If null, the ribbon has plain colours.
  SpritePtr sprite;
  // How many seconds a point of the path stays visible.
  float life = 0.3f;
  NumberOverLife width{.spread = {0.3f, 0.3f}};
  ColorOverLife colors;
  NumberOverLife fade{.keys = {{{0, 1}, {1, 0}}}};
  // The minimum distance between two points of the ribbon.
  float spacing = 0.05f;
  // If false, the ribbon no longer grows, and what is left of it runs out.
  bool emitting = true;

 private:
  struct Point {
    Vec2 place;
    float age = 0;
  };

  void Advance(float seconds) override;
  bool IsSettled() const override { return true; }

  void Shorten();
  void Extend();
  float WorldUnit() const;
  // Returns two corners for each point, left and right of the path, in world coordinates.
  std::vector<Vertex> Edges() const;

  // In world coordinates. The first point is the newest.
  std::deque<Point> points;
  float unit = 1;
};
