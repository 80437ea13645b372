#include "game/liveops/framework/bridge/PlaytimeRewards.h"

#include <algorithm>
#include <bit>

#include "game/core/items/AllEvents.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/services/monetisation/offers/PiggyBank.h"

namespace {

uint32_t Claims() { return uint32_t(SPrefs::GetInt(PlaytimeRewards::ClaimsKey)); }

}  // namespace

void PlaytimeRewards::IncreasePiggyBankAmount(int val) { PiggyBank().IncreasePiggyBankAmount(val); }

void PlaytimeRewards::SetPlayTimeDataOnGameClose(int timeTillGameStart) {
  // The boxes count the whole day, so the best time must not lag behind them.
  const int played = std::max(timeTillGameStart, GameTimeRecord::PlayedToday());
  if (MyDB::GetIntData(DBKeys::PlayTimeReward_BestTime) >= played) return;
  MyDB::SETDATA(DBKeys::PlayTimeReward_BestTime, played);
}

void PlaytimeRewards::ForgetClaims() { SPrefs::DeleteKey(ClaimsKey); }

bool PlaytimeRewards::GetPlayTimeRewardClaimStatus(int boxNumber) const { return (Claims() >> boxNumber) & 1; }

int PlaytimeRewards::LastClaimedPlaytimeRewardIndex() const { return std::popcount(Claims()) - 1; }

void PlaytimeRewards::SetPlayTimeRewardClaimStatus(int boxNumber) {
  SPrefs::SetInt(ClaimsKey, int(Claims() | 1u << boxNumber));
  BridgeSignals::OnClaimChanged.Raise(AllEvents::PlayTime_Reward);
}
