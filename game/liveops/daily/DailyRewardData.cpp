#include "game/liveops/daily/DailyRewardData.h"

#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/framework/register/LiveEvents.h"

// A day's gift is offered on that day, and is not earned.
const LiveEvents::Row kDailyReward({.id = AllEvents::Daily_Reward, .due = &LiveEvents::OwesNothing, .hasClaim = [] {
                                      return DailyRewardClaimHandler::IsClaimAvailable() &&
                                             MyDB::GetIntData(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel;
                                    }});

void DailyRewardMultiple::Describe(Description<DailyRewardMultiple>& type) {
  using Self = DailyRewardMultiple;
  type.Field("Items", &Self::Items);
}

void DailyRewardData::Describe(Description<DailyRewardData>& type) {
  using Self = DailyRewardData;
  type.Field("RewardDatas", &Self::RewardDatas);
}

bool DailyRewardClaimHandler::IsClaimAvailable() { return MyDB::GetIntData(DBKeys::DailyRewardClaimed) == 0; }
