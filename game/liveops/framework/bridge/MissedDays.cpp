/*
 * Keeps one stored text in which the character at position N tells whether the gift of day N was
 * let go. Noting a day reads the current day index and the claimed flag, so it must run before
 * either of them moves on to the next day.
 */
#include "game/liveops/framework/bridge/MissedDays.h"

#include <algorithm>
#include <string>

#include "game/core/store/MyDB.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

namespace {

using ProgressDocuments::MissedDaysKey;

// More than the calendar has.
constexpr int kMostDays = 128;
// The stored text has a sign for each day.
constexpr char kMissed = '1';
constexpr char kCollected = '0';

}  // namespace

void MissedDays::NoteEndOfDay() {
  const int day = MyDB::GetIntData(DBKeys::DailyRewardDayIndex);
  if (day < 0 || day >= kMostDays) return;
  std::string days = MyDB::GetStringData(MissedDaysKey);
  // Lengthens the text but never cuts it, and fills skipped days as collected: "01" becomes
  // "01000" for day 4, then position 4 is set.
  days.resize(std::max(days.size(), size_t(day) + 1), kCollected);
  days[size_t(day)] = MyDB::GetIntData(DBKeys::DailyRewardClaimed) == 0 ? kMissed : kCollected;
  MyDB::SETDATA(MissedDaysKey, days, GetTypeClass::StringType());
}

bool MissedDays::Has(int day) {
  const std::string days = MyDB::GetStringData(MissedDaysKey);
  return day >= 0 && day < int(days.size()) && days[size_t(day)] == kMissed;
}
