#include "game/liveops/teamevents/treasure/TeamTreasureController.h"

#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/treasure/TeamTreasureEventStartCheck.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

REGISTER(TeamTreasureController);

const LiveEvents::Row kTeamTreasure(
    {.id = AllEvents::Team_Treasure,
     .claimReached = [] { return TeamTreasureController::Instance->TakeDue(); },
     .isWon = &LiveEvents::IsWonByAnyPrize,
     .schedule = DBKeys::TeamTreasureEvent,
     .keys = {DBKeys::TeamTreasureDataKey},
     .counts = {{DBKeys::TeamTreasureStage, LiveEvent::Count::MergeRule::Larger},
                {DBKeys::TeamTreasureScore, LiveEvent::Count::MergeRule::Sum, DBKeys::TeamTreasureScoreTold}},
     .standing = [](const EventEntries& stored) { return TeamEventStanding(stored, TeamPoints::Treasure); },
     .isOfTeam = true,
     .teamPointKeys = {DBKeys::TeamTreasureScoreTeam, DBKeys::TeamTreasureScore, DBKeys::TeamTreasureScore_Date,
                       DBKeys::TeamTreasureScoreBefore, DBKeys::TeamTreasureScoreTold},
     .hasClaim =
         [] {
           const Ref<TeamTreasureController> treasure = TeamTreasureController::Instance;
           return treasure && treasure->CanCollectReward();
         }});

namespace {

constexpr char kOpenedChestsKey[] = "TeamTreasureOpenedChests";
constexpr EventReport::Guard kTreasureStart{TeamTreasureController::EventStartKey, EventReport::Guard::Week};
constexpr EventReport::Guard kTreasureCompletion{TeamTreasureController::EventCompleteKey, EventReport::Guard::Week};

std::string GiftNameOf(int number) { return Concat(DBKeys::TeamTreasureEvent, number); }

// The chests that a player had opened before leaving a team. In the next team they stay open.
struct OpenedTreasureChests {
  static void Describe(Description<OpenedTreasureChests>& type) {
    type.Field("StartDate", &OpenedTreasureChests::StartDate).Field("claims", &OpenedTreasureChests::claims);
  }

  int64_t StartDate = 0;
  std::vector<bool> claims;
};

}  // namespace

void TeamTreasureUsersClass::Describe(Description<TeamTreasureUsersClass>& type) {
  using Self = TeamTreasureUsersClass;
  type.Field("StartDate", &Self::StartDate)
      .Field("CurrentUserID", &Self::CurrentUserID)
      .Field("TeamId", &Self::TeamId)
      .Field("claims", &Self::claims)
      .Field("ReachedGoal", &Self::ReachedGoal)
      .Field("eventGrpUsers", &Self::eventGrpUsers);
}

void TeamTreasureChest::Describe(Description<TeamTreasureChest>& type) {
  type.Field("GoalScore", &TeamTreasureChest::GoalScore).Field("ContainsRewards", &TeamTreasureChest::ContainsRewards);
}

void TeamTreasureController::Describe(Description<TeamTreasureController>& type) {
  using Self = TeamTreasureController;
  type.Field("chests", &Self::chests)
      .Field("m_rewardData", &Self::m_rewardData)
      .Field("minRequiredLevelForGettingReward", &Self::minRequiredLevelForGettingReward);
}

void TeamTreasureController::OnCreated() {
  Instance = this;
  TeamTresureScoreCollect::BeforeScore = [] { TeamPoints::Treasure.Follow(); };
  ServerClockPort::ListenToLeaps(
      this, [](const ClockLeap& leap) { TeamEventGroup::FollowClock(TeamPoints::Treasure, leap); });
  // If the player returns to a team on the main screen, TeamTreasureEventStartCheck begins the record. During a level
  // it can't, and the event may end before the player is home.
  GameDelegates::onUserTeamDataChaged.Add(this, [this] {
    const bool isAway = !TeamTreasureEventStartCheck::instance;
    if (isAway && TeamEventGroup::PlaysWithoutRecord(TeamPoints::Treasure) &&
        TeamTreasureEventStartCheck::CanPlayEvent())
      ActivateTeamTreasure();
  });
}

bool TeamTreasureController::HasDataKey() {
  std::optional<TeamTreasureUsersClass>& record = teamTreasureUsersClass;
  record = TeamEventGroup::LoadOwn<TeamTreasureUsersClass>(TeamPoints::Treasure);
  if (record && record->claims.size() != chests.size()) record->claims.assign(chests.size(), false);
  return record.has_value();
}

