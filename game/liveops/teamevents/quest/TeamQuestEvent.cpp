#include "game/liveops/teamevents/quest/TeamQuestEvent.h"

#include <algorithm>
#include <numeric>

#include "engine/device/System.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEventStartCheck.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/AllTeams.h"

REGISTER(TeamQuestEvent);

namespace {

bool HasPlayedIn(const TeamQuestEvent& event, const LBUserDetail& user) {
  const std::optional<TeamQuestPlayerPrefs> record = TeamQuestUtilities::ConvertPrefs(user.TeamQuestPrefsDatastring);
  return record && (event.IsOfOwnTeam(*record) || event.StarsOf(*record) > 0);
}

}  // namespace

const LiveEvents::Row kTeamQuest({.id = AllEvents::Team_Quest,
                                  .claimReached = [] { return TeamQuestEvent::Instance->TakePending(); },
                                  .isWon = [] { return TeamQuestEvent::Instance->HasTakenChest(); },
                                  .schedule = DBKeys::TeamQuestEvent,
                                  .isOfTeam = true});

void TeamQuestEvent::Describe(Description<TeamQuestEvent>& type) {
  type.Field("teamQuestData", &TeamQuestEvent::teamQuestData);
}

const TeamQuestGoogleSheet* TeamQuestEvent::ABTestingData() {
  return ABTestingEventsHelper::GetEventData<TeamQuestGoogleSheet>(EventCalenderName::TeamQuest);
}

std::vector<UserPtr> TeamQuestEvent::GetMembersList() {
  std::vector<UserPtr> members;
  const std::string teamId = Instance->TeamId();
  const std::string ownId = TeamEventEntry::OwnId();
  if (teamId.empty()) return members;
  for (const auto& [id, user] : AllUsers::Users()) {
    if (user && (user->TeamID == teamId || id == ownId)) members.push_back(user);
  }
  if (Instance->IsActiveAndRunning()) return members;
  std::vector<UserPtr> former = AllTeams::GetFormerMembers(teamId);
  for (const std::string& id : StoredMates()) former.push_back(AllUsers::GetUserDetail(id));
  for (const UserPtr& mate : former) {
    if (mate && HasPlayedIn(*Instance, *mate) && std::ranges::count(members, mate) == 0) members.push_back(mate);
  }
  return members;
}

std::string TeamQuestEvent::TeamId() const {
  return teamQuestPlayerPrefs ? teamQuestPlayerPrefs->currentTeamID : CurrentUser::User()->TeamID;
}

std::vector<std::string> TeamQuestEvent::StoredMates() {
  const std::optional<TeamQuestPlayerPrefs>& record = Instance->teamQuestPlayerPrefs;
  return record ? record->mates.value_or(TeamQuestPlayerPrefs::Ids()) : TeamQuestPlayerPrefs::Ids();
}

void TeamQuestEvent::StoreMates() {
  if (!IsActiveAndRunning() || !IsWithHisTeam() || !TeamEventEntry::AreMatesLoaded()) return;
  TeamQuestPlayerPrefs::Ids& mates = teamQuestPlayerPrefs->mates.emplace();
  for (const UserPtr& member : GetMembersList()) mates.push_back(member->ID);
  // The order of the loaded players changes all the time. Without sorting, each change would write the record again.
  std::ranges::sort(mates);
  SaveData();
}

void TeamQuestEvent::OnCreated() {
  if (!Instance) Instance = this;
  EventsStarterController::onGameEventTargetRaise.Add(this, &TeamQuestEvent::OnGameEventTargetRaise);
  outbox.onNews = {this, &TeamQuestEvent::OnPlayerDataParseComplete};
  // The player's public record has been replaced by a new object. Read the quest record from it.
  const auto reread = [this](const UserPtr& user) {
    if (user->ID == TeamEventEntry::OwnId()) OnPlayerDataParseComplete();
  };
  LeaderBoardUserDelegates::onAddUser.Add(this, reread);
  LeaderBoardUserDelegates::onUpdateUser.Add(this, reread);
}

void TeamQuestEvent::InitializeBasicEvent() {
  OnPlayerDataParseComplete();
  CheckForGameProgessDataAdd();
}

