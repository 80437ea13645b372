#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Camera;
class GameObject;

// A finger on the screen, from the frame in which it comes down to the one in which it lifts. Points are in pixels from
// the lower left.
struct Touch {
  enum class Phase { Began, Moved, Resting, Ended };

  // Returns the finger's position in the world, as seen by the camera that shows the pressed object, or else by the
  // main one.
  Vec2 World() const;
  // The axis along which the finger has moved further: 0 is x, 1 is y.
  int MainAxis() const { return std::abs(position.x - start.x) > std::abs(position.y - start.y) ? 0 : 1; }

  int finger = 0;
  Phase phase = Phase::Began;
  Vec2 position;
  Vec2 start;
  // The movement since the last frame.
  Vec2 delta;
  // In pixels a second, measured over the last tenth of a second.
  Vec2 velocity;
  // When the finger came down, on the unscaled clock.
  double beganAt = 0;
  bool dragging = false;
  // Set in OnReleased and OnDragEnded if the finger wasn't lifted, but a Scroll, a block or the system has taken the
  // touch away.
  bool cancelled = false;
  // These two are the object on which the finger came down, and the one that it is over now.
  Ref<GameObject> pressed;
  Ref<GameObject> over;
  Ref<Camera> camera;
};
