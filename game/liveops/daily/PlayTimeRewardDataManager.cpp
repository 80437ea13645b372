#include "game/liveops/daily/PlayTimeRewardDataManager.h"

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/common/EventRecord.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

void TimeRewardPairData::Describe(Description<TimeRewardPairData>& type) {
  using Self = TimeRewardPairData;
  type.Field("timeInMinutes", &Self::timeInMinutes)
      .Field("showInMinutes", &Self::showInMinutes)
      .Field("itemAmountPair", &Self::itemAmountPair);
}

void TimeRewardPair::Describe(Description<TimeRewardPair>& type) {
  using Self = TimeRewardPair;
  type.Field("m_timeRewardData", &Self::m_timeRewardData);
}

int TimeRewardPair::SecondsTo(int step) const { return GetTime(step) * 60 - GameTimeRecord::TimeSinceStart; }

int TimeRewardPair::NextTargetTime() const {
  for (int step = 0; step < RewardCounts(); ++step) {
    if (SecondsTo(step) > 0) return GetTime(step);
  }
  return 0;
}

int TimeRewardPair::TimeTillNextTarget() const { return NextTargetTime() - GameTimeRecord::TimeInMin(); }

void PlayTimeRewardStore::Describe(Description<PlayTimeRewardStore>& type) {
  using Self = PlayTimeRewardStore;
  type.Field("remainingRewards", &Self::remainingRewards).Field("sessionCount", &Self::sessionCount);
}

PlayTimeRewardStore PlayTimeRewardStore::Load() {
  if (MyDB::GetStringData(DBKeys::PlayTime_Remaining_Rewards).empty()) return {};
  return EventRecord::Load<PlayTimeRewardStore>(DBKeys::PlayTime_Remaining_Rewards).value_or(PlayTimeRewardStore());
}

void PlayTimeRewardStore::Save() const {
  MyDB::SETDATA(DBKeys::PlayTime_Remaining_Rewards, Json::Write(*this), GetTypeClass::StringType());
}

REGISTER(PlayTimeRewardDataManager);

const LiveEvents::Row kPlayTimeReward(
    {.id = AllEvents::PlayTime_Reward, .due = &LiveEvents::OwesNothing, .hasClaim = [] {
       const Ref<PlayTimeRewardDataManager> boxes = PlayTimeRewardDataManager::Instance;
       return boxes && boxes->IsAnyRewardClaimable();
     }});

void PlayTimeRewardDataManager::Describe(Description<PlayTimeRewardDataManager>& type) {
  using Self = PlayTimeRewardDataManager;
  type.Field("m_timeRewardPair", &Self::m_timeRewardPair);
}

void PlayTimeRewardDataManager::OnCreated() {
  if (!Instance) Instance = this;
  // A deletion puts the time played back to zero, so its boxes are to be earned anew.
  DataDeletion::OnWipe.Add(this, [] { PlaytimeRewards::ForgetClaims(); });
}

bool PlayTimeRewardDataManager::On_RewardPending() {
  const PlayTimeRewardStore store = PlayTimeRewardStore::Load();
  return !store.remainingRewards.empty() && store.sessionCount != PopUpAutoOpenManager::GetTotalSessionCount();
}

void PlayTimeRewardDataManager::MarkClaimed(int step) {
  PlayTimeRewardStore store = PlayTimeRewardStore::Load();
  if (std::erase(store.remainingRewards, step) > 0) store.Save();
  InGameEventsHandler::Instance->PlaytimeReward.SetPlayTimeRewardClaimStatus(step);
}

bool PlayTimeRewardDataManager::IsAnyRewardClaimable() const {
  std::vector<int> minutes;
  for (const TimeRewardPairData& step : m_timeRewardPair->m_timeRewardData) minutes.push_back(step.timeInMinutes);
  return InGameEventsHandler::Instance->IsPlayTimeRewardClaimIsAvailable(minutes) ||
         !PlayTimeRewardStore::Load().remainingRewards.empty();
}