void TeamQuestEvent::OnPlayerDataParseComplete() {
  teamQuestPlayerPrefs.reset();
  if (eventStartDateTime && !TeamEventEntry::OwnId().empty()) {
    ReadRecord();
    // Until the public record is loaded, the player goes on with the record on this device. No new record begins
    // before.
    if (TeamQuestOutbox::IsDocumentKnown()) FollowPeriodAndTeam();
    SwitchOnIfPlayedElsewhere();
  }
  onCurrentQuestDataChanged.Raise();
}

// Each device makes the event wait for its turn. If the player takes part on another device already, switches the event
// on here at once. Otherwise the player's quest would make no progress in the next levels.
void TeamQuestEvent::SwitchOnIfPlayedElsewhere() {
  constexpr const char* kName = DBKeys::TeamQuestEvent;
  if (!teamQuestPlayerPrefs || !IsOfThisPeriod(*teamQuestPlayerPrefs)) return;
  if (!DoIHaveAnyActiveTask() && teamQuestPlayerPrefs->myDoneTasks.empty()) return;
  if (CheckEventActivateDeActivate::IsEventActive(kName) && !CheckEventActivateDeActivate::CheckActivateTime(kName))
    CheckEventActivateDeActivate::SetActivateFirstNextTime(kName);
}

// Reads the player's quest record. If another device has changed it at the same time, merges the two.
void TeamQuestEvent::ReadRecord() {
  const std::string known = TeamQuestOutbox::LastCloudText();
  const std::string text = outbox.Read();
  teamQuestPlayerPrefs = TeamQuestUtilities::ConvertPrefs(text);
  if (!teamQuestPlayerPrefs && !text.empty()) {
    Log::Error(TeamQuestOutbox::kKey, " is unreadable and begins anew.");
    outbox.Forget();
    teamQuestPlayerPrefs = TeamQuestUtilities::ConvertPrefs(outbox.Read());
  }
  TakeOverMates(known);
  const std::optional<TeamQuestOutbox::News> news = outbox.TakeNews();
  std::optional<TeamQuestPlayerPrefs> theirs = TeamQuestUtilities::ConvertPrefs(news ? news->text : "");
  if (!theirs) return;
  if (!teamQuestPlayerPrefs) {
    teamQuestPlayerPrefs = theirs;
  } else if (GameUtilities::IsEqual(teamQuestPlayerPrefs->EventStartDate, theirs->EventStartDate)) {
    teamQuestPlayerPrefs =
        TeamQuestUtilities::Merge(*teamQuestPlayerPrefs, *theirs, TeamQuestUtilities::ConvertPrefs(news->before));
  } else {
    // The two records are of different rounds. Keep the later one, and pay what the player has reached in the earlier
    // one.
    if (theirs->EventStartDate < teamQuestPlayerPrefs->EventStartDate) std::swap(*theirs, *teamQuestPlayerPrefs);
    EventReset::PayAndRestart(AllEvents::Team_Quest, [&] {
      NoteBrought(*theirs);
      teamQuestPlayerPrefs = theirs;
    });
  }
  SaveData();
}

// Earlier versions of the game write the record without the list of mates. This function restores the list. If such a
// version stored it on this device before the update, it is under `kMatesKey`. If the player's other device still runs
// such a version, it is in `known`, the record that this device knew before.
void TeamQuestEvent::TakeOverMates(const std::string& known) {
  constexpr char kMatesKey[] = "TeamQuestMates";
  if (!teamQuestPlayerPrefs) return;
  TeamQuestPlayerPrefs& record = *teamQuestPlayerPrefs;
  std::optional<TeamQuestPlayerPrefs::Ids> mates;
  if (SPrefs::HasKey(kMatesKey)) {
    mates = PlayerTexts::SplitIds(SPrefs::GetString(kMatesKey));
    SPrefs::DeleteKey(kMatesKey);
  } else if (const auto before = TeamQuestUtilities::ConvertPrefs(record.mates ? "" : known);
             before && before->currentTeamID == record.currentTeamID &&
             GameUtilities::IsEqual(before->EventStartDate, record.EventStartDate)) {
    mates = before->mates;
    for (const TeamQuestShare& share : before->brought) record.Note(share);
  }
  if (record.mates || !mates) return;
  record.mates = mates;
  SaveData();
}

