#pragma once

#include <string_view>

#include "engine/input/Input.h"

struct WindowEvent;

// Where fingers and keys come in, from the window or from a test. They take effect in order in the next frame; a
// finger never comes down and lifts in the same one. Points are pixels from the lower left.
class InputFeed {
 public:
  static void Press(Vec2 point, int finger = 0);
  // Since the last finger or key came down, or else since the game began.
  static double SecondsSincePress();
  static void Move(Vec2 point, int finger = 0);
  static void Release(Vec2 point, int finger = 0);
  // For who has heard enough of a finger that may still lie there: it counts as lifted, and the next one may play.
  static void LetGo(int finger);
  // For who need not keep a finger that only rests: it goes on, unless the next one presses something meanwhile.
  static void YieldToNextPress(int finger);
  // For quick taps: the next finger that presses something lifts this one first, so that both count.
  static void LiftOnNextPress(int finger);
  // Takes all fingers away without a click, as when the game loses the focus.
  static void Cancel();
  static void Wheel(Vec2 point, Vec2 notches);

  static void PressKey(Key key) { PressKey(KeyPress{.key = key}); }
  static void PressKey(KeyPress press);
  static void Type(std::string_view text);

  // Feeds what concerns fingers and keys, and passes over the rest.
  static void Take(const WindowEvent& event);
};
