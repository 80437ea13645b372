#pragma once

#include <cstdint>

#include "engine/math/Box.h"

class GameObject;
class Rect;

// Gives widgets the sizes and places that their content and the layouts ask for: in the layout pass, or earlier when
// somebody reads one. Only what has changed is worked on.
class Layout {
 public:
  // What the object's content likes, or how it arranges its children, is different now.
  static void Changed(const GameObject& object);
  // What the object asks of the layout around it is different now.
  static void ClaimChanged(const GameObject& object);
  // Settles the rectangle and all below it at once.
  static void SettleNow(const Rect& rect);
  static void SettleNow(const GameObject& object);

  // For layouts. The width that a widget likes with that much room, and its height at a given width.
  static float WantedWidth(const Rect& rect, float room);
  static float WantedHeight(const Rect& rect, float width);
  // Whether its length on that axis comes from its content.
  static bool FollowsContent(const Rect& rect, int axis);
  // Puts a child there, in its parent's space.
  static void Put(Rect& child, const Box& place);

  // The layout pass of a frame.
  static void Run();
  // How many rectangles have been worked on so far; it stands still while the screen rests.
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
