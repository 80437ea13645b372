#pragma once

#include "engine/draw/DesktopWindow.h"

// What a window may cost by how much it is looked at. All times are seconds of one clock that never stands.
class Attention {
 public:
  // Somebody may come back at any moment, as after a look at a message.
  static constexpr double kAwaySeconds = 20;
  static constexpr double kIdleSeconds = 10;
  // The longest film is shorter.
  static constexpr double kUnattendedSeconds = 5 * 60;

  explicit Attention(double now) : lastTouch(now) {}

  void NoteEvent(WindowEvent::Kind kind, double now);

  // Another window has had the focus for a while, and may lie over this one.
  bool IsAway(double now) const { return !focused && now - lostFocus > kAwaySeconds; }
  // Nobody presses anything: what moves now are clouds and candles, or a scene that is watched.
  bool IsIdle(double now) const { return !focused || now - lastTouch > kIdleSeconds; }
  // Nobody sits before it any more, so the screen may go to sleep.
  bool IsUnattended(double now) const { return !focused || now - lastTouch > kUnattendedSeconds; }

 private:
  bool focused = true;
  double lostFocus = 0;
  double lastTouch;
};