void TeamTreasureController::ActivateTeamTreasure() {
  if (!APIHandler::IsLoadedUsersAndTeams()) return;
  if (!HasDataKey()) {
    if (!TeamEventEntry::HasTeam()) return;
    EventReset::PayAndRestart(AllEvents::Team_Treasure, [this] {
      teamTreasureUsersClass.emplace().Begin();
      teamTreasureUsersClass->claims = OpenedChests();
      SaveDataKey();
    });
  }
  UpdatedMembers();
}

std::vector<bool> TeamTreasureController::OpenedChests() const {
  const auto opened = StoredRecord::Load<OpenedTreasureChests>(kOpenedChestsKey);
  const bool isOfThisPeriod =
      opened && CheckEventActivateDeActivate::CheckEvent_LastupdateTime(DBKeys::TeamTreasureEvent, opened->StartDate);
  return isOfThisPeriod && opened->claims.size() == chests.size() ? opened->claims
                                                                  : std::vector<bool>(chests.size(), false);
}

std::vector<ItemAmountPair> TeamTreasureController::TakeDue() {
  std::optional<TeamTreasureUsersClass>& record = teamTreasureUsersClass;
  record = StoredRecord::Load<TeamTreasureUsersClass>(DBKeys::TeamTreasureDataKey);
  if (!record || record->CurrentUserID != TeamEventEntry::OwnId()) return {};
  if (record->IsOver(DBKeys::TeamTreasureEvent)) EventComplete();
  record->claims.resize(chests.size());
  MatchRecord();
  std::vector<ItemAmountPair> due;
  for (const int chest : WaitingChests()) {
    EventReset::Add(due, chests[chest].ContainsRewards.items);
    record->claims[chest] = true;
    NoteGiven(chest + 1, chests[chest].ContainsRewards.items);
  }
  if (const std::optional<ItemAmountPair> prize = WaitingRankReward()) {
    EventReset::Add(due, {*prize});
    NoteGiven(kPrizeOfPlace, {*prize});
  }
  if (!IsNewRecord()) {
    ClearDataKey();
    return due;
  }
  StoredRecord::Save(kOpenedChestsKey, OpenedTreasureChests{record->StartDate, record->claims});
  SaveDataKey();
  return due;
}

void TeamTreasureController::UpdatedMembers() {
  if (!teamTreasureUsersClass) return;
  MatchRecord();
  SaveDataKey();
  if (teamTreasureUsersClass->IsOver(DBKeys::TeamTreasureEvent)) EventComplete();
}

void TeamTreasureController::MatchRecord() {
  teamTreasureUsersClass->UpdateMembers();
  const int score = GetTeamScore();
  for (const TeamTreasureChest& chest : chests) {
    if (score >= chest.GoalScore) teamTreasureUsersClass->ReachedGoal = chest.GoalScore;
  }
}

void TeamTreasureController::SaveDataKey() const {
  if (!teamTreasureUsersClass) return;
  StoredRecord::Save(DBKeys::TeamTreasureDataKey, *teamTreasureUsersClass);
  teamTreasureUsersClass->StoreStage(int(std::ranges::count(teamTreasureUsersClass->claims, true)));
}

void TeamTreasureController::ClearDataKey() {
  TeamEventGroup::DeleteRecord(TeamPoints::Treasure);
  teamTreasureUsersClass.reset();
  UserManager::UpdatedUserIfRequire();
}

int TeamTreasureController::GetTeamScore() const {
  if (!teamTreasureUsersClass) return 0;
  const TeamTreasureUsersClass& record = *teamTreasureUsersClass;
  const int score = record.IsRunning() ? std::max(record.TotalGain(), record.ReachedGoal) : record.TotalGain();
  return std::min(score, chests.back().GoalScore);
}

int TeamTreasureController::GetRank(std::string_view userId) const {
  return teamTreasureUsersClass ? teamTreasureUsersClass->PositionOf(userId) : -1;
}

bool TeamTreasureController::CanUserClaimReward(std::string_view userId) const {
  return teamTreasureUsersClass && teamTreasureUsersClass->GainOf(userId) > minRequiredLevelForGettingReward;
}

bool TeamTreasureController::IsClaimed(int chest) const {
  return teamTreasureUsersClass && (teamTreasureUsersClass->claims[chest] || IsGiven(chest + 1));
}

