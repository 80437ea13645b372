#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Event.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/quests/engine/ActiveQuestList.h"
#include "game/meta/quests/engine/ActiveSerialQuestList.h"
#include "game/meta/quests/engine/MySerialQuestCollection.h"
#include "game/meta/quests/engine/QuestCollection.h"
#include "game/meta/quests/engine/QuestSubscribers.h"
#include "game/meta/quests/engine/TaskTraceServiceBase.h"

class DataManager;
class MyskTypeService;
struct KovrinQuestsData;

// Decides which quests count towards the limit of their type (ObjectiveBaseType::Limit). If the game binds none, all
// visible quests count.
struct QuestActiveRequirement final : Tracked {
  explicit QuestActiveRequirement(QuestFilter test) : test(std::move(test)) {}
  QuestFilter test;
};

// Can keep a quest from starting although its requirements are met. EpisodeGate does so until a room is downloaded.
class I_QuestGate {
 public:
  virtual ~I_QuestGate() = default;
  virtual bool MayStart(const Quest& quest) = 0;
};

// Starts quests when their requirements are met and the limit of their type allows it, moves them through their states,
// and saves after every change. Knows nothing about stars, scenes or episodes; see ../README.md.
class MyQuestManager final : public InjectedBaseManager<MyQuestManager>, public I_TaskTracerMember {
 public:
  using RandomPick = std::function<QuestPtr(const std::vector<QuestPtr>&)>;

  static constexpr char kRecord[] = "Quests";

  static void Describe(Description<MyQuestManager>& type);

  // These two take an I_QuestSub, an I_TaskSub, or an object that is both.
  void AddDelegate(I_Subscriber* subscriber);
  void RemoveDelegate(I_Subscriber* subscriber);

  // Starts all quests that may start now. Returns true if there was at least one.
  bool CheckForNewAvailableQuests();
  // Starts a quest, even if its requirements aren't met or its type has reached its limit. Does nothing if the quest
  // has already started.
  void ActivateQuest(const QuestPtr& qData, std::vector<ExchangeDataBase> rewards = {});
  // Starts a quest of this type whose requirements are met, even if the type has reached its limit. `randomQuestFunc`
  // chooses the quest; without it, chance does. Returns the quest's id, or -1 if there is none to start.
  int ActivateRandomQuest(int type, std::optional<std::vector<ExchangeDataBase>> rewards = {},
                          const RandomPick& randomQuestFunc = {});
  // The first starts the quest with the lowest id that hasn't started yet. The second starts the quest that follows
  // `lastQuestId` in its type, ordered by id.
  void ActivateNextQuest();
  void ActivateNextQuest(int lastQuestId, int questCategory);
  void ReActivateQuest(const QuestPtr& qData);
  void DeactivateQuest(int questId, bool IsSaveImmidiate);

  void DataInputForActiveTask(TaskTypesEnum taskType, const TaskInput& taskParameters) override;
  // Completes the task. If it was the quest's last open task, completes the quest too.
  void FinishTask(const ActiveTaskPtr& activeTask);
  void SetTaskState(const ActiveTaskPtr& activeTask, TaskStateEnum state);
  void TaskIsRefreshed(const MyTaskBase& taskBase) { TaskRefreshed.Raise(taskBase.ActiveTaskInfo); }
  void ProgressQuest(const ActiveQuestPtr& activeQuest);
  void CompleteQuest(const ActiveQuestPtr& activeQuest) { activeQuest->ChangeState(QuestStateTypeEnum::Finished); }
  void FinishNextQuest();
  void AcceptQuest(const ActiveQuestPtr& activeQuest);
  // Only marks the reward of an expired series as bought. The caller takes the payment.
  void BuyExpiredSerialQuest(const ActiveQuestPtr& activeQuest);
  // Only ActiveQuestData::ChangeState calls this.
  void QuestStateChanged(const ActiveQuestPtr& aQuest);

