#pragma once

#include <chrono>
#include <string_view>

#include "engine/app/Attention.h"

class App;

// Runs an App in a window on the desktop: passes the window's events to the App, and runs its frames in real time.
// While the window is minimised, or has been without the focus for a while, the game is in the background. If nobody
// touches the game, it draws fewer frames. F11 switches to full screen.
class WindowLoop {
 public:
  explicit WindowLoop(App& app);

  // Returns false if there is no display. Screen::Problem tells why.
  bool Open(std::string_view title);
  // Returns when the window has been closed or the game has asked to quit.
  void Run();

  // Runs one frame. `seconds` is the time since the last one. After more than 5 seconds the computer must have been
  // asleep, so the game is paused and resumed.
  void Step(double seconds);

  // For code that calls App::Step itself, like the driver: call TakeEvents and KeepPace before each frame.
  void TakeEvents();
  // Waits until the next frame is due, by default 1/60 s after the last one.
  void KeepPace(double frameSeconds = 1.0 / 60);

 private:
  using WallClock = std::chrono::steady_clock;

  void ApplyAttention();
  // Calls App::ReportLowMemory while the computer is short of memory.
  void WatchMemory(double now);
  void WaitForNextFrame();

  App& app;
  double nextMemoryLook = 0;
  Attention attention;
  WallClock::time_point nextFrame;
};
