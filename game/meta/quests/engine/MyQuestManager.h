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

// Says which quests take a place of their type's limit; without one, all that are visible.
struct QuestActiveRequirement final : Tracked {
  explicit QuestActiveRequirement(QuestFilter test) : test(std::move(test)) {}
  QuestFilter test;
};

// May keep a quest waiting although its requirements hold.
class I_QuestGate {
 public:
  virtual ~I_QuestGate() = default;
  virtual bool MayStart(const Quest& quest) = 0;
};

// The quest engine: starts quests when their requirements hold and their type has room, moves them through their
// states, and saves at every change. It knows nothing of stars, scenes or episodes; see ../README.md.
class MyQuestManager final : public InjectedBaseManager<MyQuestManager>, public I_TaskTracerMember {
 public:
  using RandomPick = std::function<QuestPtr(const std::vector<QuestPtr>&)>;

  static constexpr char kRecord[] = "Quests";

  static void Describe(Description<MyQuestManager>& type);

  // An I_QuestSub, an I_TaskSub, or both.
  void AddDelegate(I_Subscriber* subscriber);
  void RemoveDelegate(I_Subscriber* subscriber);

  // Starts all that may start now; true when there was one.
  bool CheckForNewAvailableQuests();
  // Activating a quest asks for no room, and only the random choice asks for requirements. A quest that is in play
  // does not start again.
  void ActivateQuest(const QuestPtr& qData, std::vector<ExchangeDataBase> rewards = {});
  // The id of the chosen quest, or -1.
  int ActivateRandomQuest(int type, std::optional<std::vector<ExchangeDataBase>> rewards = {},
                          const RandomPick& randomQuestFunc = {});
  // Starts the quest with the lowest id, or the one that follows `lastQuestId` by id in its type.
  void ActivateNextQuest();
  void ActivateNextQuest(int lastQuestId, int questCategory);
  void ReActivateQuest(const QuestPtr& qData);
  void DeactivateQuest(int questId, bool IsSaveImmidiate);

  void DataInputForActiveTask(TaskTypesEnum taskType, const TaskInput& taskParameters) override;
  // Completes the task, and with the last one its quest.
  void FinishTask(const ActiveTaskPtr& activeTask);
  void SetTaskState(const ActiveTaskPtr& activeTask, TaskStateEnum state);
  void TaskIsRefreshed(const MyTaskBase& taskBase) { TaskRefreshed.Raise(taskBase.ActiveTaskInfo); }
  void ProgressQuest(const ActiveQuestPtr& activeQuest);
  void CompleteQuest(const ActiveQuestPtr& activeQuest) { activeQuest->ChangeState(QuestStateTypeEnum::Finished); }
  void FinishNextQuest();
  void AcceptQuest(const ActiveQuestPtr& activeQuest);
  // Takes no payment.
  void BuyExpiredSerialQuest(const ActiveQuestPtr& activeQuest);
  // For ActiveQuestData::ChangeState.
  void QuestStateChanged(const ActiveQuestPtr& aQuest);

  void ActiveNextSerialQuest(const ActiveQuestPtr& activeQuest);
  // None once the series has expired.
  QuestPtr FindNextQuestInSerialQuestList(const Quest& questData) const;
  QuestPtr GetNextSerialQuest(const Quest& qData) const;
  bool IsSerialQuestExpired(const SerialQuestData& serialQuest) const;
  bool IsSerialQuestRewardExpired(const SerialQuestData& serialQuest) const;
  TimeSpan TimeLeftAfterActivation(const SerialQuestData& serialQuest) const;
  TimeSpan TimeLeftAfterExpiration(const SerialQuestData& serialQuest) const;
  void CheckSerialQuestTimeOut();

  std::vector<int> GetNewQuestIds(const QuestFilter& IncludeFunc = {}) const;
  // The id of the first quest in play, whatever its state; -1 without any.
  int GetActiveQuest() const;
  // How many quests are Finished.
  int GetCompletedQuestCount() const;
  // From 0 to 1.
  float GetTaskPercentageFromTaskId(int taskId) const;
  // Also true for the tasks of a quest that has ended, which are no longer in play.
  bool IsTaskDone(int taskId) const;
  // Of all that are authored.
  int CountTasksLeft() const;
  Ref<IRequirementHandler> RequirementHandler() const { return _requirementController; }

  // The record is no longer the one that was loaded: another device has played on.
  bool HasRecordChanged() const;
  // Reads the record again. Quests and tasks that were held before then belong to nobody; subscriptions stay.
  void Reinit();
  void ResetData();
  // Saves nothing until Reinit, which follows by itself half a second later.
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

  // None of these is ever null.
  std::shared_ptr<QuestCollection> questCollection = std::make_shared<QuestCollection>();
  std::shared_ptr<MySerialQuestCollection> serialQuestCollection = std::make_shared<MySerialQuestCollection>();
  std::shared_ptr<ObjectiveTypeList> typeCollection = std::make_shared<ObjectiveTypeList>();
  std::shared_ptr<ActiveQuestList> activeQuestCollection = std::make_shared<ActiveQuestList>(this);
  ActiveSerialQuestList activeSerialQuestCollection;

  RandomPick DefaultRandomQuestFunction;
  Event<const ActiveQuestPtr&> QuestRefreshed;
  Event<const ActiveTaskPtr&> TaskRefreshed;
  Event<> NewQuestGenerate;
  // After Reinit.
  Event<> OnReloaded;
  // The record as it was last loaded.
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