  void ActiveNextSerialQuest(const ActiveQuestPtr& activeQuest);
  // Returns the next quest of the series. Returns null after the last quest, and if the series has expired.
  QuestPtr FindNextQuestInSerialQuestList(const Quest& questData) const;
  QuestPtr GetNextSerialQuest(const Quest& qData) const;
  bool IsSerialQuestExpired(const SerialQuestData& serialQuest) const;
  bool IsSerialQuestRewardExpired(const SerialQuestData& serialQuest) const;
  TimeSpan TimeLeftAfterActivation(const SerialQuestData& serialQuest) const;
  TimeSpan TimeLeftAfterExpiration(const SerialQuestData& serialQuest) const;
  void CheckSerialQuestTimeOut();

  std::vector<int> GetNewQuestIds(const QuestFilter& IncludeFunc = {}) const;
  // Returns the id of the first quest in the list of started quests, or -1 if the list is empty. The quest may already
  // have ended.
  int GetActiveQuest() const;
  // Returns how many quests are in the state Finished. Accepted quests don't count.
  int GetCompletedQuestCount() const;
  // Returns the task's progress from 0 to 1.
  float GetTaskPercentageFromTaskId(int taskId) const;
  // Also returns true for tasks that are not loaded because the player can't do them any more: those of a quest that
  // has ended, and new ones that TakeNewTasks has left out.
  bool IsTaskDone(int taskId) const;
  // Returns how many tasks of the whole story the player hasn't done yet, including those of quests that haven't
  // started.
  int CountTasksLeft() const;
  Ref<IRequirementHandler> RequirementHandler() const { return _requirementController; }

  // Returns true if the stored record isn't the one that was loaded last. This happens when a sync brings progress from
  // another device.
  bool HasRecordChanged() const;
  // Reads the record again. Pointers to quests and tasks are out of date afterwards, so look them up again by id.
  // Subscriptions stay.
  void Reinit();
  void ResetData();
  // Saves nothing until Reinit has read the record again. Reinit is called automatically after half a second.
  void HoldSaves();
  void SaveDataImmidiate() { SaveData(true); }

  void Dispose() override;
  Routine InitializeManager() override;
  bool CanInitialize() override;
  void Save() override;
  void OnPause(bool paused) override;
  void SaveData(bool isImmediate) override;
  void LoadData() override;
  Routine PreloadAssets() override;
  void OnRecordsReplaced() override {
    if (HasRecordChanged()) HoldSaves();
  }

  // These four pointers are never null.
  std::shared_ptr<QuestCollection> questCollection = std::make_shared<QuestCollection>();
  std::shared_ptr<MySerialQuestCollection> serialQuestCollection = std::make_shared<MySerialQuestCollection>();
  std::shared_ptr<ObjectiveTypeList> typeCollection = std::make_shared<ObjectiveTypeList>();
  std::shared_ptr<ActiveQuestList> activeQuestCollection = std::make_shared<ActiveQuestList>(this);
  ActiveSerialQuestList activeSerialQuestCollection;

  RandomPick DefaultRandomQuestFunction;
  Event<const ActiveQuestPtr&> QuestRefreshed;
  Event<const ActiveTaskPtr&> TaskRefreshed;
  Event<> NewQuestGenerate;
  // Raised when Reinit has read the record again.
  Event<> OnReloaded;
  // The record that was loaded last.
  std::shared_ptr<KovrinQuestsData> dataToShow;

 private:
  bool IsInPlay(int questId) const { return activeQuestCollection->FindQuestById(questId) != nullptr; }
  bool CountsTowardsLimit(const ActiveQuestData& quest) const;
  bool MayStart(const Quest& quest) const;
  std::vector<ActiveQuestPtr> RunningQuests() const;
  const SerialQuestData* TimeLimitedSeriesOf(int questId) const;
  bool UpdateActiveQuest();
  bool DropWhatIsNotAuthored(ActiveQuestData& quest) const;
  bool TakeNewTasks(const ActiveQuestPtr& quest) const;
  bool ValidateActiveQuest();

  Ref<MyskTypeService> _taskTypeService;
  Ref<TaskTraceServiceBase> _taskTraceService;
  Ref<DataManager> _dataManager;
  Ref<IRequirementHandler> _requirementController;
  Ref<QuestActiveRequirement> _questActiveRequirement;
  Ref<I_QuestGate> gate;
  bool _deleteEndedQuests = false;
  bool _removeDeletedQuestState = false;
  Tween reload;
};
