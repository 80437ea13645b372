#pragma once

#include <cstdint>

#include "engine/math/Box.h"

class GameObject;
class Rect;

// Sets the sizes and places of widgets, which follow from their content and from the layouts around them. This is
// called settling. It happens in the layout pass of each frame, or earlier if code reads a Rect. Only what has changed
// is worked out again.
class Layout {
 public:
  // Call this when the object's content wants another size, for example after a new text, or when its children must be
  // placed differently.
  static void Changed(const GameObject& object);
  // Call this when the object itself has another size or other settings, so that the layout around it must place it
  // again.
  static void PlacementChanged(const GameObject& object);
  // These two settle the object and everything below it at once.
  static void SettleNow(const Rect& rect);
  static void SettleNow(const GameObject& object);

  // For layouts. The first returns the width that a widget wants if there is that much room. The second returns the
  // height that it wants at a given width.
  static float WantedWidth(const Rect& rect, float room);
  static float WantedHeight(const Rect& rect, float width);
  // True if the widget's length on that axis depends on its content. Axis 0 is x, 1 is y.
  static bool FollowsContent(const Rect& rect, int axis);
  // For layouts: sets the place of a child, in the space of its parent.
  static void Put(Rect& child, const Box& place);

  // The layout pass of a frame.
  static void Run();
  // How many rectangles have been laid out so far. While nothing moves on the screen, this number doesn't change.
  static int64_t WorkCount();

 private:
  friend class Rect;

  static bool FollowsParent(const Rect& rect);
  static void Unsettle(Rect& rect);
  static void Settle(const Rect& rect);
  static void SettleFromTop(const GameObject& object);
  static void SettleBelow(const GameObject& object);
  static void Arrange(Rect& rect);
  static Vec2 OwnSize(const Rect& rect);
  static float Wanted(const Rect& rect, int axis, float width);
  static float Measure(const Rect& rect, int axis, float width);
  static void Resized(Rect& rect);
  static void TellResized();
};
