#pragma once

#include "engine/draw/DesktopWindow.h"

// Tells whether anybody uses the window, so that WindowLoop can save power. All times are in seconds, by one clock that
// never stops.
class Attention {
 public:
  // Long enough for a quick look at another window, such as to read a message.
  static constexpr double kAwaySeconds = 20;
  static constexpr double kIdleSeconds = 10;
  // Longer than the longest film of the story, during which nobody presses anything.
  static constexpr double kUnattendedSeconds = 5 * 60;

  explicit Attention(double now) : lastTouch(now) {}

  void NoteEvent(WindowEvent::Kind kind, double now);

  // True if another window has had the focus for a while. It may cover this one.
  bool IsAway(double now) const { return !focused && now - lostFocus > kAwaySeconds; }
  // True if nobody presses anything. What still moves are clouds and candles, or a scene that the player only watches.
  bool IsIdle(double now) const { return !focused || now - lastTouch > kIdleSeconds; }
  // True if nobody seems to sit at the computer any more. The screen may then go to sleep.
  bool IsUnattended(double now) const { return !focused || now - lastTouch > kUnattendedSeconds; }

 private:
  bool focused = true;
  double lostFocus = 0;
  double lastTouch;
};
