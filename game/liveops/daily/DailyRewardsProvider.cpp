#include "game/liveops/daily/DailyRewardsProvider.h"

#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"

REGISTER(DailyRewardsProvider);

namespace {

// False while the player's level is too low to claim play-time rewards. Other screens must not announce one then.
bool ArePlayTimeRewardsOpen() { return SPrefs::GetInt(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel; }

}  // namespace

void DailyRewardsProvider::OnCreated() { DailyRewardsPort::Provide(this); }

int DailyRewardsProvider::NextPlayTimeTarget() const {
  return ArePlayTimeRewardsOpen() ? PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO().NextTargetTime() : 0;
}

int DailyRewardsProvider::MinutesToNextPlayTimeReward() const {
  return ArePlayTimeRewardsOpen() ? PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO().TimeTillNextTarget() : 0;
}
