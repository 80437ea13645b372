#include "game/liveops/framework/bridge/PlaytimeRewards.h"

#include "game/core/items/AllEvents.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"

void PlaytimeRewards::IncreasePiggyBankAmount(int val) {
  MyDB::SETDATA(DBKeys::PiggyBankAmount, MyDB::GetIntData(DBKeys::PiggyBankAmount) + val);
}

void PlaytimeRewards::SetPlayTimeDataOnGameClose(int timeTillGameStart) {
  if (MyDB::GetIntData(DBKeys::PlayTimeReward_BestTime) >= timeTillGameStart) return;
  MyDB::SETDATA(DBKeys::PlayTimeReward_BestTime, timeTillGameStart);
}

void PlaytimeRewards::SetPlayTimeRewardClaimStatus(int boxNumber) {
  m_playtimeRewards.set(boxNumber);
  BridgeSignals::OnClaimChanged.Raise(AllEvents::PlayTime_Reward);
}
