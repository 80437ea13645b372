#include "game/liveops/contests/scores/CommonEventController.h"

#include "game/core/store/StoredRecord.h"
#include "game/liveops/common/ContestStanding.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/InitializeUserData.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

REGISTER(SpringSeasonController);
REGISTER(BlastFeverController);

namespace {

template <class Contest>
LiveEvent ScoreContestRow(AllEvents id, const char* schedule, const char* groupKey, const char* pointsKey) {
  LiveEvent row = ContestRow<Contest>(id, schedule, groupKey, pointsKey);
  row.reload = [] { Contest::instance->ActivateEvent(false); };
  return row;
}

const LiveEvents::Row kSpringSeason(ScoreContestRow<SpringSeasonController>(
    AllEvents::Spring_Season, DBKeys::SpringSeasonEvent, DBKeys::SpringDataKey, DBKeys::SpringScore));
const LiveEvents::Row kBlastFever(ScoreContestRow<BlastFeverController>(AllEvents::Blast_Fever, DBKeys::BlastFeverEvent,
                                                                        DBKeys::BlastDataKey, DBKeys::BlastScore));

}  // namespace

struct CommonEventController::Names {
  AllEvents event;
  EventCalenderName sheet;
  const char* report;
  const char* startKey;
  const char* completeKey;
  const char* infoPopup;
  const char* mainPopup;
  const char* hintPopup;
};

namespace {

// The names for each contest, indexed by EventType.
constexpr CommonEventController::Names kContestNames[] = {
    {AllEvents::Spring_Season, EventCalenderName::SpringSeason, ByteBrewEventsHeader::SpringSeason,
     "SpringSeasonStartKey", "SpringSeasonCompleteKey", "SpringSeasonInfoPopUp", "SpringSeasonPlayAreaPopUp",
     "SpringSeasonHintPopUp"},
    {AllEvents::Blast_Fever, EventCalenderName::LikeFever, ByteBrewEventsHeader::LikeFever, "LikeFeverStartKey",
     "LikeFeverCompleteKey", "BlastFeverInfoPopUp", "BlastFeverPlayAreaPopup", "BlastFeverHintPopUp"}};

constexpr int kFastestPace = 40;
// Bots make points only for this long after the player has joined.
constexpr int kSecondsOfABot = 7200;
constexpr int kMinPointsOfALevel = 3;
constexpr int kMaxPointsOfALevel = 5;

EventReport::Guard StartGuard(const CommonEventController::Names& names) {
  return {names.startKey, EventReport::Guard::Day};
}

EventReport::Guard CompletionGuard(const CommonEventController::Names& names) {
  return {names.completeKey, EventReport::Guard::Week};
}

}  // namespace

void EventUsers::Describe(Description<EventUsers>& type) { DescribeAs(type, "StartScore", "EventScore"); }

void EventUserClass::Describe(Description<EventUserClass>& type) {
  type.Field("StartDate", &EventUserClass::StartDate)
      .Field("CurrentUserID", &EventUserClass::CurrentUserID)
      .Field("PlayTimeAtStartTime", &EventUserClass::PlayTimeAtStartTime)
      .Field("BaseTime", &EventUserClass::BaseTime)
      .Field("eventGrpUsers", &EventUserClass::eventGrpUsers);
}

void CommonEventController::Describe(Description<CommonEventController>& type) {
  using Self = CommonEventController;
  type.Field("CurrentEvent", &Self::CurrentEvent)
      .Field("BotTimersMin", &Self::BotTimersMin)
      .Field("BotTimersMax", &Self::BotTimersMax)
      .Field("MaxUsers", &Self::MaxUsers)
      .Field("EventDataKey", &Self::EventDataKey)
      .Field("EventScoreKey", &Self::EventScoreKey)
      .Field("EventNameKey", &Self::EventNameKey)
      .Field("eventIconInPanel", &Self::eventIconInPanel)
      .Field("rewardData", &Self::rewardData);
}

CommonEventController& CommonEventController::Of(EventType type) {
  if (type == EventType::BlastFever) return *BlastFeverController::instance;
  return *SpringSeasonController::instance;
}

