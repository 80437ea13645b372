#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Camera;
class GameObject;

// A finger, from the frame in which it comes down to the one in which it lifts. Points are pixels from the lower left.
struct Touch {
  enum class Phase { Began, Moved, Resting, Ended };

  // Where it is in the world, through the camera that shows what it pressed, else the main one.
  Vec2 World() const;
  // The axis along which it has come further: 0 is x, 1 is y.
  int MainAxis() const { return std::abs(position.x - start.x) > std::abs(position.y - start.y) ? 0 : 1; }

  int finger = 0;
  Phase phase = Phase::Began;
  Vec2 position;
  Vec2 start;
  // Since the last frame.
  Vec2 delta;
  // Pixels a second, over the last tenth of a second.
  Vec2 velocity;
  // On the unscaled clock.
  double beganAt = 0;
  bool dragging = false;
  // In OnReleased and OnDragEnded: the finger did not lift, but was taken away (by a scroll, a block, the system).
  bool cancelled = false;
  // What it came down on and what it is over now.
  Ref<GameObject> pressed;
  Ref<GameObject> over;
  Ref<Camera> camera;
};
