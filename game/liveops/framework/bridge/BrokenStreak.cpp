#include "game/liveops/framework/bridge/BrokenStreak.h"

#include "engine/objects/Description.h"
#include "engine/run/Device.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/LastSeen.h"

namespace {

constexpr char kBrokenStreakKey[] = "BrokenDailyStreak";
constexpr char kClockBehindKey[] = "DailyStreakClockBehind";
constexpr TimeSpan kLeastCorrection = TimeSpan::FromMinutes(1);
// A clock that is set back by less has not shown a day twice.
constexpr TimeSpan kLeastSetBack = TimeSpan::FromHours(1);
// Later nobody corrects the clock that broke it.
constexpr int kMostDaysSince = 7;

struct KeptStreak {
  static void Describe(Description<KeptStreak>& type) {
    type.Field("lastDay", &KeptStreak::lastDay)
        .Field("day", &KeptStreak::day)
        .Field("streak", &KeptStreak::streak)
        .Field("isClaimed", &KeptStreak::isClaimed)
        .Field("bootTime", &KeptStreak::bootTime);
  }

  // By the clock that was wrong the same start of the device lies later.
  bool HasClockGoneBack() const {
    const DateTime lastSeen = std::max(
        LastSeen::Stored(), GlobalTimerScript::StoredMoment(DBKeys::LastGameOpenDate).value_or(DateTime::Min()));
    return GameUtilities::Now() < lastSeen - kLeastCorrection ||
           Device::Current().bootTime < bootTime - int64_t(kLeastCorrection.TotalSeconds());
  }

  DateTime lastDay;
  int day = 0;
  int streak = 0;
  bool isClaimed = false;
  int64_t bootTime = 0;
};

// The clock has gone back to `since` after it had shown `lastDay`.
struct ClockBehind {
  static void Describe(Description<ClockBehind>& type) {
    type.Field("lastDay", &ClockBehind::lastDay).Field("since", &ClockBehind::since);
  }

  DateTime lastDay;
  DateTime since;
};

}  // namespace

void BrokenStreak::Keep(DateTime lastDay) {
  SPrefs::DeleteKey(kClockBehindKey);
  StoredRecord::Save(kBrokenStreakKey, KeptStreak{.lastDay = lastDay,
                                                  .day = MyDB::GetIntData(DBKeys::DailyRewardDayIndex),
                                                  .streak = MyDB::GetIntData(DBKeys::DailyRewardCurrentStreak),
                                                  .isClaimed = MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0,
                                                  .bootTime = Device::Current().bootTime});
}

void BrokenStreak::MendIfUnbroken() {
  const auto kept = StoredRecord::Load<KeptStreak>(kBrokenStreakKey);
  if (!kept || !kept->HasClockGoneBack()) return;
  const int gap = (GameUtilities::Now().Date() - kept->lastDay).Days();
  // On each of them, as the wrong clock has it, he was there.
  const int daysSince = MyDB::GetIntData(DBKeys::DailyRewardCurrentStreak) + 1;
  if (gap < 0 || gap > daysSince + 1 || daysSince > kMostDaysSince) return;
  SPrefs::DeleteKey(kBrokenStreakKey);
  const bool wasClaimedMeanwhile = gap <= daysSince && MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0;
  MyDB::SETDATA(DBKeys::DailyRewardClaimed, wasClaimedMeanwhile || (gap == 0 && kept->isClaimed) ? 1 : 0);
  MyDB::SETDATA(DBKeys::DailyRewardDayIndex, kept->day + gap);
  MyDB::SETDATA(DBKeys::DailyRewardCurrentStreak, kept->streak + gap);
  GlobalTimerScript::SetTimer(DBKeys::LastGameOpenDate);
  LastSeen::Note();
}

bool BrokenStreak::WasClockBehind() {
  const DateTime now = GameUtilities::Now();
  const DateTime lastSeen = LastSeen::Stored();
  const auto behind = StoredRecord::Load<ClockBehind>(kClockBehindKey);
  if (now < lastSeen - kLeastSetBack) {
    if (!behind) StoredRecord::Save(kClockBehindKey, ClockBehind{lastSeen.Date(), now.Date()});
    return false;
  }
  if (!behind || now.Date() < behind->lastDay) return false;
  SPrefs::DeleteKey(kClockBehindKey);
  const int daysSeen = (lastSeen.Date() - behind->since).Days() + 1;
  return (now.Date() - behind->lastDay).Days() <= daysSeen + 1;
}