void TeamQuestEvent::FollowPeriodAndTeam() {
  const bool isOver = IsPeriodOver();
  const bool hasMoved = TeamId() != CurrentUser::User()->TeamID;
  if ((isOver || hasMoved) && AwaitsMates()) {
    if (!loadingMates.IsRunning()) loadingMates = RunAlways(LoadMates());
    return;
  }
  if (isOver) EventReset::PayAndRestart(AllEvents::Team_Quest, [this] { BeginRecord(); });
  TakeOverPayments();
  // The player is no longer in the record's team. Pay what was reached there, also if another device reports it only
  // now: without a team, players can't open the board to claim it. The empty list of mates says that the player gets
  // none of the team's later chests.
  if (!isOver && !IsWithHisTeam() && (IsAnyRewardCollectionPending() || !StoredMates().empty())) {
    EventReset::PayAndRestart(AllEvents::Team_Quest, [this] {
      teamQuestPlayerPrefs->mates.emplace();
      SaveData();
    });
  }
  // Players claim a finished quest on the board, which only offers this for their current quest. If another device has
  // taken the next quest since, pay the finished one here.
  for (const std::string& id : TeamQuestPlayerPrefs::Ids(teamQuestPlayerPrefs->myRewardsToCollectIds)) {
    if (teamQuestData->GetQuestOf(id) && id != GetActiveTaskID()) PayFinishedQuest(id);
  }
}

// Returns true if the player's record can't be replaced yet, because the team mates aren't loaded. They may have
// reached a chest since the player last looked.
bool TeamQuestEvent::AwaitsMates() const {
  if (!teamQuestPlayerPrefs || !SharesChests()) return false;
  // Only TeamQuestController can count the mates' stars, and it exists only in the main scene.
  if (TeamQuestController::Instance && TeamEventEntry::AreMatesLoaded(StoredMates(), EndOfRecord())) return false;
  const TeamQuestPlayerPrefs& record = *teamQuestPlayerPrefs;
  const bool hasTakenPart = !record.myDoneTasks.empty() || !record.myRewardsToCollectIds.empty();
  return hasTakenPart && std::ranges::any_of(teamQuestData->teamQuestCheckPointRewardDatas, [&](const auto& chest) {
           return !record.IsCollected(teamQuestData->GetChestRewardIDOf(chest));
         });
}

Routine TeamQuestEvent::LoadMates() {
  constexpr double kSecondsBetweenLoads = 5;
  while (AwaitsMates()) {
    co_await TeamEventEntry::LoadQuietly(TeamId(), StoredMates(), EndOfRecord());
    if (AwaitsMates()) co_await UnscaledSeconds(kSecondsBetweenLoads);
  }
  OnPlayerDataParseComplete();
}

bool TeamQuestEvent::IsWithHisTeam() const {
  const std::string& teamId = CurrentUser::User()->TeamID;
  return !teamId.empty() && teamQuestPlayerPrefs->currentTeamID == teamId;
}

bool TeamQuestEvent::SharesChests() const { return IsWithHisTeam() || !StoredMates().empty(); }

void TeamQuestEvent::BeginRecord() {
  TeamQuestPlayerPrefs begun;
  if (teamQuestPlayerPrefs && IsOfThisPeriod(*teamQuestPlayerPrefs)) {
    begun = *teamQuestPlayerPrefs;
    begun.ClearActiveTask();
    begun.myRewardsToCollectIds.clear();
    begun.mates.reset();
    begun.EventFinishedDate = 0;
  }
  if (teamQuestPlayerPrefs) NoteBrought(begun);
  begun.EventStartDate = eventStartDateTime->Ticks();
  begun.currentTeamID = CurrentUser::User()->TeamID;
  teamQuestPlayerPrefs = std::move(begun);
  lastStep.reset();
  SaveData();
}