const CommonEventController::Names& CommonEventController::GetNames() const { return kContestNames[int(CurrentEvent)]; }
AllEvents CommonEventController::Event() const { return GetNames().event; }
const char* CommonEventController::InfoPopupName() const { return GetNames().infoPopup; }
const char* CommonEventController::MainPopupName() const { return GetNames().mainPopup; }
const char* CommonEventController::HintPopupName() const { return GetNames().hintPopup; }

void CommonEventController::OnStart() {
  InitializeUserData::UserDataLoaded.Add(this, &CommonEventController::DataLoaded);
  InGameEventsHandler::Instance->AddEarningsSource(Event(), this);
}

int CommonEventController::PendingProgress() const {
  if (CurrentEvent == EventType::SpringSession) {
    return SpringScoreCollect::CanCollectReward() ? SpringScoreCollect::GetScoreAmount() : 0;
  }
  return BlastFeverScoreCollect::IsEventRunning() ? BlastFeverScoreCollect::GetScoreAmount() : 0;
}

bool CommonEventController::HasDataKey() const { return SPrefs::HasKey(EventDataKey); }

void CommonEventController::ActivateEvent(bool CanCreateNewData) {
  if (HasDataKey()) {
    LoadData();
  } else {
    _EventClass.reset();
  }
  if (CheckIsNotNull() || !CanCreateNewData) return;
  SPrefs::DeleteKey(EventScoreKey);
  if (GameUtilities::IsLoggedIn()) UserManager::UpdatedUserIfRequire();
  GenerateNewData();
  SaveDataKey();
}

void CommonEventController::GenerateNewData() {
  EventUserClass& group = _EventClass.emplace();
  group.Begin();
  group.BaseTime = GlobalVariable::BotScoreIncreaseBaseTimer();
  const int range = Random::Range(BotTimersMin, BotTimersMax);
  group.PlayTimeAtStartTime = range + group.BaseTime;
  for (const int levelTime : BotHandler::GetBotTimersNew(MaxUsers - 1, range, group.BaseTime, kFastestPace)) {
    group.AddBot(levelTime);
  }
}

void CommonEventController::LoadData() {
  _EventClass = StoredRecord::Load<EventUserClass>(EventDataKey);
  if (!_EventClass) {
    ClearDataKey();
    return ActivateEvent(true);
  }
  if (int(_EventClass->eventGrpUsers.size()) <= MaxUsers && _EventClass->Player()) return;
  SPrefs::DeleteKey(EventDataKey);
  _EventClass.reset();
}

void CommonEventController::LoadOldDataIfAvalible() {
  if (HasDataKey() && !CheckIsNotNull()) LoadData();
}

void CommonEventController::DataLoaded(bool isLoaded) {
  if (!isLoaded) return;
  ActivateEvent(false);
  UpdateEventUsers();
}

void CommonEventController::SaveDataKey() const {
  if (CheckIsNotNull()) StoredRecord::Save(EventDataKey, *_EventClass);
}

void CommonEventController::ClearDataKey() {
  Rounds::EndContest(Event());
  _EventClass.reset();
}

void CommonEventController::DeleteEndedGroup() {
  LoadOldDataIfAvalible();
  // Update the group first. The points of the last levels may have won the player a prize.
  UpdateEventUsers();
  if (!IsTodaysData() && !HasNewsFeedClaim()) ClearDataKey();
}

void CommonEventController::UpdateEventUsers() {
  if (!CheckIsNotNull()) return;
  UpdateBotScore();
  for (EventUsers& user : _EventClass->eventGrpUsers) UpdateUser(user);
  UpdateRanks();
  SaveDataKey();
  if (_EventClass->IsOver(EventNameKey)) EventComplete();
}

void CommonEventController::UpdateBotScore() {
  const double seconds = _EventClass->SecondsOfContest(EventNameKey);
  // Bots make a random number of points in a level. After the end of the contest, each update must find the same
  // numbers. Otherwise a bot could overtake a player who has already been told of a prize.
  const bool isOver = _EventClass->IsOver(EventNameKey);
  const auto pointsOfALevel = [&](int levelTime) {
    constexpr int kEnd = kMaxPointsOfALevel + 1;
    return isOver ? Random(_EventClass->StartDate, levelTime).Next(kMinPointsOfALevel, kEnd)
                  : Random::Range(kMinPointsOfALevel, kEnd);
  };
  _EventClass->RaiseBots([&](int levelTime) {
    return BotHandler::GetBotScore(seconds, levelTime, kSecondsOfABot) * pointsOfALevel(levelTime);
  });
}

