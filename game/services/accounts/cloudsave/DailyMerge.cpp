#include "game/services/accounts/cloudsave/DailyMerge.h"

#include <optional>
#include <tuple>

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/shell/payouts/PaidNotes.h"
#include "game/shell/payouts/Payouts.h"

namespace {

std::string DayField() { return Concat(ProgressDocuments::OtherStringMarker, DBKeys::LastGameOpenDate); }
std::string CalendarField(std::string_view key) { return Concat(ProgressDocuments::OtherIntMarker, key); }

int CountOf(const Fields& document, const char* key) {
  const auto count = document.find(CalendarField(key));
  return count == document.end() ? 0 : count->second.Int();
}

DateTime MomentIn(const std::string& text) { return DateTime::FromTicks(std::strtoll(text.c_str(), nullptr, 10)); }

// Two calendars are compared by these values, in this order: how long the streak is today, whether today's reward is
// claimed, the last day on which the player has played, and whether that day's reward was claimed.
using Worth = std::tuple<int, bool, DateTime, bool>;

Worth WorthOf(const std::string& lastDay, int streak, bool isClaimed) {
  const DateTime day = MomentIn(lastDay).Date();
  const int daysSince = (GameUtilities::Now().Date() - day).Days();
  if (daysSince == 0) return {streak, isClaimed, day, isClaimed};
  return {daysSince == 1 ? streak + 1 : 0, false, day, isClaimed};
}

// Returns nothing if no document holds a calendar.
std::optional<Worth> WorthIn(const std::vector<Fields>& documents) {
  for (const Fields& calendar : documents) {
    const auto day = calendar.find(DayField());
    if (day == calendar.end() || !calendar.contains(CalendarField(DBKeys::DailyRewardClaimed))) continue;
    return WorthOf(day->second.Text(), CountOf(calendar, DBKeys::DailyRewardCurrentStreak),
                   CountOf(calendar, DBKeys::DailyRewardClaimed) != 0);
  }
  return std::nullopt;
}

}  // namespace

void DailyMerge::ForgetGiftOfGuest(const std::vector<Fields>& documents) {
  if (!WorthIn(documents)) return;
  PaidNotes::List notes = PaidNotes::Stored();
  std::erase_if(notes, [](const PaidNote& note) { return note.gift == kGift; });
  PaidNotes::Store(std::move(notes));
  MyDB::SETDATA(DBKeys::DailyRewardClaimed, 0);
}

std::vector<Fields> DailyMerge::Reconciled(std::vector<Fields> documents, bool isGuest) {
  const Worth own =
      WorthOf(MyDB::GetStringData(DBKeys::LastGameOpenDate), MyDB::GetIntData(DBKeys::DailyRewardCurrentStreak),
              !isGuest && MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0);
  // If both are worth the same, take the other device's calendar. It may differ in the moment at which the day began.
  // Devices with an earlier version of the game always keep their own. If this one did so too, two open games would
  // answer each other's saves forever.
  if (const std::optional<Worth> theirs = WorthIn(documents); theirs && *theirs < own) {
    for (Fields& document : documents) SavedValues::Drop(SavedValues::OfCalendar, document);
  }
  return documents;
}

void DailyMerge::FollowPayments() {
  const DateTime day = MomentIn(MyDB::GetStringData(DBKeys::LastGameOpenDate)).Date();
  if (Payouts::IsPaid(kGift, {day, day.AddDays(1)})) MyDB::SETDATA(DBKeys::DailyRewardClaimed, 1);
}
