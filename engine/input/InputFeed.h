#pragma once

#include <string_view>

#include "engine/input/Input.h"

struct WindowEvent;

// Takes fingers and keys from the window or from a test. They take effect in the next frame, in order. If a finger
// comes down and lifts at once, the lifting takes effect one frame later. Points are in pixels from the lower left.
class InputFeed {
 public:
  static void Press(Vec2 point, int finger = 0);
  // The seconds since a finger or a key was last pressed, or since the game began.
  static double SecondsSincePress();
  static void Move(Vec2 point, int finger = 0);
  static void Release(Vec2 point, int finger = 0);
  // Call this when you don't need a finger any more that may still be on the screen, for example after a swipe. The
  // finger counts as lifted, and the next one can play.
  static void LetGo(int finger);
  // Call this if the game can do without this finger while it lies still. The touch goes on until another finger
  // presses something. If this one hardly moves at that moment, its touch is cancelled.
  static void YieldToNextPress(int finger);
  // For quick taps with two thumbs. If another finger presses something, this one is lifted first, so that both taps
  // count.
  static void LiftOnNextPress(int finger);
  // Ends all touches without a click, for example when the game loses the focus.
  static void Cancel();
  static void Wheel(Vec2 point, Vec2 notches);

  static void PressKey(Key key) { PressKey(KeyPress{.key = key}); }
  static void PressKey(KeyPress press);
  static void Type(std::string_view text);

  // Takes what a window event says about fingers and keys. Ignores all other events.
  static void HandleEvent(const WindowEvent& event);
};
