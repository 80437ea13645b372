#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/draw/Burst.h"
#include "engine/draw/Drawable.h"
#include "engine/time/Animated.h"

struct Vertex;

// A ribbon along the way that its object has just come. Width, colours and fade run from the head (0) to the tail (1)
// and are written as for a burst. Among widgets a unit is 100 canvas units. Deactivating clears it.
// Fields: sprite (its right end is the head), life, width, colors, fade, spacing, emitting, speed, unscaled.
class Trail final : public Drawable, public Animated {
 public:
  static void Describe(Description<Trail>& type);
  Trail();

  // After a jump that is not to be drawn.
  void Clear() { points.clear(); }
  // Whether any of it is left.
  bool IsShown() const { return points.size() > 1; }

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnEnabled() override;
  void OnDisabled() override { Clear(); }
  void OnParentChanged() override;
  void OnUseEnded() override { Clear(); }

  // Without one it is drawn in plain colour.
  SpritePtr sprite;
  // Seconds for which a place stays.
  float life = 0.3f;
  NumberOverLife width{.spread = {0.3f, 0.3f}};
  ColorOverLife colors;
  NumberOverLife fade{.keys = {{{0, 1}, {1, 0}}}};
  // The least way between two of its points.
  float spacing = 0.05f;
  // Off: it no longer grows, and what is there runs out.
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
  // Left and right of each point, in the world.
  std::vector<Vertex> Edges() const;

  // In the world, the head first.
  std::deque<Point> points;
  float unit = 1;
};
