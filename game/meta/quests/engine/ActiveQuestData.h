#pragma once

#include "game/meta/quests/engine/ActiveTask.h"
#include "game/meta/quests/engine/Quest.h"

class MyQuestManager;
class MyTaskBase;
struct KovrinQuestItemData;

// The numbers are saved. A story quest is New when it starts, Active once the task list has shown it, Finished when its
// last task is paid, and Accepted when the list has seen it off.
NAMED_ENUM(QuestStateTypeEnum, WaitingActivation, New, Active, Expired, RewardExpired, Finished, Accepted, Progress,
           RewardBought, Deleted, AutoAccepted);

class AllActiveObjectiveBase {
 public:
  virtual ~AllActiveObjectiveBase() = default;

  // Tasks without an object do not count.
  virtual bool IsAllTasksCompleted() const;
  virtual bool IsRunning() const = 0;
  virtual bool IsEndedCompletely() const = 0;
  virtual bool IsVisible() const = 0;

  // None when that task has no object.
  MyTaskBase* TaskObject(int taskId) const;

  int Id = 0;
  int TypeId = 0;
  std::vector<ActiveTaskPtr> ActiveTaskList;
  Ref<IRequirementHandler> requirementController;
  std::vector<std::shared_ptr<MyTaskBase>> TaskDetails;
};

class ActiveQuestData;
using ActiveQuestPtr = std::shared_ptr<ActiveQuestData>;

// A quest in play. It stays in play when it has ended, but is then loaded without its tasks.
class ActiveQuestData final : public AllActiveObjectiveBase, public std::enable_shared_from_this<ActiveQuestData> {
 public:
  // Without tasks.
  static ActiveQuestPtr Create(MyQuestManager& manager, int id, QuestStateTypeEnum state = {});
  static ActiveQuestPtr Create(MyQuestManager& manager, const QuestPtr& quest, bool activate,
                               std::vector<ExchangeDataBase> rewards);
  static ActiveQuestPtr Create(MyQuestManager& manager, const KovrinQuestItemData& saved);
  KovrinQuestItemData ToRecord() const;

  // New, Active or Progress.
  bool IsRunning() const override;
  // Running, Finished or Expired.
  bool IsVisible() const override;
  bool IsEndedCompletely() const override;
  bool IsCompleted() const { return QuestState == QuestStateTypeEnum::Finished; }
  bool IsDeleted() const { return QuestState == QuestStateTypeEnum::Deleted; }
  bool CheckXML() const;
  std::string ToString() const;

  // None when it is no longer authored.
  QuestPtr questInfo() const;
  std::vector<ExchangeDataBase> GetRewards() const;

  void CheckQuestState(const Quest& questData);
  // Tells the manager, which saves; but Deleted and AutoAccepted are set in silence.
  void ChangeState(QuestStateTypeEnum state);
  // By Order; a quest that has a task without authored data keeps its order.
  void SortTasks();

  std::vector<ExchangeDataBase> primaryRewards;
  QuestStateTypeEnum QuestState = QuestStateTypeEnum::WaitingActivation;

 private:
  Ref<MyQuestManager> _questManager;
  mutable QuestPtr _questInfo;
};