void CommonEventController::UpdateUser(EventUsers& user) const {
  if (user.IsPlayer()) {
    user.TakePlayersLook();
    user.ReachScore = SPrefs::GetInt(EventScoreKey);
  } else if (const UserPtr known = AllUsers::GetUserDetail(user.UserID)) {
    user.DisplayName = known->DisplayName;
    user.Avtar = known->AvtarPic;
    user.Frame = TeamModuleScriptable::FrameOf(*known);
    user.ReachScore = CurrentEvent == EventType::BlastFever ? known->LikeScore : known->SpringScore;
  }
  user.ReachScore = std::max(user.ReachScore, user.startScore);
}

void CommonEventController::UpdateRanks() {
  for (EventUsers& user : _EventClass->eventGrpUsers) user.Rank = GetRank(user.UserID) + 1;
}

std::vector<EventUsers> CommonEventController::GetSortedParticipantDatas() const {
  return CheckIsNotNull() ? _EventClass->Sorted() : std::vector<EventUsers>();
}

int CommonEventController::GetRank(std::string_view userId) const {
  const std::vector<EventUsers> sorted = GetSortedParticipantDatas();
  const auto found = std::ranges::find(sorted, userId, &IBotData::UserID);
  return found != sorted.end() && found->Gain() > 0 ? int(found - sorted.begin()) : -1;
}

bool CommonEventController::IsEventActiveAndUnlocked() const {
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(EventNameKey);
}

bool CommonEventController::IsTodaysData() const {
  return !CheckIsNotNull() || (_EventClass->IsOfCurrentPeriod(EventNameKey) && IsEventActiveAndUnlocked());
}

bool CommonEventController::IsFirstTimeOpen() const {
  return !CheckEventActivateDeActivate::CheckIsOpenOnce(EventNameKey);
}

bool CommonEventController::HasClaimAvailable(std::string_view userId) {
  return !IsTodaysData() && !_EventClass->IsToCome(EventNameKey) && GetRank(userId) == 0 &&
         !_EventClass->Find(userId)->IsClaimed && !Payouts::IsPaid(EventNameKey, _EventClass->RoundOf(EventNameKey));
}

bool CommonEventController::CheckIsClaimRewardAvalible() {
  LoadOldDataIfAvalible();
  return HasClaimAvailable(GlobalVariable::GuestID);
}

std::vector<ItemAmountPair> CommonEventController::TakePrize() {
  // The bots may have made more points since the last update.
  UpdateEventUsers();
  if (!HasNewsFeedClaim()) return {};
  OnClaimed();
  return rewardData.ItemCollection();
}

void CommonEventController::OnClaimed() {
  EventUsers* const player = CheckIsNotNull() ? _EventClass->Player() : nullptr;
  if (!player) return;
  player->IsClaimed = true;
  SaveDataKey();
  Payouts::NoteClaimed(EventNameKey, _EventClass->RoundOf(EventNameKey), rewardData.ItemCollection());
}

void CommonEventController::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet = ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(GetNames().sheet);
  IsABTestingDataLoaded = sheet && sheet->list.size() == 1;
  if (!IsABTestingDataLoaded) return;
  const EventRewardClass& row = sheet->list.front();
  if (row.Rank == 1 && !row.rewardList.empty()) rewardData.SetData(row.rewardList);
}

void CommonEventController::StartEvent(const EventReport::Rewards& rewards) const {
  if (StartGuard(GetNames()).MarkSentIfDue()) EventReport::Start(GetNames().report, rewards);
}

void CommonEventController::EventComplete() const {
  if (CompletionGuard(GetNames()).MarkSentIfDue()) EventReport::Complete(GetNames().report);
}

bool CommonEventController::IsStartEntryAlreadyAdded() const { return StartGuard(GetNames()).WasSent(); }

bool CommonEventController::IsCompleteEntryAlreadyAdded() const { return CompletionGuard(GetNames()).WasSent(); }

void CommonEventController::CollectTargetEvent(int rank, const EventReport::Rewards& rewards) const {
  EventReport::Target(GetNames().report, rank, rewards);
}
