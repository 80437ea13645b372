#pragma once

#include "game/meta/quests/engine/ActiveTask.h"
#include "game/meta/quests/engine/Quest.h"

class MyQuestManager;
class MyTaskBase;
struct KovrinQuestItemData;

// The numbers are stored in saved games. These are the states of a story quest:
//   New: it has started.
//   Active: the task list has shown it.
//   Finished: its last task is done.
//   Accepted: the task list has shown that it is done, and has removed it.
//   AutoAccepted: the story has already passed it, so it counts as done.
//   Deleted: it is no longer part of the content.
NAMED_ENUM(QuestStateTypeEnum, WaitingActivation, New, Active, Expired, RewardExpired, Finished, Accepted, Progress,
           RewardBought, Deleted, AutoAccepted);

class AllActiveObjectiveBase {
 public:
  virtual ~AllActiveObjectiveBase() = default;

  // Returns true if all tasks are completed. Ignores tasks that have no MyTaskBase object in TaskDetails.
  virtual bool IsAllTasksCompleted() const;
  virtual bool IsRunning() const = 0;
  virtual bool IsEndedCompletely() const = 0;
  virtual bool IsVisible() const = 0;

  // Returns the task's object from TaskDetails, or null if it has none.
  MyTaskBase* TaskObject(int taskId) const;

  int Id = 0;
  int TypeId = 0;
  std::vector<ActiveTaskPtr> ActiveTaskList;
  Ref<IRequirementHandler> requirementController;
  std::vector<std::shared_ptr<MyTaskBase>> TaskDetails;
};

class ActiveQuestData;
using ActiveQuestPtr = std::shared_ptr<ActiveQuestData>;

// A quest that the player has started. It stays in ActiveQuestList after its end, but is then loaded without its tasks.
class ActiveQuestData final : public AllActiveObjectiveBase, public std::enable_shared_from_this<ActiveQuestData> {
 public:
  // Creates a quest without tasks.
  static ActiveQuestPtr Create(MyQuestManager& manager, int id, QuestStateTypeEnum state = {});
  static ActiveQuestPtr Create(MyQuestManager& manager, const QuestPtr& quest, bool activate,
                               std::vector<ExchangeDataBase> rewards);
  static ActiveQuestPtr Create(MyQuestManager& manager, const KovrinQuestItemData& saved);
  KovrinQuestItemData ToRecord() const;

  // True in the states New, Active and Progress.
  bool IsRunning() const override;
  // True if the quest is running, and in the states Finished and Expired.
  bool IsVisible() const override;
  bool IsEndedCompletely() const override;
  bool IsCompleted() const { return QuestState == QuestStateTypeEnum::Finished; }
  bool IsDeleted() const { return QuestState == QuestStateTypeEnum::Deleted; }
  bool CheckXML() const;
  std::string ToString() const;

  // Returns the quest's definition in the content, or null if the content no longer has this quest.
  QuestPtr questInfo() const;
  std::vector<ExchangeDataBase> GetRewards() const;

  void CheckQuestState(const Quest& questData);
  // Also tells the quest manager, which saves. It isn't told about the states Deleted and AutoAccepted.
  void ChangeState(QuestStateTypeEnum state);
  // Sorts the tasks by Order. Changes nothing if one of them is no longer part of the content.
  void SortTasks();

  std::vector<ExchangeDataBase> primaryRewards;
  QuestStateTypeEnum QuestState = QuestStateTypeEnum::WaitingActivation;

 private:
  Ref<MyQuestManager> _questManager;
  mutable QuestPtr _questInfo;
};