void TeamQuestEvent::NoteBrought(TeamQuestPlayerPrefs& next) const {
  const TeamQuestPlayerPrefs& record = *teamQuestPlayerPrefs;
  for (const TeamQuestShare& share : record.brought) next.Note(share);
  const TeamQuestShare share{record.EventStartDate, record.currentTeamID, StarsOf(record)};
  next.Note(share);
  if (!GameUtilities::IsEqual(next.EventStartDate, share.LastStartDate)) static_cast<TeamQuestShare&>(next) = share;
}

// Marks all rewards as collected that were paid according to Payouts. The record doesn't say so if it was lost, or if
// it is older than the payment.
void TeamQuestEvent::TakeOverPayments() {
  const Payouts::Round period = PeriodOfRecord();
  const auto takeOver = [&](const std::string& id) {
    if (IsRewardCollected(id) || !Payouts::IsPaid(id, period)) return false;
    teamQuestPlayerPrefs->OnRewardCollected(id);
    return true;
  };
  bool isNews = false;
  for (const TeamSingleQuestData& quest : teamQuestData->teamSingleQuestDatas) {
    const std::string id = teamQuestData->GetQuestIDOf(quest);
    if (!takeOver(id)) continue;
    EndQuest(id);
    isNews = true;
  }
  for (const TeamQuestCheckPointRewardData& chest : teamQuestData->teamQuestCheckPointRewardDatas)
    isNews |= takeOver(teamQuestData->GetChestRewardIDOf(chest));
  if (isNews) SaveData();
}

void TeamQuestEvent::EndQuest(const std::string& id) {
  teamQuestPlayerPrefs->AddDoneTask(id);
  if (id == GetActiveTaskID()) teamQuestPlayerPrefs->ClearActiveTask();
}

bool TeamQuestEvent::IsPeriodOver() const {
  constexpr int kDaysOfQuest = 7;
  if (!teamQuestPlayerPrefs) return true;
  return !IsOfThisPeriod(*teamQuestPlayerPrefs) &&
         Rounds::IsOver(AllEvents::Team_Quest, DateTime::FromTicks(teamQuestPlayerPrefs->EventStartDate),
                        {*eventStartDateTime, eventStartDateTime->AddDays(kDaysOfQuest)});
}

std::vector<ItemAmountPair> TeamQuestEvent::TakePending() {
  std::vector<ItemAmountPair> due;
  hasTakenChest = false;
  if (!teamQuestPlayerPrefs) return due;
  TakeOverPayments();
  const auto take = [&](bool areChests) {
    for (const std::string& id : TeamQuestPlayerPrefs::Ids(teamQuestPlayerPrefs->myRewardsToCollectIds)) {
      const bool isChest = !teamQuestData->GetQuestOf(id);
      if (isChest != areChests) continue;
      EventReset::Add(due, RewardsOf(id));
      NoteCollected(id);
      isChest ? void(hasTakenChest = true) : EndQuest(id);
    }
  };
  take(false);
  // The quests in `due`, or those of the team mates, may have brought enough stars for another chest. The last chest
  // also brings the prize for the player's rank, which is only known once the standings are computed.
  if (TeamQuestController::Instance && SharesChests() && TeamEventEntry::AreMatesLoaded()) {
    TeamQuestController::Instance->InitializeTeamQuestEventCalculationData();
    AddReachedChests(TeamQuestController::Instance->teamQuestEventCalculationData.totalStarsCollected);
  }
  take(true);
  if (!due.empty()) SaveData();
  return due;
}

// Returns a quest's coins, or the player's share of a chest. The last chest also brings the prize for the player's
// rank.
std::vector<ItemAmountPair> TeamQuestEvent::RewardsOf(const std::string& id) const {
  std::vector<ItemAmountPair> rewards;
  if (const TeamSingleQuestData* const quest = teamQuestData->GetQuestOf(id))
    rewards.emplace_back(RewardableItemEnum::Coin, quest->questReward.amount);
  const std::vector<TeamQuestCheckPointRewardData>& chests = teamQuestData->teamQuestCheckPointRewardDatas;
  for (const TeamQuestCheckPointRewardData& chest : chests) {
    if (teamQuestData->GetChestRewardIDOf(chest) != id) continue;
    EventReset::Add(rewards, chest.DividedRewardsOfChest());
    const std::optional<ItemAmountPair> ofRank = &chest == &chests.back() ? RewardOfRank() : std::nullopt;
    if (ofRank) EventReset::Add(rewards, {*ofRank});
  }
  return rewards;
}

