#include "engine/app/WindowLoop.h"

#include <algorithm>
#include <ctime>
#include <thread>

#include "engine/device/Hardware.h"
#include "engine/device/System.h"
#include "engine/draw/DesktopWindow.h"
#include "engine/draw/Screen.h"
#include "engine/input/InputFeed.h"
#include "engine/run/App.h"

namespace {

// From this frame rate on, the display alone sets the pace. If the loop waited for its own clock too, the two would
// never quite agree, and frames would come unevenly.
constexpr int kDisplayFrameRate = 60;
// Used while nobody presses anything. It is enough for what moves by itself.
constexpr int kIdleFrameRate = 30;
// In seconds. After a longer frame, the computer must have been asleep.
constexpr double kLongestFrame = 5;
// How often the loop looks for events while the game is in the background.
constexpr double kSecondsBetweenLooks = 0.1;
constexpr double kSecondsBetweenMemoryLooks = 10;
// From this Hardware::MemoryPressure on, the game frees what it can. In percent.
constexpr double kMemoryShort = 10;

// Unlike the steady clock, this one also runs while the computer sleeps.
double SecondsSinceBoot() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

}  // namespace

WindowLoop::WindowLoop(App& app) : app(app), attention(SecondsSinceBoot()) {}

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
    ApplyAttention();
    WatchMemory(now);
    Step(seconds);
    WaitForNextFrame();
  }
  // A phone pauses a game before it closes it, so do the same here.
  app.SetInBackground(true);
}

void WindowLoop::Step(double seconds) {
  if (seconds > kLongestFrame && !app.IsInBackground()) {
    app.SetInBackground(true);
    app.Step(std::exchange(seconds, 0));
    app.SetInBackground(false);
  }
  app.Step(seconds);
}

void WindowLoop::ApplyAttention() {
  const double now = SecondsSinceBoot();
  DesktopWindow::KeepAwake(System::Current().KeepsAwake() && !app.IsInBackground() && !attention.IsUnattended(now));
  if (attention.IsAway(now)) app.SetInBackground(true);
}

void WindowLoop::WatchMemory(double now) {
  if (now < nextMemoryLook) return;
  nextMemoryLook = now + kSecondsBetweenMemoryLooks;
  if (Hardware::MemoryPressure().value_or(0) >= kMemoryShort) app.ReportLowMemory();
}

void WindowLoop::WaitForNextFrame() {
  if (app.IsInBackground()) return KeepPace(kSecondsBetweenLooks);
  int limit = System::Current().FrameRate();
  if (attention.IsIdle(SecondsSinceBoot())) limit = limit > 0 ? std::min(limit, kIdleFrameRate) : kIdleFrameRate;
  if (limit > 0 && (limit < kDisplayFrameRate || !DesktopWindow::WaitsForDisplay())) {
    KeepPace(1.0 / limit);
  } else if (!DesktopWindow::WaitsForDisplay()) {
    KeepPace();
  }
}

void WindowLoop::TakeEvents() {
  using enum WindowEvent::Kind;
  while (const std::optional<WindowEvent> event = DesktopWindow::NextEvent()) {
    InputFeed::HandleEvent(*event);
    attention.NoteEvent(event->kind, SecondsSinceBoot());
    if (event->kind == Closed) app.RequestQuit();
    if (event->kind == Minimised || event->kind == Restored) app.SetInBackground(event->kind == Minimised);
    if (event->kind == FocusGained) app.SetInBackground(false);
    if (event->kind == FocusGained || event->kind == FocusLost) app.SetFocus(event->kind == FocusGained);
    if (event->kind == Exposed && app.IsInBackground()) Screen::Redraw();
    if (event->kind == KeyUp && event->key == "F11") DesktopWindow::SetFullScreen(!DesktopWindow::IsFullScreen());
  }
}

void WindowLoop::KeepPace(double frameSeconds) {
  const auto frame = std::chrono::duration_cast<WallClock::duration>(std::chrono::duration<double>(frameSeconds));
  nextFrame = std::max(nextFrame + frame, WallClock::now());
  std::this_thread::sleep_until(nextFrame);
}
