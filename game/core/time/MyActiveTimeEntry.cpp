#include "game/core/time/MyActiveTimeEntry.h"

#include "game/core/time/Timestamp.h"

MyActiveTimeEntry::MyActiveTimeEntry(std::string subscribeKey, std::string clientName, std::string clientObjectKey,
                                     float durationSeconds, Callback<const std::string&, int> onComplete,
                                     bool isRepeating)
    : subscribeKey(std::move(subscribeKey)),
      clientName(std::move(clientName)),
      clientObjectKey(std::move(clientObjectKey)),
      durationSeconds(durationSeconds),
      onComplete(std::move(onComplete)),
      isRepeating(isRepeating),
      beginDate(Timestamp::GetServerDateTime()) {}

float MyActiveTimeEntry::GetSecondsToFinish() const {
  return float((beginDate.AddSeconds(durationSeconds) - Timestamp::GetServerDateTime()).TotalSeconds());
}
