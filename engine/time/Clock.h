#pragma once

#include <cstdint>

// All time of the game, in seconds. Only App moves it.
class Clock {
 public:
  // With the time scale: board, clips, cutscenes.
  static double Now();
  static float Delta();
  // Always: popups, HUD, delayed calls.
  static double Unscaled();
  static float RealDelta();
  // Like Now, from 0 at each change of the active scene.
  static double SinceScene();
  // Always, slow frames and time in the background included: throttles, time-outs.
  static double SinceStart();
  static int64_t Frame();

  // 0 stands.
  static void SetScale(float scale);
  static float Scale();

  // A frame begins. All but SinceStart advance by at most 0.1 s, so a slow frame skips no animation.
  static void Advance(double seconds);
  static void PassInBackground(double seconds);
  static void RestartScene();
};
