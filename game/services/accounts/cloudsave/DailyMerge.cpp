#include "game/services/accounts/cloudsave/DailyMerge.h"

#include <tuple>

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/payouts/PaidNotes.h"

namespace {

std::string DayField() { return Concat(ProgressDocuments::OtherStringMarker, DBKeys::LastGameOpenDate); }
std::string CalendarField(std::string_view key) { return Concat(ProgressDocuments::OtherIntMarker, key); }

int CountOf(const Fields& document, const char* key) {
  const auto count = document.find(CalendarField(key));
  return count == document.end() ? 0 : count->second.Int();
}

DateTime MomentIn(const std::string& text) { return DateTime::FromTicks(std::strtoll(text.c_str(), nullptr, 10)); }

// How many days in a row it would have today, and whether today's reward is gone; then its last day, and whether that
// one's is.
std::tuple<int, bool, DateTime, bool> WorthOf(const std::string& lastDay, int streak, bool isClaimed) {
  const DateTime day = MomentIn(lastDay).Date();
  const int daysSince = (GameUtilities::Now().Date() - day).Days();
  if (daysSince == 0) return {streak, isClaimed, day, isClaimed};
  return {daysSince == 1 ? streak + 1 : 0, false, day, isClaimed};
}

// The larger balance stays, so what a guest has taken from his own calendar has brought nothing: his account's gift of
// the day counts.
void ForgetGiftOfGuest(bool isAccountsClaimed) {
  PaidNotes::List notes = PaidNotes::Stored();
  std::erase_if(notes, [](const PaidNote& note) { return note.gift == DailyMerge::kGift; });
  PaidNotes::Store(std::move(notes));
  MyDB::SETDATA(DBKeys::DailyRewardClaimed, int(isAccountsClaimed));
}

}  // namespace

std::vector<Fields> DailyMerge::Reconciled(std::vector<Fields> documents) {
  const bool isGuest = !SharedBalances::AreShared();
  const auto own =
      WorthOf(MyDB::GetStringData(DBKeys::LastGameOpenDate), MyDB::GetIntData(DBKeys::DailyRewardCurrentStreak),
              !isGuest && MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0);
  for (const Fields& calendar : documents) {
    const auto day = calendar.find(DayField());
    if (day == calendar.end() || !calendar.contains(CalendarField(DBKeys::DailyRewardClaimed))) continue;
    const auto theirs = WorthOf(day->second.Text(), CountOf(calendar, DBKeys::DailyRewardCurrentStreak),
                                CountOf(calendar, DBKeys::DailyRewardClaimed) != 0);
    if (isGuest) ForgetGiftOfGuest(std::get<1>(theirs));
    if (theirs > own) return documents;
    for (Fields& document : documents) SavedValues::Drop(SavedValues::OfCalendar, document);
    break;
  }
  return documents;
}
