#include "game/liveops/daily/PlayTimeRewardDataManager.h"

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/daily/GiftOfDay.h"
#include "game/liveops/daily/PlayTimeRewardController.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/purse/Purse.h"

namespace {

std::string GiftNameOf(int step) { return Concat("PlayTime", step + 1); }

void BeginDayOfBoxes() {
  PlaytimeRewards::ForgetClaims();
  // The game may not have been paused since.
  PlaytimeRewards::SetPlayTimeDataOnGameClose(GameTimeRecord::PlayedToday());
  GameTimeRecord::BeginDay();
}

}  // namespace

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

int TimeRewardPair::SecondsTo(int step) const { return GetTime(step) * 60 - GameTimeRecord::PlayedToday(); }

int TimeRewardPair::NextTargetTime() const {
  for (int step = 0; step < RewardCounts(); ++step) {
    if (SecondsTo(step) > 0) return GetTime(step);
  }
  return 0;
}

int TimeRewardPair::TimeTillNextTarget() const { return NextTargetTime() - GameTimeRecord::PlayedToday() / 60; }

void PlayTimeRewardStore::Describe(Description<PlayTimeRewardStore>& type) {
  using Self = PlayTimeRewardStore;
  type.Field("remainingRewards", &Self::remainingRewards);
}

PlayTimeRewardStore PlayTimeRewardStore::Load() {
  if (MyDB::GetStringData(DBKeys::PlayTime_Remaining_Rewards).empty()) return {};
  return StoredRecord::Load<PlayTimeRewardStore>(DBKeys::PlayTime_Remaining_Rewards).value_or(PlayTimeRewardStore());
}

void PlayTimeRewardStore::Save() const {
  MyDB::SETDATA(DBKeys::PlayTime_Remaining_Rewards, Json::Write(*this), GetTypeClass::StringType());
}

REGISTER(PlayTimeRewardDataManager);

const LiveEvents::Row kPlayTimeReward({.id = AllEvents::PlayTime_Reward,
                                       .due = [] { return PlayTimeRewardDataManager::Instance->TakeReached(); },
                                       .keys = {PlaytimeRewards::ClaimsKey},
                                       .calendar = {&Purse::Round::Today, "PlayTimeDay", &BeginDayOfBoxes},
                                       .counts = {{GameTimeRecord::PlayedTodayKey}},
                                       .hasClaim =
                                           [] {
                                             const Ref<PlayTimeRewardDataManager> boxes =
                                                 PlayTimeRewardDataManager::Instance;
                                             // It lies in the same window, where nobody would look for it.
                                             return boxes && (boxes->IsAnyRewardClaimable() || GiftOfDay::IsWaiting());
                                           }});

void PlayTimeRewardDataManager::Describe(Description<PlayTimeRewardDataManager>& type) {
  using Self = PlayTimeRewardDataManager;
  type.Field("m_timeRewardPair", &Self::m_timeRewardPair).Inject(&Self::cloudSave);
}

void PlayTimeRewardDataManager::OnCreated() {
  if (!Instance) Instance = this;
  BridgeSignals::OnDayChecked.Add(this, &PlayTimeRewardDataManager::CheckDay);
  Scenes::OnLoaded.Add(this, [this](const std::string& scene) {
    if (scene == SceneNames::kMain) CheckDay();
  });
  DataDeletion::OnWipe.Add(this, [] { PlaytimeRewards::ForgetClaims(); });
  GameDelegates::OnDataSync.Add(this, &PlayTimeRewardDataManager::TakeClaimsOfOtherDevices);
}

void PlayTimeRewardDataManager::OnStart() { RunAlways(WatchSteps()); }

