/*
 * Works out how long a player must still wait and drives the countdown for it. ResultOf stores
 * when the last request was made, Left turns that moment into the remaining time, and Show
 * displays it and schedules the next update.
 */
#include "game/social/chat/RestTime.h"

#include "engine/cloud/Deed.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/PlausibleTime.h"

CloudResult RestTime::ResultOf(const DeedAnswer& answer, const char* key) {
  if (answer.result != CloudResult::Cancelled) return answer.result;
  const std::optional<int64_t> ago = answer.values["askedAgo"].AsInteger();
  if (answer.Why() != "often" || !ago) return CloudResult::Refused;
  // An `askedAgo` of 600 stores the moment ten minutes before now, so Left counts from the request
  // itself and not from this answer.
  GlobalTimerScript::SetTimer(key, GameUtilities::Now().AddSeconds(-double(*ago)));
  return CloudResult::Cancelled;
}

TimeSpan RestTime::Left(const char* key, double minutes, int64_t recorded) {
  const DateTime last = GlobalTimerScript::StoredMoment(key).value_or(DateTime::FromTicks(recorded));
  const TimeSpan passed = GameUtilities::Now() - PlausibleTime::ClampStored(key, last, TimeSpan::Zero());
  // Count the second that has just begun as over. A wait of 4 hours then starts with "03:59:59".
  return TimeSpan::FromMinutes(minutes) - std::max(passed, TimeSpan::FromTicks(1));
}

void RestTime::Show(TimeSpan left, GameObject& button, GameObject& resting, Text& time, const Callback<>& again) {
  const bool rests = left > TimeSpan::Zero();
  button.SetActive(!rests);
  resting.SetActive(rests);
  // Drops the update that an earlier call has scheduled. Otherwise two calls within a second would
  // keep two chains of `again` running.
  Tween::KillAll(time);
  if (!rests) return;
  time.SetPlain(DurationText::Clock(left));
  Tween::After(time, 1, again);
}
