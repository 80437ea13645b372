#include "game/liveops/daily/DailyRewardData.h"

#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"

void DailyRewardMultiple::Describe(Description<DailyRewardMultiple>& type) {
  using Self = DailyRewardMultiple;
  type.Field("Items", &Self::Items);
}

void DailyRewardData::Describe(Description<DailyRewardData>& type) {
  using Self = DailyRewardData;
  type.Field("RewardDatas", &Self::RewardDatas);
}

bool DailyRewardClaimHandler::IsClaimAvailable() { return MyDB::GetIntData(DBKeys::DailyRewardClaimed) == 0; }
