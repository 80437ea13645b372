#include "game/liveops/framework/bridge/PlaytimeRewards.h"

#include <bit>

#include "game/core/items/AllEvents.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/services/monetisation/offers/PiggyBank.h"

namespace {

// One bit for each box.
constexpr char kClaimsKey[] = "PlayTimeClaimsOfToday";

uint32_t Claims() { return uint32_t(SPrefs::GetInt(kClaimsKey)); }

}  // namespace

void PlaytimeRewards::IncreasePiggyBankAmount(int val) { PiggyBank().IncreasePiggyBankAmount(val); }

void PlaytimeRewards::SetPlayTimeDataOnGameClose(int timeTillGameStart) {
  if (MyDB::GetIntData(DBKeys::PlayTimeReward_BestTime) >= timeTillGameStart) return;
  MyDB::SETDATA(DBKeys::PlayTimeReward_BestTime, timeTillGameStart);
}

void PlaytimeRewards::ForgetClaims() { SPrefs::DeleteKey(kClaimsKey); }

bool PlaytimeRewards::GetPlayTimeRewardClaimStatus(int boxNumber) const { return (Claims() >> boxNumber) & 1; }

int PlaytimeRewards::LastClaimedPlaytimeRewardIndex() const { return std::popcount(Claims()) - 1; }

void PlaytimeRewards::SetPlayTimeRewardClaimStatus(int boxNumber) {
  SPrefs::SetInt(kClaimsKey, int(Claims() | 1u << boxNumber));
  BridgeSignals::OnClaimChanged.Raise(AllEvents::PlayTime_Reward);
}
