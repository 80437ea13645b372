#include "game/liveops/framework/clock/KnownTime.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/core/store/StoredRecord.h"

namespace {

constexpr char kKnownTimeKey[] = "KnownTime";
constexpr int kDaysOfUsualLeap = 7;
constexpr int kDaysToComeBack = 30;

}  // namespace

void KnownTime::Describe(Description<KnownTime>& type) {
  type.Field("game", &KnownTime::game)
      .Field("device", &KnownTime::device)
      .Field("earliest", &KnownTime::earliest)
      .Field("leapt", &KnownTime::leapt)
      .Field("isServerTime", &KnownTime::isServerTime)
      .Field("isDayUnasked", &KnownTime::isDayUnasked);
}

std::optional<KnownTime> KnownTime::Stored() { return StoredRecord::Load<KnownTime>(kKnownTimeKey); }

void KnownTime::Store() const { StoredRecord::Save(kKnownTimeKey, *this); }

DateTime KnownTime::At(DateTime deviceTime, bool isOnline) const {
  // One that leaps about goes on from nowhere, and one that the server knows to be wrong stays wrong.
  const bool goesOn =
      !isServerTime && deviceTime.Date() > device.Date() && deviceTime < device.AddDays(kDaysToComeBack);
  const bool isStillWrong = isServerTime && deviceTime >= device;
  const bool isBelieved = isStillWrong             ? false
                          : IsLongPast(deviceTime) ? isOnline && goesOn && IsLongPast(device)
                          : IsFarAhead(deviceTime) ? goesOn && IsFarAhead(device)
                                                   : true;
  if (isBelieved) return deviceTime;
  // A clock that was wrong before still counts the days.
  const DateTime counted = deviceTime + (game - device);
  return IsFarAhead(counted) ? game : std::max(game, counted);
}

void KnownTime::BeginAt(DateTime time) {
  if (IsFarAhead(time)) {
    earliest = game;
    leapt = time;
  } else if (time < leapt || time > leapt.AddDays(kDaysOfUsualLeap)) {
    earliest = time;
    leapt = {};
  }
}

bool KnownTime::IsLongPast(DateTime time) const { return time < earliest.AddDays(-kDaysOfUsualLeap); }

bool KnownTime::IsFarAhead(DateTime time) const { return time.Date() > game.Date().AddDays(kDaysOfUsualLeap); }
