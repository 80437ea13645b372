#pragma once

#include "engine/objects/Event.h"
#include "engine/run/Setup.h"

// The running engine. A process has one App at a time. The code that has created it must call Step for each frame.
class App {
 public:
  static constexpr double kFixedStep = 1.0 / 60;

  explicit App(Setup setup);
  App(const App&) = delete;
  App& operator=(const App&) = delete;
  // Raises OnQuit, destroys all objects and saves the preferences.
  ~App();

  static App* Current();
  const Setup& GetSetup() const { return setup; }

  // Runs one frame. While the game is in the background, this only moves Clock::SinceStart and Clock::Utc on.
  void Step(double seconds = kFixedStep);

  void SetInBackground(bool inBackground);
  bool IsInBackground() const { return inBackground; }
  void SetFocus(bool focused);
  bool HasFocus() const { return focused; }
  void ReportLowMemory();

  // Asks the main loop to end.
  void RequestQuit() { quitRequested = true; }
  bool IsQuitRequested() const { return quitRequested; }

  // For services that aren't components. When the game goes to the background, loses the focus or ends, components hear
  // of it before these events are raised. When it returns, the events come first.
  static Event<bool> OnPause;
  static Event<bool> OnFocus;
  static Event<> OnQuit;
  static Event<> OnLowMemory;

 private:
  Setup setup;
  bool inBackground = false;
  bool focused = true;
  bool quitRequested = false;
};