// Returns the round of the player's record, which may be the last one. Payments must be noted for that round, because
// another device may have paid the same reward in it.
Payouts::Round TeamQuestEvent::PeriodOfRecord() const {
  const int64_t began = teamQuestPlayerPrefs->EventStartDate;
  return CheckEventActivateDeActivate::GetRound(
      DBKeys::TeamQuestEvent,
      began > 0 ? DateTime::FromTicks(began) : eventStartDateTime.value_or(GameUtilities::Now()));
}

DateTime TeamQuestEvent::EndOfRecord() const {
  const DateTime end = teamQuestPlayerPrefs ? PeriodOfRecord().until : DateTime::Max();
  return end <= GameUtilities::Now() ? end : DateTime::Min();
}

void TeamQuestEvent::NoteCollected(const std::string& id) {
  Payouts::NoteClaimed(id, PeriodOfRecord(), RewardsOf(id));
  teamQuestPlayerPrefs->OnRewardCollected(id);
}

bool TeamQuestEvent::IsOfThisPeriod(const TeamQuestPlayerPrefs& record) const {
  return eventStartDateTime && record.EventStartDate >= 0 &&
         GameUtilities::IsEqual(record.EventStartDate, *eventStartDateTime);
}

bool TeamQuestEvent::IsOfOwnPeriod(int64_t start) const {
  return start > 0 && teamQuestPlayerPrefs && GameUtilities::IsEqual(start, teamQuestPlayerPrefs->EventStartDate);
}

bool TeamQuestEvent::IsOfOwnTeam(const TeamQuestPlayerPrefs& record) const {
  // The made-up players from tools/content/community_contests.py have records without a date. These always count, as in
  // the other team events.
  return record.currentTeamID == TeamId() && (record.EventStartDate == 0 || IsOfOwnPeriod(record.EventStartDate));
}

int TeamQuestEvent::StarsOf(const TeamQuestPlayerPrefs& record) const {
  const bool isPresent = IsOfOwnTeam(record);
  int64_t stars = isPresent ? teamQuestData->StarsOf(record.myDoneTasks) : 0;
  for (const TeamQuestShare& share : record.brought) {
    if (!IsOfOwnPeriod(share.LastStartDate)) continue;
    const bool isOfTeam = share.LastTeamID == TeamId();
    if (!isPresent && isOfTeam) stars += share.LastStars;
    // `myDoneTasks` also has the quests that were finished for other teams. Subtract their stars.
    if (isPresent && !isOfTeam) stars -= std::max(share.LastStars, 0);
  }
  // The number of stars comes from another player's device, and may be wrong. Nobody can have more than all quests
  // bring.
  return int(std::clamp<int64_t>(stars, 0, teamQuestData->StarsOfAll()));
}

bool TeamQuestEvent::IsEventRunning() const {
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::TeamQuestEvent);
}

bool TeamQuestEvent::IsEventUnlocked() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(DBKeys::TeamQuestEvent);
}

TeamQuestEventState TeamQuestEvent::currentTeamQuestEventState() const {
  using enum TeamQuestEventState;
  if (!teamQuestPlayerPrefs) return NOT_ACTIVE;
  if (teamQuestPlayerPrefs->EventFinishedDate != 0) return EVENT_FINISHED;
  if (IsEventRunning() && !IsPeriodOver()) return ACTIVE_AND_RUNNING;
  return IsEventUnlocked() && IsAnyRewardCollectionPending() ? QUEST_RESULT : NOT_ACTIVE;
}

void TeamQuestEvent::CheckForTeamChange() {
  if (!teamQuestPlayerPrefs) InitializeBasicEvent();
  if (!IsActiveAndRunning() || !TeamQuestOutbox::IsDocumentKnown()) return;
  if (TeamId() == CurrentUser::User()->TeamID || AwaitsMates()) return;
  EventReset::PayAndRestart(AllEvents::Team_Quest, [this] { BeginInTeam(); });
}

