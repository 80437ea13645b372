#pragma once

#include <memory>
#include <optional>

#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/liveops/framework/starters/IBasicEvent.h"
#include "game/liveops/teamevents/quest/TeamQuestData.h"
#include "game/liveops/teamevents/quest/TeamQuestOutbox.h"
#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/shell/payouts/Payouts.h"

enum class TeamQuestEventState { NOT_ACTIVE, ACTIVE_AND_RUNNING, QUEST_RESULT, EVENT_FINISHED };

// One step of a quest's progress.
struct TeamQuestProgressAnimationData {
  std::string taskID;
  int previousScoreValue = 0;
  int totalAddedProgress = 0;
  int totalTargetProgress = 0;
  bool isTaskCompleted = false;
  int taskCompletedStarAdded = 0;
};

// The player's part in the team quest. It lives as long as the process, since goals are met in levels.
// Field: teamQuestData.
class TeamQuestEvent final : public IBasicEvent, public IAPIHandlerPlayerDataDependentEvent {
 public:
  static inline Ref<TeamQuestEvent> Instance;
  // The standings are out of date.
  static inline Event<> onRecalculateTeamQuestEventData;
  // The player's quest or claims may have changed.
  static inline Event<> onCurrentQuestDataChanged;
  static void Describe(Description<TeamQuestEvent>& type);
  // The served sheet, or none.
  static const TeamQuestGoogleSheet* ABTestingData();
  // Once it is over, also who has left the team since: what he has brought stays.
  static std::vector<UserPtr> GetMembersList();
  // The team with which he plays. He may have left it since.
  std::string TeamId() const;
  // The ids of those with whom he shares the chests, by his record. None once he has parted from them, and was paid.
  static std::vector<std::string> StoredMates();
  void StoreMates();

  // Reads his record, or begins one for this period, and gives his quest what he has won since the last time.
  void InitializeBasicEvent() override;
  // The first of the two.
  void OnPlayerDataParseComplete() override;
  EventsNames GetMyName() const override { return EventsNames::TeamQuestEvent; }
  void CollectEventRewards() override {}
  bool IsEventRunning() const override;
  bool CanCollectProgress() const override { return IsEventRunning(); }
  EventStateData GetEventStateData(int /*addedProgress*/) const override { return {}; }
  bool IsEventUnlocked() const;
  TeamQuestEventState currentTeamQuestEventState() const;
  bool IsActiveAndRunning() const { return currentTeamQuestEventState() == TeamQuestEventState::ACTIVE_AND_RUNNING; }
  bool IsOfThisPeriod(const TeamQuestPlayerPrefs& record) const;
  // The period of his record, which is the last one until he has met his mates in the next.
  bool IsOfOwnPeriod(int64_t start) const;
  // That record is of the same period, and of the team with which the player plays.
  bool IsOfOwnTeam(const TeamQuestPlayerPrefs& record) const;
  // What its player has brought to that team in that period. He may have gone on to another one since.
  int StarsOf(const TeamQuestPlayerPrefs& record) const;
  // Who has changed his team while it runs begins a new record, which keeps what he has done and was paid.
  void CheckForTeamChange();
  // The rewards that wait in his record, for the reset that pays them.
  std::vector<ItemAmountPair> TakePending();
  // At that reset, and not quests alone.
  bool HasTakenChest() const { return hasTakenChest; }
  void OnCheckForEventOver();

  bool DoIHaveAnyActiveTask() const { return !GetActiveTaskID().empty(); }
  std::string GetActiveTaskID() const { return teamQuestPlayerPrefs ? teamQuestPlayerPrefs->myActiveTask : ""; }
  const TeamSingleQuestData* GetActiveTask() const { return teamQuestData->GetQuestOf(GetActiveTaskID()); }
  // The scores are 0 for any quest but the player's own.
  int GetTaskScore(std::string_view taskId) const;
  int GetGoalScore(std::string_view taskId, size_t goal) const;
  bool IsCurrentActiveQuestCompleted() const;
  bool IsRewardCollected(std::string_view id) const;
  bool IsRewardCollectionPending(std::string_view id) const;
  bool IsAnyRewardCollectionPending() const;
  // From 1 among the contributors; 0 for who is none, -1 without standings.
  int GetMyRank() const;

  void OnChooseQuest(const TeamSingleQuestData& teamSingleQuestData);
  void OnLeaveQuest(const TeamSingleQuestData& teamSingleQuestData);
  void UpdateEventRewardsState();
  void UpdateChestRewardState(int totalStars);
  // The two claims are only recorded; the caller pays. Only the last chest's reward for the rank is paid here.
  void OnQuestEventDataClaim(std::string_view questRewardID);
  void OnQuestChestDataClaim(int chestIndex);
  // The player's share of a chest; with that of the last one comes the prize of his place.
  std::vector<ItemAmountPair> RewardsOfChest(int index) const;
  // Writes nothing that is written already.
  void SaveData();
  void OnLevelWin() { SaveData(); }
  void SaveAPIData() { outbox.SendSoon(); }
  // The last step, once.
  std::optional<TeamQuestProgressAnimationData> OnProgressAnimationFetched();

  // In development builds.
  void ClearData();
  void ForceAddProgress(int progress);
  void ForceCompleteQuestWithID(int index);
  void SetRewardChestIDToCollect(int chestIndex);

  void OnCreated() override;

  // Told by the start check; until then there is no record.
  std::optional<DateTime> eventStartDateTime;
  std::shared_ptr<TeamQuestData> teamQuestData;
  // None too while nobody is signed in.
  std::optional<TeamQuestPlayerPrefs> teamQuestPlayerPrefs;

 private:
  bool IsPeriodOver() const;
  void ReadRecord();
  void TakeOverMates(const std::string& known);
  void FollowPeriodAndTeam();
  bool AwaitsMates() const;
  Routine LoadMates();
  bool IsWithHisTeam() const;
  // Who has left his team has still to be given what it had reached.
  bool SharesChests() const;
  void AddReachedChests(int totalStars);
  void BeginRecord();
  // In the record that takes the place of his present one.
  void NoteBrought(TeamQuestPlayerPrefs& next) const;
  void BeginInTeam();
  void TakeOverPayments();
  void EndQuest(const std::string& id);
  Payouts::Round PeriodOfRecord() const;
  std::optional<ItemAmountPair> RewardOfRank() const;
  std::vector<ItemAmountPair> RewardsOf(const std::string& id) const;
  void NoteCollected(const std::string& id);
  // If it is finished. His main screen pays only after its show, and he may be quicker.
  void PayFinishedQuest(const std::string& id);
  void OnGameEventTargetRaise(EventGoalTarget target, int progress);
  void CheckForGameProgessDataAdd();
  std::vector<int>& CountersFor(const TeamSingleQuestData& quest);
  void SaveAndTell();

  TeamQuestOutbox outbox;
  bool hasTakenChest = false;
  Running loadingMates;
  std::optional<TeamQuestProgressAnimationData> lastStep;
};
