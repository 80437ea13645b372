#include "game/liveops/daily/PlayTimeRewardDataManager.h"

#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/shell/payouts/Payouts.h"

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
  type.Field("remainingRewards", &Self::remainingRewards).Field("waiting", &Self::waiting);
}

PlayTimeRewardStore PlayTimeRewardStore::Load() {
  PlayTimeRewardStore store;
  if (!MyDB::GetStringData(DBKeys::PlayTime_Remaining_Rewards).empty())
    store = StoredRecord::Load<PlayTimeRewardStore>(DBKeys::PlayTime_Remaining_Rewards).value_or(store);
  if (!isOfThisRun) std::ranges::move(std::exchange(store.waiting, {}), std::back_inserter(store.remainingRewards));
  return store;
}

void PlayTimeRewardStore::Save() const {
  isOfThisRun = true;
  StoredRecord::Save(DBKeys::PlayTime_Remaining_Rewards, *this);
}

REGISTER(PlayTimeRewardDataManager);

const LiveEvents::Row kPlayTimeReward({.id = AllEvents::PlayTime_Reward,
                                       .claimReached =
                                           [] { return PlayTimeRewardDataManager::Instance->TakeReached(); },
                                       .keys = {DBKeys::PlayTime_Remaining_Rewards},
                                       .hasClaim =
                                           [] {
                                             const Ref<PlayTimeRewardDataManager> boxes =
                                                 PlayTimeRewardDataManager::Instance;
                                             return boxes && boxes->IsAnyRewardClaimable();
                                           }});

void PlayTimeRewardDataManager::Describe(Description<PlayTimeRewardDataManager>& type) {
  using Self = PlayTimeRewardDataManager;
  type.Field("m_timeRewardPair", &Self::m_timeRewardPair);
}

void PlayTimeRewardDataManager::OnCreated() {
  if (!Instance) Instance = this;
  Scenes::OnLoaded.Add(this, [this](const std::string& scene) {
    if (scene == SceneNames::kMain) PayOlderDay();
  });
  DataDeletion::OnWipe.Add(this, [] {
    PlaytimeRewards::ForgetClaims();
    PlayTimeRewardStore::ForgetThisRun();
  });
}

void PlayTimeRewardDataManager::OnStart() { RunAlways(WatchSteps()); }

// Runs all the time. As soon as the player reaches a step, stores it and marks the event's button.
Routine PlayTimeRewardDataManager::WatchSteps() {
  for (int next = m_timeRewardPair->NextTargetTime();; next = m_timeRewardPair->NextTargetTime()) {
    co_await Until([&] { return m_timeRewardPair->NextTargetTime() != next; });
    NoteWaiting();
    ExclamationIconManager::TellOfNew(AllEvents::PlayTime_Reward);
  }
}

std::vector<int> PlayTimeRewardDataManager::StepsWaiting() const {
  std::vector<int> steps;
  for (int step = 0; step < std::min(m_timeRewardPair->RewardCounts(), PlaytimeRewards::kBoxCount); ++step) {
    const bool isClaimed = InGameEventsHandler::Instance->PlaytimeReward.GetPlayTimeRewardClaimStatus(step);
    if (m_timeRewardPair->SecondsTo(step) <= 0 && !isClaimed) steps.push_back(step);
  }
  return steps;
}

void PlayTimeRewardDataManager::NoteWaiting() const {
  PlayTimeRewardStore store = PlayTimeRewardStore::Load();
  store.waiting = StepsWaiting();
  store.Save();
}

std::vector<int> PlayTimeRewardDataManager::TakePending() {
  PlayTimeRewardStore store = PlayTimeRewardStore::Load();
  std::vector<int> owed = std::exchange(store.remainingRewards, {});
  if (owed.empty()) return owed;
  store.Save();
  Log::Info("|=>| Play Time Reward: Clear Reaming reward play time!!!");
  BridgeSignals::OnClaimChanged.Raise(AllEvents::PlayTime_Reward);
  // The content server may have sent fewer steps than in the earlier run.
  std::erase_if(owed, [](int step) { return step < 0 || step >= Instance->GetPlayTimeRewardSO().RewardCounts(); });
  return owed;
}

LiveEvent::Rewards PlayTimeRewardDataManager::TakeReached() {
  std::vector<int> steps = TakePending();
  for (const int step : StepsWaiting()) {
    steps.push_back(step);
    MarkClaimed(step);
  }
  LiveEvent::Rewards rewards;
  for (const int step : steps) EventReset::Add(rewards, m_timeRewardPair->GetItemAmountData(step));
  return rewards;
}

void PlayTimeRewardDataManager::MarkClaimed(int step) {
  InGameEventsHandler::Instance->PlaytimeReward.SetPlayTimeRewardClaimStatus(step);
  Instance->NoteWaiting();
}

// Pays what is left from an earlier version of the game. That version counted the minutes of a whole day, on all of the
// player's devices together.
void PlayTimeRewardDataManager::PayOlderDay() {
  const std::optional<DateTime> day = DateTime::Parse(SPrefs::GetString("PlayTimeDay"));
  if (!day) return;
  const int seconds = SPrefs::GetInt("PlayedSecondsToday");
  const int claims = SPrefs::GetInt("PlayTimeClaimsOfToday");
  for (const char* const key : {"PlayTimeDay", "PlayedSecondsToday", "PlayTimeClaimsOfToday"}) SPrefs::DeleteKey(key);
  const Payouts::Round round{*day, day->AddDays(1)};
  LiveEvent::Rewards left;
  for (int step = 0; step < m_timeRewardPair->RewardCounts(); ++step) {
    const std::string gift = Concat("PlayTime", step + 1);
    const bool isReached = m_timeRewardPair->GetTime(step) * 60 <= seconds;
    if (!isReached || (claims >> step & 1) != 0 || Payouts::IsPaid(gift, round)) continue;
    Payouts::NoteClaimed(gift, round, m_timeRewardPair->GetItemAmountData(step));
    EventReset::Add(left, m_timeRewardPair->GetItemAmountData(step));
  }
  if (!left.empty()) Payouts::Pay(left, LiveEvents::NameOf(AllEvents::PlayTime_Reward));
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