void TeamQuestEvent::ClearData() {
  if (!teamQuestPlayerPrefs) return;
  teamQuestPlayerPrefs.reset();
  BeginInTeam();
}

void TeamQuestEvent::BeginInTeam() {
  TeamQuestController::ClearKey();
  BeginRecord();
  SaveAndTell();
}

void TeamQuestEvent::OnCheckForEventOver() {
  // Don't ask IsEventRunning() here. It is also false while a round that has just begun waits for its turn.
  const bool isOver = !CheckEventActivateDeActivate::IsEventActive(DBKeys::TeamQuestEvent);
  if (!teamQuestPlayerPrefs || !IsEventUnlocked() || !isOver || IsAnyRewardCollectionPending()) return;
  // The mates may have reached another chest since their records were read.
  if (!TeamEventEntry::AreMatesLoaded(StoredMates(), EndOfRecord())) return;
  teamQuestPlayerPrefs->EventFinishedDate = GameUtilities::Now().Ticks();
  SaveData();
}

int TeamQuestEvent::GetTaskScore(std::string_view taskId) const {
  if (!DoIHaveAnyActiveTask() || taskId != GetActiveTaskID()) return 0;
  const std::vector<int>& counters = teamQuestPlayerPrefs->myActiveTaskProgress;
  return std::accumulate(counters.begin(), counters.end(), 0);
}

int TeamQuestEvent::GetGoalScore(std::string_view taskId, size_t goal) const {
  if (!DoIHaveAnyActiveTask() || taskId != GetActiveTaskID()) return 0;
  const std::vector<int>& counters = teamQuestPlayerPrefs->myActiveTaskProgress;
  return goal < counters.size() ? counters[goal] : 0;
}

bool TeamQuestEvent::IsCurrentActiveQuestCompleted() const {
  const TeamSingleQuestData* const quest = GetActiveTask();
  if (!quest) return false;
  for (size_t i = 0; i < quest->taskSingleQuestGoalDatas.size(); ++i) {
    if (GetGoalScore(GetActiveTaskID(), i) < quest->taskSingleQuestGoalDatas[i].requiredAmount) return false;
  }
  return true;
}

bool TeamQuestEvent::IsRewardCollected(std::string_view id) const {
  return teamQuestPlayerPrefs && teamQuestPlayerPrefs->IsCollected(id);
}

bool TeamQuestEvent::IsRewardCollectionPending(std::string_view id) const {
  return teamQuestPlayerPrefs && teamQuestPlayerPrefs->IsPending(id);
}

bool TeamQuestEvent::IsAnyRewardCollectionPending() const {
  return teamQuestPlayerPrefs && !teamQuestPlayerPrefs->myRewardsToCollectIds.empty();
}

int TeamQuestEvent::GetMyRank() const {
  const Ref<TeamQuestController> controller = TeamQuestController::Instance;
  if (!controller) return -1;
  const TeamQuestEventCalculationData& standings = controller->teamQuestEventCalculationData;
  const std::vector<UserPtr> ranked = standings.SortedByStars(standings.eventRewardableParticipants);
  const auto own = std::ranges::find(ranked, CurrentUser::User()->ID, &LBUserDetail::ID);
  return own == ranked.end() ? 0 : int(own - ranked.begin()) + 1;
}

std::vector<int>& TeamQuestEvent::CountersFor(const TeamSingleQuestData& quest) {
  std::vector<int>& counters = teamQuestPlayerPrefs->myActiveTaskProgress;
  counters.resize(std::max(counters.size(), quest.taskSingleQuestGoalDatas.size()));
  return counters;
}

void TeamQuestEvent::OnGameEventTargetRaise(EventGoalTarget target, int progress) {
  const TeamSingleQuestData* const quest = GetActiveTask();
  if (!quest) return;
  const std::vector<TaskSingleQuestGoalData>& goals = quest->taskSingleQuestGoalDatas;
  // This runs for every cleared piece, so the slow check of the schedule comes last.
  if (std::ranges::count(goals, target, &TaskSingleQuestGoalData::taskTarget) == 0 || !IsActiveAndRunning()) return;

  const std::string id = GetActiveTaskID();
  const int before = GetTaskScore(id);
  std::vector<int>& counters = CountersFor(*quest);
  for (size_t i = 0; i < goals.size(); ++i) {
    if (goals[i].taskTarget == target) counters[i] = std::clamp(counters[i] + progress, 0, goals[i].requiredAmount);
  }
  const int gain = GetTaskScore(id) - before;
  UpdateEventRewardsState();
  if (gain < 1) return;
  lastStep = {id, before, gain, quest->TotalTarget(), IsRewardCollectionPending(id), quest->starRewardOfQuest};
}

