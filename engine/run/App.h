#pragma once

#include "engine/objects/Event.h"
#include "engine/run/Setup.h"

// The running engine; one at a time in a process. Whoever made it moves it on by Step.
class App {
 public:
  static constexpr double kFixedStep = 1.0 / 60;

  explicit App(Setup setup);
  App(const App&) = delete;
  App& operator=(const App&) = delete;
  // Says goodbye (OnQuit), destroys all objects and writes the preferences.
  ~App();

  static App* Current();
  const Setup& GetSetup() const { return setup; }

  // One frame. In the background only the clocks of the device move.
  void Step(double seconds = kFixedStep);

  void SetInBackground(bool inBackground);
  bool IsInBackground() const { return inBackground; }
  void SetFocus(bool focused);
  bool HasFocus() const { return focused; }
  void ReportLowMemory();

  // Asks whoever runs the loop to end it.
  void RequestQuit() { quitRequested = true; }
  bool IsQuitRequested() const { return quitRequested; }

  // For plain services. Pause and quit reach them after the components, resume and focus before.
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
