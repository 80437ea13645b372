/*
 * Passes coins on to the piggy bank, keeps the longest session time in the store, and marks
 * claimed boxes in memory.
 */
#include "game/liveops/framework/bridge/PlaytimeRewards.h"

#include "game/core/items/AllEvents.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/services/monetisation/offers/PiggyBank.h"

void PlaytimeRewards::IncreasePiggyBankAmount(int val) { PiggyBank().IncreasePiggyBankAmount(val); }

void PlaytimeRewards::SetPlayTimeDataOnGameClose(int timeTillGameStart) {
  if (MyDB::GetIntData(DBKeys::PlayTimeReward_BestTime) >= timeTillGameStart) return;
  MyDB::SETDATA(DBKeys::PlayTimeReward_BestTime, timeTillGameStart);
}

void PlaytimeRewards::SetPlayTimeRewardClaimStatus(int boxNumber) {
  // Boxes count from 0 to 17; bitset::set throws for any other number. The bit is set before the
  // signal, so listeners already see the claim.
  m_playtimeRewards.set(size_t(boxNumber));
  BridgeSignals::OnClaimChanged.Raise(AllEvents::PlayTime_Reward);
}
