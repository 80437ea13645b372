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

// One step of a quest's progress, for the animation on the board.
struct TeamQuestProgressAnimationData {
  std::string taskID;
  int previousScoreValue = 0;
  int totalAddedProgress = 0;
  int totalTargetProgress = 0;
  bool isTaskCompleted = false;
  int taskCompletedStarAdded = 0;
};

// The player's part in the team quest: takes quests, counts their goals, and notes what was claimed. Lives as long as
// the process, because goals are met in levels.
class TeamQuestEvent final : public IBasicEvent, public IAPIHandlerPlayerDataDependentEvent {
 public:
  static inline Ref<TeamQuestEvent> Instance;
  // Raised when the team's standings must be computed again.
  static inline Event<> onRecalculateTeamQuestEventData;
  // Raised when the player's quest or rewards may have changed.
  static inline Event<> onCurrentQuestDataChanged;
  static void Describe(Description<TeamQuestEvent>& type);
  // Returns the rewards from the content server, or null.
  static const TeamQuestGoogleSheet* ABTestingData();
  // Returns the team's members. After the event's end, also returns players who have played for the team and left it:
  // their stars still count.
  static std::vector<UserPtr> GetMembersList();
  // Returns the id of the team for which the player's record counts. The player may have left that team since.
  std::string TeamId() const;
  // Returns the ids of the members with whom the player shares the chests, as stored in the player's record. Empty once
  // the player has left the team and got the rewards.
  static std::vector<std::string> StoredMates();
  void StoreMates();
  // Returns the end of the round of the player's record, or DateTime::Min() if it still runs or there is no record.
  DateTime EndOfRecord() const;

  // Calls OnPlayerDataParseComplete. Then adds progress that was made elsewhere, such as the win streak, to the
  // player's quest.
  void InitializeBasicEvent() override;
  // Loads the player's record, or begins a new one for a new round or team.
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
  // True if `start` lies in the round of the player's record. That may be the last round: its record stays until the
  // team mates are loaded.
  bool IsOfOwnPeriod(int64_t start) const;
  // True if `record`, which may be another player's, is of the same round and team as the player's own.
  bool IsOfOwnTeam(const TeamQuestPlayerPrefs& record) const;
  // Returns how many stars the owner of `record` has earned for the player's team in this round. The owner may be in
  // another team by now.
  int StarsOf(const TeamQuestPlayerPrefs& record) const;
  // If the player has changed teams while the event runs, begins a new record. It keeps the finished quests and the
  // collected rewards.
  void CheckForTeamChange();
  // Returns the rewards that the player has reached but not claimed, and marks them as claimed. EventReset pays them.
  std::vector<ItemAmountPair> TakePending();
  // True if the last call of TakePending has returned a chest. Then the event counts as won; quests alone don't win it.
  bool HasTakenChest() const { return hasTakenChest; }
  void OnCheckForEventOver();

  bool DoIHaveAnyActiveTask() const { return !GetActiveTaskID().empty(); }
  std::string GetActiveTaskID() const { return teamQuestPlayerPrefs ? teamQuestPlayerPrefs->myActiveTask : ""; }
  const TeamSingleQuestData* GetActiveTask() const { return teamQuestData->GetQuestOf(GetActiveTaskID()); }
  // These two return the progress in the player's current quest: of all goals together, and of one goal. For any other
  // quest they return 0.
  int GetTaskScore(std::string_view taskId) const;
  int GetGoalScore(std::string_view taskId, size_t goal) const;
  bool IsCurrentActiveQuestCompleted() const;
  bool IsRewardCollected(std::string_view id) const;
  bool IsRewardCollectionPending(std::string_view id) const;
  bool IsAnyRewardCollectionPending() const;
  // Returns the player's rank by stars among the team's members, counted from 1. Returns 0 if the player has finished
  // no quest for the team, and -1 outside the main scene.
  int GetMyRank() const;

  void OnChooseQuest(const TeamSingleQuestData& teamSingleQuestData);
  void OnLeaveQuest(const TeamSingleQuestData& teamSingleQuestData);
  void UpdateEventRewardsState();
  void UpdateChestRewardState(int totalStars);
  // These two only note a finished quest or a chest as claimed. The caller pays the reward.
  void OnQuestEventDataClaim(std::string_view questRewardID);
  void OnQuestChestDataClaim(int chestIndex);
  // Returns the player's share of a chest. The last chest also brings the prize for the player's rank.
  std::vector<ItemAmountPair> RewardsOfChest(int index) const;
  // Stores the player's record if it has changed.
  void SaveData();
  void OnLevelWin() { SaveData(); }
  void SaveAPIData() { outbox.SendSoon(); }
  // Returns the last step of progress, but only once, so that it is animated only once.
  std::optional<TeamQuestProgressAnimationData> OnProgressAnimationFetched();

  // These four are for developers and tests.
  void ClearData();
  void ForceAddProgress(int progress);
  void ForceCompleteQuestWithID(int index);
  void SetRewardChestIDToCollect(int chestIndex);

  void OnCreated() override;

  // The start of the running round. TeamQuestEventStartCheck sets it when the main scene is loaded. Before that, there
  // is no record.
  std::optional<DateTime> eventStartDateTime;
  std::shared_ptr<TeamQuestData> teamQuestData;
  // The player's record. Also empty while nobody is signed in.
  std::optional<TeamQuestPlayerPrefs> teamQuestPlayerPrefs;

 private:
  bool IsPeriodOver() const;
  void ReadRecord();
  void TakeOverMates(const std::string& known);
  void FollowPeriodAndTeam();
  void SwitchOnIfPlayedElsewhere();
  bool AwaitsMates() const;
  Routine LoadMates();
  bool IsWithHisTeam() const;
  // True if the player can still get the team's chests: as a member, or after leaving the team, until its rewards are
  // paid.
  bool SharesChests() const;
  void AddReachedChests(int totalStars);
  void BeginRecord();
  // Notes in `next`, which will replace the player's record, how many stars the player has earned for each team. Team
  // mates who load the record later still need these numbers.
  void NoteBrought(TeamQuestPlayerPrefs& next) const;
  void BeginInTeam();
  void TakeOverPayments();
  void EndQuest(const std::string& id);
  Payouts::Round PeriodOfRecord() const;
  std::optional<ItemAmountPair> RewardOfRank() const;
  std::vector<ItemAmountPair> RewardsOf(const std::string& id) const;
  void NoteCollected(const std::string& id);
  // Pays a quest that is finished but not claimed. The board claims it too, but only after an animation, and the player
  // may take another quest before.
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