bool TeamTreasureController::HasClaimAvailable(std::string_view userId) const {
  return teamTreasureUsersClass && teamTreasureUsersClass->GainOf(userId) >= minRequiredLevelForGettingReward &&
         !ReachedShutChests().empty();
}

std::vector<int> TeamTreasureController::WaitingChests() const {
  if (IsNewRecord() && !CanUserClaimReward(TeamEventEntry::OwnId())) return {};
  return ReachedShutChests();
}

std::vector<int> TeamTreasureController::ReachedShutChests() const {
  std::vector<int> waiting;
  if (teamTreasureUsersClass->IsToCome(DBKeys::TeamTreasureEvent)) return waiting;
  for (int chest = 0; chest < int(chests.size()); ++chest) {
    if (GetTeamScore() >= chests[chest].GoalScore && !IsClaimed(chest)) waiting.push_back(chest);
  }
  return waiting;
}

std::optional<ItemAmountPair> TeamTreasureController::PrizeOfRank(int rank) const {
  if (IsNewRecord()) return m_rewardData.Item(rank);
  // Chests that the player has opened already count too. Otherwise opening them early would cost the prize for the
  // rank.
  size_t itemsReached = 0;
  for (const TeamTreasureChest& chest : chests) {
    if (GetTeamScore() >= chest.GoalScore) itemsReached += chest.ContainsRewards.items.size();
  }
  return rank < int(itemsReached) ? m_rewardData.Item(rank) : std::nullopt;
}

std::optional<ItemAmountPair> TeamTreasureController::WaitingRankReward() const {
  if (IsNewRecord() || teamTreasureUsersClass->IsToCome(DBKeys::TeamTreasureEvent) || IsGiven(kPrizeOfPlace)) return {};
  return PrizeOfRank(GetRank(TeamEventEntry::OwnId()));
}

bool TeamTreasureController::CanCollectReward() {
  return HasDataKey() && (!WaitingChests().empty() || WaitingRankReward());
}

void TeamTreasureController::OnClaimed(int claimNo) {
  if (!teamTreasureUsersClass) return;
  teamTreasureUsersClass->claims[claimNo] = true;
  SaveDataKey();
  NoteGiven(claimNo + 1, chests[claimNo].ContainsRewards.items);
}

bool TeamTreasureController::IsGiven(int number) const {
  return Payouts::IsPaid(GiftNameOf(number), teamTreasureUsersClass->RoundOf(DBKeys::TeamTreasureEvent));
}

void TeamTreasureController::NoteGiven(int number, const std::vector<ItemAmountPair>& rewards) const {
  Payouts::NoteClaimed(GiftNameOf(number), teamTreasureUsersClass->RoundOf(DBKeys::TeamTreasureEvent), rewards);
}

void TeamTreasureController::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<CommonEventReward_WithTarget_GoogleSheet>(EventCalenderName::TeamTreasure);
  IsABTestingDataLoaded = sheet && !sheet->list.empty();
  if (!IsABTestingDataLoaded) return;
  for (int chest = 0; chest < int(chests.size()); ++chest) {
    const auto row = std::ranges::find(sheet->list, chest + 1, &EventRewardClass_WithTarget::Rank);
    if (row == sheet->list.end() || row->Target <= 0 || row->rewardList.empty()) continue;
    chests[chest] = {row->Target, {row->rewardList}};
  }
  // If there are more rows than chests, the last one has the prizes for the best members.
  if (sheet->list.size() > chests.size()) m_rewardData.SetData(sheet->list.back().rewardList);
}

void TeamTreasureController::StartEvent() {
  if (kTreasureStart.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::TeamTreasure);
}

void TeamTreasureController::EventComplete() {
  if (kTreasureCompletion.MarkSentIfDue()) EventReport::Complete(ByteBrewEventsHeader::TeamTreasure);
}

bool TeamTreasureController::IsStartEntryAlreadyAdded() { return kTreasureStart.WasSent(); }

bool TeamTreasureController::IsCompleteEntryAlreadyAdded() { return kTreasureCompletion.WasSent(); }

void TeamTreasureController::CollectTargetEvent(int chestIndex, const EventReport::Rewards& rewards) {
  EventReport::Target(ByteBrewEventsHeader::TeamTreasure, Concat("Target_CHEST_", chestIndex + 1), rewards);
}

void TeamTreasureController::EventCompleteUserRank(int UserRank, const ItemAmountPair& rewards) {
  EventReport::Target(ByteBrewEventsHeader::TeamTreasure, Concat("Target_URANK_", UserRank + 1), {rewards});
}
