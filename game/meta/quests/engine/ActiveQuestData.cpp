/*
 * Builds quests from the content or from saved records and moves them through their states.
 * ActiveTaskList holds the progress that is saved, and TaskDetails the working objects, which are
 * requested when a quest becomes New. CheckQuestState decides whether a step is due; ChangeState
 * takes it and informs the manager. ToRecord and the Create overload for saved records are
 * counterparts, so a field added to one belongs in the other.
 */
#include "game/meta/quests/engine/ActiveQuestData.h"

#include "game/core/records/KovrinQuestsData.h"
#include "game/meta/quests/engine/MyQuestManager.h"

bool AllActiveObjectiveBase::IsAllTasksCompleted() const {
  // all_of is true for an empty list, so a quest without task objects counts as completed.
  return std::ranges::all_of(TaskDetails,
                             [](const auto& task) { return task->ActiveTaskInfo->State == TaskStateEnum::Completed; });
}

MyTaskBase* AllActiveObjectiveBase::TaskObject(int taskId) const {
  // The returned pointer is only borrowed: TaskDetails keeps the ownership, so it must not outlive
  // its entry there.
  const auto found =
      std::ranges::find(TaskDetails, taskId, [](const auto& task) { return task->ActiveTaskInfo->TaskId; });
  return found == TaskDetails.end() ? nullptr : found->get();
}

ActiveQuestPtr ActiveQuestData::Create(MyQuestManager& manager, int id, QuestStateTypeEnum state) {
  // The quest must be owned by a shared_ptr from the start, because ChangeState calls
  // shared_from_this.
  const auto made = std::make_shared<ActiveQuestData>();
  made->_questManager = &manager;
  made->requirementController = manager.RequirementHandler();
  made->Id = id;
  made->QuestState = state;
  return made;
}

ActiveQuestPtr ActiveQuestData::Create(MyQuestManager& manager, const QuestPtr& quest, bool activate,
                                       std::vector<ExchangeDataBase> rewards) {
  const ActiveQuestPtr made = Create(manager, quest->Id);
  made->TypeId = quest->TypeId;
  made->_questInfo = quest;
  made->primaryRewards = std::move(rewards);
  for (const MyTaskPtr& task : quest->Tasks) made->ActiveTaskList.push_back(std::make_shared<ActiveTask>(task, made));
  // Comes last because the check can turn the quest New and pass it to the manager, which must
  // find the tasks and rewards in place.
  if (activate) made->CheckQuestState(*quest);
  return made;
}

ActiveQuestPtr ActiveQuestData::Create(MyQuestManager& manager, const KovrinQuestItemData& saved) {
  // The saved state is set directly and not through ChangeState, so loading neither creates task
  // objects nor notifies the manager.
  const ActiveQuestPtr made = Create(manager, saved.Id, QuestStateTypeEnum(saved.QuestState));
  made->TypeId = saved.QuestType;
  made->primaryRewards = saved.Rewards;
  for (const KovrinTaskItemData& task : saved.Tasks) {
    made->ActiveTaskList.push_back(std::make_shared<ActiveTask>(task, made));
  }
  return made;
}

KovrinQuestItemData ActiveQuestData::ToRecord() const {
  std::vector<KovrinTaskItemData> tasks;
  for (const ActiveTaskPtr& task : ActiveTaskList) tasks.push_back(task->ToRecord());
  // The values are matched by position, so their order has to follow KovrinQuestItemData.
  return {Id, 0, TypeId, int(QuestState), primaryRewards, std::move(tasks)};
}

bool ActiveQuestData::IsRunning() const {
  using enum QuestStateTypeEnum;
  return QuestState == New || QuestState == Active || QuestState == Progress;
}

bool ActiveQuestData::IsVisible() const {
  return IsRunning() || IsCompleted() || QuestState == QuestStateTypeEnum::Expired;
}

bool ActiveQuestData::IsEndedCompletely() const {
  using enum QuestStateTypeEnum;
  constexpr QuestStateTypeEnum kEnds[] = {RewardExpired, Accepted, RewardBought, Deleted, AutoAccepted};
  // These five states and the five of IsVisible don't overlap. Only WaitingActivation belongs to
  // neither group, so a new state needs a decision in both methods.
  return std::ranges::count(kEnds, QuestState) > 0;
}

bool ActiveQuestData::CheckXML() const {
  // An Id of 0, the default, is rejected, but an empty task list passes.
  return Id > 0 && TypeId >= 0 &&
         std::ranges::all_of(ActiveTaskList, [](const ActiveTaskPtr& task) { return task && task->CheckXML(); });
}

std::string ActiveQuestData::ToString() const { return Concat("ActiveQuestData ", Id); }

QuestPtr ActiveQuestData::questInfo() const {
  // A found definition is kept. A failed search isn't, so it is repeated on the next call.
  if (!_questInfo && _questManager) _questInfo = _questManager->questCollection->FindQuestById(Id);
  return _questInfo;
}

std::vector<ExchangeDataBase> ActiveQuestData::GetRewards() const {
  // The quest's own rewards come first. The content's rewards are used only if there are none, and
  // if the content lacks the quest too, the result is empty.
  return primaryRewards.empty() && questInfo() ? questInfo()->Rewards : primaryRewards;
}

void ActiveQuestData::CheckQuestState(const Quest& questData) {
  using enum QuestStateTypeEnum;
  if (QuestState == WaitingActivation) {
    // The two branches exclude each other, so a quest that has just become New isn't tested for
    // completion by this same check.
    if (questData.AreRequirementsMet(requirementController)) ChangeState(New);
  } else if ((QuestState == New || QuestState == Active) && IsAllTasksCompleted()) {
    ChangeState(Finished);
  }
}

void ActiveQuestData::ChangeState(QuestStateTypeEnum state) {
  using enum QuestStateTypeEnum;
  QuestState = state;
  if (state == Deleted || state == AutoAccepted) return;
  // Also keeps the quest alive while the manager handles the change, even if it drops its own
  // pointer.
  const ActiveQuestPtr self = shared_from_this();
  if (state == New) {
    // Only objects added by the next call are preprocessed. With 2 present and 3 added, the loop
    // runs over the indices 2 to 4, so the older ones aren't prepared twice.
    const size_t prepared = TaskDetails.size();
    _questManager->activeQuestCollection->CreateTaskObjects(self);
    for (size_t i = prepared; i < TaskDetails.size(); ++i) TaskDetails[i]->PreProcess();
  }
  // The manager is told last, when the new state is set and the task objects are prepared.
  _questManager->QuestStateChanged(self);
}

void ActiveQuestData::SortTasks() {
  if (std::ranges::any_of(ActiveTaskList, [](const ActiveTaskPtr& task) { return !task->TaskInfo; })) return;
  // The sort is stable, so tasks with equal Order keep their present sequence.
  std::ranges::stable_sort(ActiveTaskList, {}, &ActiveTask::Order);
}
