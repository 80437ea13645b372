#pragma once

#include <chrono>
#include <string_view>

#include "engine/app/Attention.h"

class App;

// Runs an App in the desktop's window: hands it the window's events and keeps its frames to the clock on the wall.
// A minimised window, or one that has been without the focus for a while, is a game in the background; one that nobody
// touches draws less. F11 fills the screen.
class WindowLoop {
 public:
  explicit WindowLoop(App& app);

  // False when there is no display; Screen::Problem says so.
  bool Open(std::string_view title);
  // Until the window is closed or the game asks to quit.
  void Run();

  // Moves the App on by what has passed since its last frame. A computer that has slept with the window in front wakes
  // as from a pause.
  void Step(double seconds);

  // The two halves of a turn, for who steps the App himself.
  void TakeEvents();
  // Waits until the next of 60 frames a second is due.
  void KeepPace(double frameSeconds = 1.0 / 60);

 private:
  using WallClock = std::chrono::steady_clock;

  void Rest();
  // Asks all to give back what they can spare while the machine runs short.
  void WatchMemory(double now);
  void WaitForNextFrame();

  App& app;
  double nextMemoryLook = 0;
  Attention attention;
  WallClock::time_point nextFrame;
};
