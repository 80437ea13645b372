#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/shell/localisation/UI_TimeSpan.h"

// Counts down to a moment on the server clock, or up from one. It rests while its object is inactive.
class UI_TimeDifference final : public UI_TimeSpan {
 public:
  // `period` is the seconds between two ticks.
  void SetCountdown(double leftSeconds, float period = 1);
  void SetCountdown(DateTime time, float period = 1);
  // From here on the label counts up, whatever is set later.
  void SetCountUp(DateTime startTime, float period = 1);
  // Gets the whole seconds that are shown.
  void SetTickCallback(Callback<int> callback) { _tickCallback = std::move(callback); }
  // Runs when the duration is zero, which ends the counting.
  void SetCompleteCallback(Callback<> callback) { _completeCallback = std::move(callback); }

  void OnStart() override;
  void OnEnabled() override { Restart(); }

 private:
  void Restart();
  Routine UpdateRoutine();

  Callback<int> _tickCallback;
  Callback<> _completeCallback;
  DateTime _targetTime;
  float _updatePeriod = 1;
  bool _isCountDown = true;
  bool _isSet = false;
};
