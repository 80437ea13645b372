#include "game/liveops/daily/DailyRewardsProvider.h"

#include "engine/objects/Description.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"
#include "game/liveops/daily/WelcomeBackManager.h"

REGISTER(DailyRewardsProvider);

namespace {

// Before that nobody can claim one, and none may be promised.
bool ArePlayTimeRewardsOpen() { return SPrefs::GetInt(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel; }

}  // namespace

bool DailyRewardsProvider::CanClaimSpinWheel() { return RewardClaimManger::IsClaimAvailable(AllEvents::Spinner); }

// The calendar opens by itself only once in a process.
bool DailyRewardsProvider::CanClaimDailyReward() {
  return !GlobalVariable::IsFirstTimeDailyRewardPopupOpen && IsDailyRewardWaiting();
}

bool DailyRewardsProvider::IsDailyRewardWaiting() const {
  return DailyRewardClaimHandler::IsClaimAvailable() && SPrefs::GetInt(DBKeys::Level) >= kCalendarLevel;
}

bool DailyRewardsProvider::IsWelcomeBackTimerExpired() { return WelcomeBackManager::IsTimerExpired(); }

void DailyRewardsProvider::ShowWelcomeReward(Callback<> hidden) {
  WelcomeBackManager::Instance->ShowWelcomeReward(std::move(hidden));
}

void DailyRewardsProvider::CheckWelcomeBack() { WelcomeBackManager::Instance->SetData(); }

int DailyRewardsProvider::NextPlayTimeTarget() const {
  return ArePlayTimeRewardsOpen() ? PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO().NextTargetTime() : 0;
}

int DailyRewardsProvider::MinutesToNextPlayTimeReward() const {
  return ArePlayTimeRewardsOpen() ? PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO().TimeTillNextTarget() : 0;
}
