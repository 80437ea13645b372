#include "game/shell/localisation/UI_TimeDifference.h"

#include "engine/objects/GameObject.h"
#include "game/core/time/Timestamp.h"

REGISTER(UI_TimeDifference);

void UI_TimeDifference::SetCountdown(double leftSeconds, float period) {
  SetCountdown(Timestamp::GetServerDateTime() + TimeSpan::FromSeconds(leftSeconds), period);
}

void UI_TimeDifference::SetCountdown(DateTime time, float period) {
  _targetTime = time;
  _updatePeriod = period;
  _isSet = true;
  Restart();
}

void UI_TimeDifference::SetCountUp(DateTime startTime, float period) {
  _isCountDown = false;
  SetCountdown(startTime, period);
}

void UI_TimeDifference::OnStart() {
  UI_TimeSpan::OnStart();
  Restart();
}

void UI_TimeDifference::Restart() {
  StopAll();
  if (IsStarted && _isSet && Object().IsActiveInTree()) Run(UpdateRoutine());
}

Routine UI_TimeDifference::UpdateRoutine() {
  while (true) {
    const TimeSpan ahead = _targetTime - Timestamp::GetServerDateTime();
    const TimeSpan duration = std::max(_isCountDown ? ahead : -ahead, TimeSpan::Zero());
    SetTimeSpan(duration);
    const Callback<int> tick = _tickCallback;
    tick(int(duration.TotalSeconds()));
    if (duration == TimeSpan::Zero()) break;
    co_await UnscaledSeconds(_updatePeriod);
  }
  const Callback<> complete = _completeCallback;
  complete();
}