void TeamQuestEvent::CheckForGameProgessDataAdd() {
  const TeamSingleQuestData* const quest = GetActiveTask();
  if (!quest || !IsActiveAndRunning()) return;
  const std::vector<TaskSingleQuestGoalData>& goals = quest->taskSingleQuestGoalDatas;
  const int streak = MyDB::GetIntData(DBKeys::CurrentWinStreak);
  std::vector<int>& counters = CountersFor(*quest);
  for (size_t i = 0; i < goals.size(); ++i) {
    if (goals[i].taskTarget != EventGoalTarget::LevelWinNoLose || counters[i] >= goals[i].requiredAmount) continue;
    counters[i] = streak < counters[i] ? 0 : streak;
  }
  UpdateEventRewardsState();

  if (!TeamQuestEventStartCheck::instance) return;
  const std::vector<GameplayCollection::Collection>& carried =
      TeamQuestEventStartCheck::instance->lastGameplayCollection;
  for (const TaskSingleQuestGoalData& goal : goals) {
    const auto entry = std::ranges::find(carried, goal.taskTarget, &GameplayCollection::Collection::goalTarget);
    if (entry != carried.end()) OnGameEventTargetRaise(entry->goalTarget, entry->amount);
  }
}

void TeamQuestEvent::UpdateEventRewardsState() {
  if (!DoIHaveAnyActiveTask()) return;
  const std::string id = GetActiveTaskID();
  const bool isNewlyDue = IsCurrentActiveQuestCompleted() && !IsRewardCollected(id) && !IsRewardCollectionPending(id);
  if (isNewlyDue) teamQuestPlayerPrefs->AddRewardToClaim(id);
  SaveData();
  if (isNewlyDue) onCurrentQuestDataChanged.Raise();
}

void TeamQuestEvent::OnChooseQuest(const TeamSingleQuestData& teamSingleQuestData) {
  if (!teamQuestPlayerPrefs) return;
  PayFinishedQuest(GetActiveTaskID());
  const std::string id = teamQuestData->GetQuestIDOf(teamSingleQuestData);
  // The player has finished this quest on another device, while this one still offered it.
  if (teamQuestPlayerPrefs->IsDone(id)) return onRecalculateTeamQuestEventData.Raise();
  teamQuestPlayerPrefs->myActiveTask = id;
  teamQuestPlayerPrefs->myActiveTaskProgress.assign(teamSingleQuestData.taskSingleQuestGoalDatas.size(), 0);
  lastStep.reset();
  SaveAndTell();
}

void TeamQuestEvent::OnLeaveQuest(const TeamSingleQuestData& teamSingleQuestData) {
  PayFinishedQuest(GetActiveTaskID());
  if (GetActiveTask() != &teamSingleQuestData) return onRecalculateTeamQuestEventData.Raise();
  teamQuestPlayerPrefs->ClearActiveTask();
  SaveAndTell();
}

void TeamQuestEvent::PayFinishedQuest(const std::string& id) {
  if (!IsRewardCollectionPending(id)) return;
  const std::vector<ItemAmountPair> reward = RewardsOf(id);
  NoteCollected(id);
  EndQuest(id);
  SaveAndTell();
  Payouts::Pay(reward, LiveEvents::NameOf(AllEvents::Team_Quest));
}

void TeamQuestEvent::OnQuestEventDataClaim(std::string_view questRewardID) {
  if (questRewardID.empty()) return;
  const std::string id = GetActiveTaskID();
  if (!teamQuestData->GetQuestOf(questRewardID) || !IsRewardCollectionPending(id)) {
    return onRecalculateTeamQuestEventData.Raise();
  }
  NoteCollected(id);
  EndQuest(id);
  SaveAndTell();
}

