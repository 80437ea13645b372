/*
 * Loads the reward calendar and keeps the claim state of the current day in the store. The
 * functions of the claim handler read their keys afresh on each call, so a change by a sync or a
 * new day shows at once. `NoteClaimed` writes the claim and needs the date that the gift belongs
 * to, which may no longer be the current one.
 */
#include "game/liveops/daily/DailyRewardData.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/UserPanelNotifications.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/services/accounts/cloudsave/DailyMerge.h"

CHECK_CONTENT("collections/daily/Calendar", DailyRewardData);

namespace {

const LiveEvents::Row kDailyReward({.id = AllEvents::Daily_Reward,
                                    .claimReached = &LiveEvents::OwesNothing,
                                    .keyPrefixes = {DBKeys::LastGameOpenDate, DBKeys::DailyRewardClaimed,
                                                    DBKeys::DailyRewardDayIndex, DBKeys::DailyRewardCurrentStreak,
                                                    DBKeys::LastPresenceDate},
                                    .calendar = {&Payouts::Round::Today, DBKeys::LastGameOpenDate},
                                    .hasClaim = &DailyRewardClaimHandler::IsWaiting});

}  // namespace

void DailyRewardMultiple::Describe(Description<DailyRewardMultiple>& type) {
  using Self = DailyRewardMultiple;
  type.Field("Items", &Self::Items);
}

void DailyRewardData::Describe(Description<DailyRewardData>& type) {
  using Self = DailyRewardData;
  type.Field("RewardDatas", &Self::RewardDatas).Field("m_lastDayReward", &Self::m_lastDayReward);
}

DailyRewardData DailyRewardData::Current() {
  // Copies the asset, so that `SetData` below changes this calendar and not the loaded one.
  DailyRewardData calendar = *Assets::Load<DailyRewardData>("collections/daily/Calendar");
  const auto* sheet = ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(ZUR_Events::DailyReward);
  const bool isServed = sheet && !sheet->list.empty();
  Log::Info("SetABTestingData: ", isServed ? "True" : "False", ",DailyReward");
  if (!isServed) return calendar;
  std::vector<DailyRewardMultiple> days;
  for (const EventRewardClass& row : sheet->list) days.push_back({row.rewardList});
  // Replaces the numbered days only. `m_lastDayReward` still comes from the built-in calendar.
  calendar.SetData(std::move(days));
  return calendar;
}

bool DailyRewardClaimHandler::IsClaimAvailable() { return MyDB::GetIntData(DBKeys::DailyRewardClaimed) == 0; }

bool DailyRewardClaimHandler::IsWaiting() {
  return IsClaimAvailable() && MyDB::GetIntData(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel;
}

// Raises a negative stored index to 0, because `Item` would use it to read in front of the list.
int DailyRewardClaimHandler::Day() { return std::max(0, MyDB::GetIntData(DBKeys::DailyRewardDayIndex)); }

DateTime DailyRewardClaimHandler::Date() {
  return GlobalTimerScript::StoredMoment(DBKeys::LastGameOpenDate).value_or(GameUtilities::Now()).Date();
}

void DailyRewardClaimHandler::NoteClaimed(DateTime date, const std::vector<ItemAmountPair>& gift) {
  // Comes before the date check, so a gift of the day before is recorded too.
  Payouts::NoteClaimed(DailyMerge::kGift, {date, date.AddDays(1)}, gift);
  // The next day has begun while a video was playing. Its gift isn't claimed yet.
  if (date != Date()) return;
  MyDB::SETDATA(DBKeys::DailyRewardClaimed, 1);
  UserPanelNotifications::NewNotificationAdded(UserPanelButtonKind::DailyReward, 0);
  // The day after the last reward ends the calendar. With 99 rewards, index 98 stays as it is, and
  // index 99 goes back to 0. Callers that still need the day must read it before this call.
  if (Day() >= DailyRewardData::Current().RewardCount()) MyDB::SETDATA(DBKeys::DailyRewardDayIndex, 0);
}
