#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/shell/localisation/UI_TimeSpan.h"

// Shows the time until a moment on the server's clock, or since one. While its object is inactive, the label isn't
// updated.
class UI_TimeDifference final : public UI_TimeSpan {
 public:
  // `period` is the time between two updates, in seconds.
  void SetCountdown(double leftSeconds, float period = 1);
  void SetCountdown(DateTime time, float period = 1);
  // Shows the time since `startTime`. Afterwards SetCountdown counts up too, so use another label for a countdown.
  void SetCountUp(DateTime startTime, float period = 1);
  // The callback is called at each update with the number of seconds that the label shows.
  void SetTickCallback(Callback<int> callback) { _tickCallback = std::move(callback); }
  // Called when the shown time is zero. The label isn't updated after that.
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