void TeamQuestEvent::UpdateChestRewardState(int totalStars) {
  if (!teamQuestPlayerPrefs || teamQuestPlayerPrefs->myDoneTasks.empty()) return;
  AddReachedChests(totalStars);
  SaveData();
  onCurrentQuestDataChanged.Raise();
}

void TeamQuestEvent::AddReachedChests(int totalStars) {
  if (teamQuestPlayerPrefs->myDoneTasks.empty()) return;
  for (const TeamQuestCheckPointRewardData& chest : teamQuestData->teamQuestCheckPointRewardDatas) {
    const std::string id = teamQuestData->GetChestRewardIDOf(chest);
    if (totalStars >= chest.goalToReach && !IsRewardCollected(id)) teamQuestPlayerPrefs->AddRewardToClaim(id);
  }
}

void TeamQuestEvent::OnQuestChestDataClaim(int chestIndex) {
  const std::vector<TeamQuestCheckPointRewardData>& chests = teamQuestData->teamQuestCheckPointRewardDatas;
  const std::string id = teamQuestData->GetChestRewardIDOf(chests.at(chestIndex));
  if (!IsRewardCollectionPending(id)) return onRecalculateTeamQuestEventData.Raise();
  NoteCollected(id);
  SaveAndTell();
}

std::vector<ItemAmountPair> TeamQuestEvent::RewardsOfChest(int index) const {
  return RewardsOf(teamQuestData->GetChestRewardIDOf(teamQuestData->teamQuestCheckPointRewardDatas.at(index)));
}

std::optional<ItemAmountPair> TeamQuestEvent::RewardOfRank() const {
  const std::vector<ItemAmountPair>& byRank = teamQuestData->FirstRankRewards();
  const int rank = GetMyRank();
  return rank > 0 && rank <= int(byRank.size()) ? std::optional(byRank[rank - 1]) : std::nullopt;
}

void TeamQuestEvent::SaveData() {
  if (teamQuestPlayerPrefs) outbox.Write(Json::Write(*teamQuestPlayerPrefs));
}

void TeamQuestEvent::SaveAndTell() {
  SaveData();
  onRecalculateTeamQuestEventData.Raise();
  onCurrentQuestDataChanged.Raise();
}

std::optional<TeamQuestProgressAnimationData> TeamQuestEvent::OnProgressAnimationFetched() {
  return std::exchange(lastStep, std::nullopt);
}

void TeamQuestEvent::ForceAddProgress(int progress) {
  const TeamSingleQuestData* const quest = GetActiveTask();
  if (!System::IsDevelopmentBuild() || !quest) return;
  for (const TaskSingleQuestGoalData& goal : quest->taskSingleQuestGoalDatas) {
    OnGameEventTargetRaise(goal.taskTarget, progress);
  }
}

void TeamQuestEvent::ForceCompleteQuestWithID(int index) {
  const std::vector<TeamSingleQuestData>& quests = teamQuestData->teamSingleQuestDatas;
  if (!System::IsDevelopmentBuild() || !teamQuestPlayerPrefs || index < 0 || index >= int(quests.size())) return;
  const std::string id = teamQuestData->GetQuestIDOf(quests[index]);
  if (id == GetActiveTaskID()) teamQuestPlayerPrefs->ClearActiveTask();
  teamQuestPlayerPrefs->AddDoneTask(id);
  teamQuestPlayerPrefs->OnRewardCollected(id);
  SaveAndTell();
}

void TeamQuestEvent::SetRewardChestIDToCollect(int chestIndex) {
  const std::vector<TeamQuestCheckPointRewardData>& chests = teamQuestData->teamQuestCheckPointRewardDatas;
  if (!System::IsDevelopmentBuild() || !teamQuestPlayerPrefs || chestIndex < 0 || chestIndex >= int(chests.size()))
    return;
  const std::string id = teamQuestData->GetChestRewardIDOf(chests[chestIndex]);
  std::erase(teamQuestPlayerPrefs->myRewardCollectedIds, id);
  teamQuestPlayerPrefs->AddRewardToClaim(id);
  UpdateEventRewardsState();
  SaveAndTell();
}