// A step can be reached while the player stays at home, and the badge there must hear of it. So with the gift of the
// day: who comes at the same hour each day often comes a little too early for it.
Routine PlayTimeRewardDataManager::WatchSteps() {
  bool hadGift = GiftOfDay::IsWaiting();
  for (int next = m_timeRewardPair->NextTargetTime();;) {
    co_await RealSeconds(1);
    const bool hasGift = GiftOfDay::IsWaiting();
    const bool isSeen = PlayTimeRewardController::Instance;
    if (!std::exchange(hadGift, hasGift) && hasGift && !isSeen)
      ExclamationIconManager::TellOfNew(AllEvents::PlayTime_Reward);
    if (m_timeRewardPair->NextTargetTime() == next) continue;
    next = m_timeRewardPair->NextTargetTime();
    // Its box waits on his other devices too, whatever he does next.
    GameTimeRecord::StorePlayed();
    if (cloudSave->CanWriteToServer()) cloudSave->WriteOtherIntDataToServer();
    ExclamationIconManager::TellOfNew(AllEvents::PlayTime_Reward);
  }
}

void PlayTimeRewardDataManager::TakeClaimsOfOtherDevices() {
  for (int step = 0; step < GetPlayTimeRewardSO().RewardCounts(); ++step) {
    if (Rounds::IsPaid(AllEvents::PlayTime_Reward, GiftNameOf(step)))
      InGameEventsHandler::Instance->PlaytimeReward.SetPlayTimeRewardClaimStatus(step);
  }
}

void PlayTimeRewardDataManager::CheckDay() {
  // Nothing changes under the eyes of who is just claiming: closing the boxes pays all that are reached.
  if (!PlayTimeRewardController::Instance) Rounds::Follow(AllEvents::PlayTime_Reward);
}

LiveEvent::Rewards PlayTimeRewardDataManager::TakeReached() {
  LiveEvent::Rewards rewards;
  for (int step = 0; step < GetPlayTimeRewardSO().RewardCounts(); ++step) {
    if (!IsReachedAndUnpaid(step)) continue;
    MarkClaimed(step);
    EventReset::Add(rewards, m_timeRewardPair->GetItemAmountData(step));
  }
  return rewards;
}

bool PlayTimeRewardDataManager::IsReachedAndUnpaid(int step) const {
  return m_timeRewardPair->SecondsTo(step) <= 0 &&
         !InGameEventsHandler::Instance->PlaytimeReward.GetPlayTimeRewardClaimStatus(step) &&
         !Rounds::IsPaid(AllEvents::PlayTime_Reward, GiftNameOf(step));
}

void PlayTimeRewardDataManager::MarkClaimed(int step) {
  Rounds::Claim(AllEvents::PlayTime_Reward, GiftNameOf(step), Instance->GetPlayTimeRewardSO().GetItemAmountData(step));
  InGameEventsHandler::Instance->PlaytimeReward.SetPlayTimeRewardClaimStatus(step);
}

bool PlayTimeRewardDataManager::IsAnyRewardClaimable() const {
  std::vector<int> minutes;
  for (const TimeRewardPairData& step : m_timeRewardPair->m_timeRewardData) minutes.push_back(step.timeInMinutes);
  return InGameEventsHandler::Instance->IsPlayTimeRewardClaimIsAvailable(minutes) || On_RewardPending();
}

const TimeRewardPair& PlayTimeRewardDataManager::GetPlayTimeRewardSO() {
  if (!isServed) TakeServedSteps();
  return *m_timeRewardPair;
}

void PlayTimeRewardDataManager::TakeServedSteps() {
  const auto* const sheet = ABTestingEventsHelper::GetEventData<PlayTimeGoogleSheet>(ZUR_Events::Playtime);
  const auto isUsable = [](const PlayTimeSheetData& row) { return row.timeInMinutes > 0 && !row.rewardData.empty(); };
  isServed = sheet && !sheet->list.empty() && std::ranges::all_of(sheet->list, isUsable) &&
             std::ranges::is_sorted(sheet->list, {}, &PlayTimeSheetData::timeInMinutes);
  if (!isServed) return;
  const auto served = std::make_shared<TimeRewardPair>();
  for (const PlayTimeSheetData& row : sheet->list) {
    served->m_timeRewardData.push_back({row.timeInMinutes, row.showInMinutes, row.rewardData});
  }
  m_timeRewardPair = served;
}
