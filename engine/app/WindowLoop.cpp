#include "engine/app/WindowLoop.h"

#include <algorithm>
#include <thread>

#include "engine/app/App.h"
#include "engine/device/System.h"
#include "engine/draw/DesktopWindow.h"
#include "engine/draw/Screen.h"
#include "engine/input/InputFeed.h"

namespace {

// A limit from here up is left to the display: two clocks of one pace would beat against each other.
constexpr int kDisplayFrameRate = 60;

}  // namespace

bool WindowLoop::Open(std::string_view title) {
  if (!Screen::Start()) return false;
  DesktopWindow::SetTitle(title);
  return true;
}

void WindowLoop::Run() {
  WallClock::time_point last = WallClock::now();
  while (!app.IsQuitRequested()) {
    const WallClock::time_point now = WallClock::now();
    const double seconds = std::chrono::duration<double>(now - std::exchange(last, now)).count();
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
