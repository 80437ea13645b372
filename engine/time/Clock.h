#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

// All time of the game, in seconds. Only App moves it.
class Clock {
 public:
  // Moments this close count as the same: six frames of 1/60 s are 0.1f s, whatever the rounding.
  static constexpr double kTolerance = 1e-5;

  // With the time scale: board, clips, cutscenes.
  static double Now();
  static float Delta();
  // Always: popups, HUD, delayed calls.
  static double Unscaled();
  static float UnscaledDelta();
  // Like Now, from 0 at each change of the active scene.
  static double SinceScene();
  // Always, slow frames and time in the background included: throttles, time-outs.
  static double SinceStart();
  static int64_t Frame();

  // The device's clock: the real one in a window, else Setup::startUtc and the time that has passed.
  static DateTime Utc();
  // The device's clock in the time zone of the Device.
  static DateTime Local();
  // As a player who sets the device's clock; it runs on from there. No other clock notices.
  static void SetUtc(DateTime utc);

  // 0 stands.
  static void SetScale(float scale);
  static float Scale();

  // A frame begins. All but SinceStart advance by at most 0.1 s, so a slow frame skips no animation.
  static void Advance(double seconds);
  static void PassInBackground(double seconds);
  static void RestartScene();
};
