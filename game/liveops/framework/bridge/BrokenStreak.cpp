#include "game/liveops/framework/bridge/BrokenStreak.h"

#include "engine/objects/Description.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/common/EventRecord.h"

namespace {

constexpr char kBrokenStreakKey[] = "BrokenDailyStreak";

struct KeptStreak {
  static void Describe(Description<KeptStreak>& type) {
    type.Field("lastDay", &KeptStreak::lastDay)
        .Field("day", &KeptStreak::day)
        .Field("streak", &KeptStreak::streak)
        .Field("isClaimed", &KeptStreak::isClaimed);
  }

  DateTime lastDay;
  int day = 0;
  int streak = 0;
  bool isClaimed = false;
};

}  // namespace

void BrokenStreak::Keep(DateTime lastDay) {
  EventRecord::Save(kBrokenStreakKey, KeptStreak{.lastDay = lastDay,
                                                 .day = MyDB::GetIntData(DBKeys::DailyRewardDayIndex),
                                                 .streak = MyDB::GetIntData(DBKeys::DailyRewardCurrentStreak),
                                                 .isClaimed = MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0});
}

void BrokenStreak::MendIfUnbroken(DateTime today) {
  const std::optional<DateTime> stored = GlobalTimerScript::StoredMoment(DBKeys::LastGameOpenDate);
  if (!stored || today >= stored->Date()) return;
  const auto kept = EventRecord::Load<KeptStreak>(kBrokenStreakKey);
  const int gap = kept ? (today - kept->lastDay).Days() : -1;
  if (gap != 0 && gap != 1) return;
  SPrefs::DeleteKey(kBrokenStreakKey);
  const bool wasClaimedMeanwhile = MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0;
  MyDB::SETDATA(DBKeys::DailyRewardClaimed, wasClaimedMeanwhile || (gap == 0 && kept->isClaimed) ? 1 : 0);
  MyDB::SETDATA(DBKeys::DailyRewardDayIndex, kept->day + gap);
  MyDB::SETDATA(DBKeys::DailyRewardCurrentStreak, kept->streak + gap);
  GlobalTimerScript::SetTimer(DBKeys::LastGameOpenDate);
}
