#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

// The clocks of the game, in seconds. Only App moves them on.
class Clock {
 public:
  // Times that differ by less than this count as equal. Otherwise six frames of 1/60 s could be just less than 0.1f s.
  static constexpr double kTolerance = 1e-5;

  // These two follow the time scale: the time since the start, and the length of this frame. They are for the board,
  // clips and cutscenes.
  static double Now();
  static float Delta();
  // These two ignore the time scale: the time since the start, and the length of this frame. They are for popups, the
  // HUD and delayed calls.
  static double Unscaled();
  static float UnscaledDelta();
  // Like Now, but starts at 0 whenever another scene becomes active.
  static double SinceScene();
  // Ignores the time scale, and also counts slow frames and time in the background in full. It is for timeouts and for
  // things that may not happen too often.
  static double SinceStart();
  static int64_t Frame();

  // What the device's clock shows. In a window this is the real time, otherwise Setup::startUtc and the time that has
  // passed since the start.
  static DateTime Utc();
  // What the device's clock shows in the time zone of Device::Current().
  static DateTime Local();
  // Sets the device's clock, as a player can do in the system's settings. It runs on from there; the other clocks don't
  // change.
  static void SetUtc(DateTime utc);

  // 0 stops the clocks that follow the time scale.
  static void SetScale(float scale);
  static float Scale();

  // Begins a frame. Now and Unscaled advance by at most 0.1 s, so that a slow frame doesn't skip any animation.
  // SinceStart advances by the full time.
  static void Advance(double seconds);
  static void PassInBackground(double seconds);
  static void RestartScene();
};
