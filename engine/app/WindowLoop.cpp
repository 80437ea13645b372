#include "engine/app/WindowLoop.h"

#include <algorithm>
#include <ctime>
#include <thread>

#include "engine/device/System.h"
#include "engine/draw/DesktopWindow.h"
#include "engine/draw/Screen.h"
#include "engine/input/InputFeed.h"
#include "engine/run/App.h"

namespace {

// A limit from here up is left to the display: two clocks of one pace would beat against each other.
constexpr int kDisplayFrameRate = 60;

// Unlike the steady clock, this one runs on while the computer sleeps.
double SecondsSinceBoot() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

}  // namespace

bool WindowLoop::Open(std::string_view title) {
  if (!Screen::Start()) return false;
  DesktopWindow::SetTitle(title);
  return true;
}

void WindowLoop::Run() {
  double last = SecondsSinceBoot();
  while (!app.IsQuitRequested()) {
    const double now = SecondsSinceBoot();
    const double seconds = now - std::exchange(last, now);
    TakeEvents();
    app.Step(seconds);
    const int limit = System::Current().FrameRate();
    if (limit > 0 && (limit < kDisplayFrameRate || !DesktopWindow::WaitsForDisplay())) {
      KeepPace(1.0 / limit);
    } else if (app.IsInBackground() || !DesktopWindow::WaitsForDisplay()) {
      KeepPace();
    }
  }
  // A phone pauses a game before it closes it.
  app.SetInBackground(true);
}

void WindowLoop::TakeEvents() {
  using enum WindowEvent::Kind;
  while (const std::optional<WindowEvent> event = DesktopWindow::NextEvent()) {
    InputFeed::Take(*event);
    if (event->kind == Closed) app.RequestQuit();
    if (event->kind == Minimised || event->kind == Restored) app.SetInBackground(event->kind == Minimised);
    if (event->kind == FocusGained || event->kind == FocusLost) app.SetFocus(event->kind == FocusGained);
    if (event->kind == KeyUp && event->key == "F11") DesktopWindow::SetFullScreen(!DesktopWindow::IsFullScreen());
  }
}

void WindowLoop::KeepPace(double frameSeconds) {
  const auto frame = std::chrono::duration_cast<WallClock::duration>(std::chrono::duration<double>(frameSeconds));
  nextFrame = std::max(nextFrame + frame, WallClock::now());
  std::this_thread::sleep_until(nextFrame);
}
