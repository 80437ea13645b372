#include "game/services/accounts/cloudsave/DailyMerge.h"

#include <tuple>

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/LastSeen.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

std::string DayField() { return Concat(ProgressDocuments::OtherStringMarker, DBKeys::LastGameOpenDate); }
std::string SeenField() { return Concat(ProgressDocuments::OtherStringMarker, LastSeen::Key); }
std::string CalendarField(std::string_view key) { return Concat(ProgressDocuments::OtherIntMarker, key); }

int CountOf(const Fields& document, const char* key) {
  const auto count = document.find(CalendarField(key));
  return count == document.end() ? 0 : count->second.Int();
}

DateTime MomentIn(const std::string& text) { return DateTime::FromTicks(std::strtoll(text.c_str(), nullptr, 10)); }

// How many days in a row it would have today, and whether today's reward is gone; then its last day, and whether that
// one's is.
std::tuple<int, bool, DateTime, bool> WorthOf(const std::string& lastDay, const std::string& lastSeen, int streak,
                                              bool isClaimed) {
  const DateTime lastLook = MomentIn(lastDay);
  const DateTime day = lastLook.Date();
  const DateTime today = GameUtilities::Now().Date();
  if (day == today) return {streak, isClaimed, day, isClaimed};
  const bool goesOn = day < today && LastSeen::WasInARow(lastLook, MomentIn(lastSeen));
  return {goesOn ? streak + 1 : 0, false, day, isClaimed};
}

// This device has let that day end, whose gift was taken on the other.
std::string OwnMissedDaysWithout(int day) {
  constexpr char kCollected = '0';
  std::string days = MyDB::GetStringData(ProgressDocuments::MissedDaysKey);
  if (day >= 0 && day < int(days.size())) days[size_t(day)] = kCollected;
  return days;
}

}  // namespace

std::vector<Fields> DailyMerge::Reconciled(std::vector<Fields> documents) {
  const auto own =
      WorthOf(MyDB::GetStringData(DBKeys::LastGameOpenDate), MyDB::GetStringData(LastSeen::Key),
              MyDB::GetIntData(DBKeys::DailyRewardCurrentStreak), MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0);
  for (const Fields& calendar : documents) {
    const auto day = calendar.find(DayField());
    if (day == calendar.end() || !calendar.contains(CalendarField(DBKeys::DailyRewardClaimed))) continue;
    const auto seen = calendar.find(SeenField());
    const auto theirs = WorthOf(day->second.Text(), seen == calendar.end() ? "" : seen->second.Text(),
                                CountOf(calendar, DBKeys::DailyRewardCurrentStreak),
                                CountOf(calendar, DBKeys::DailyRewardClaimed) != 0);
    if (theirs > own) return documents;
    const bool isTheirsClaimed = CountOf(calendar, DBKeys::DailyRewardClaimed) != 0;
    const int theirDay = isTheirsClaimed ? CountOf(calendar, DBKeys::DailyRewardDayIndex) : -1;
    for (Fields& document : documents) SavedValues::Drop(SavedValues::OfCalendar, document);
    if (const std::string days = OwnMissedDaysWithout(theirDay); !days.empty())
      documents.front()[Concat(ProgressDocuments::OtherStringMarker, ProgressDocuments::MissedDaysKey)] = days;
    break;
  }
  return documents;
}
