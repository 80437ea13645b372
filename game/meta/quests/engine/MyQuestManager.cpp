/*
 * Runs the life of the quests: starts those that are available, passes game events to their tasks,
 * moves quests from state to state, and loads and saves the progress. PreloadAssets reads the
 * content, then InitializeManager builds the lists from the saved record and adapts them to the
 * content; a reload runs InitializeManager again. After that, events arrive through
 * DataInputForActiveTask, which completes or progresses quests, and accepting a quest starts the
 * next ones. Save does nothing until the manager is ready.
 */
#include "game/meta/quests/engine/MyQuestManager.h"

#include "game/core/helpers/KovrinExtensionsMethods.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/DataManager.h"
#include "game/core/time/Timestamp.h"
#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/engine/MyskTypeService.h"

namespace {

constexpr float kReloadDelay = 0.5f;

}  // namespace

void MyQuestManager::Describe(Description<MyQuestManager>& type) {
  type.Inject(&MyQuestManager::_taskTypeService)
      .Inject(&MyQuestManager::_taskTraceService)
      .Inject(&MyQuestManager::_dataManager)
      .Inject(&MyQuestManager::_requirementController)
      .InjectOptional(&MyQuestManager::_questActiveRequirement)
      .InjectOptional(&MyQuestManager::gate)
      .InjectValue("DeleteEndedQuests", &MyQuestManager::_deleteEndedQuests)
      .InjectValue("RemoveDeletedQuestState", &MyQuestManager::_removeDeletedQuestState);
}

void MyQuestManager::AddDelegate(I_Subscriber* subscriber) {
  if (auto* const sub = dynamic_cast<I_QuestSub*>(subscriber)) QuestRefreshed.Add(sub, &I_QuestSub::QuestRefreshed);
  if (auto* const sub = dynamic_cast<I_TaskSub*>(subscriber)) TaskRefreshed.Add(sub, &I_TaskSub::TaskRefreshed);
}

void MyQuestManager::RemoveDelegate(I_Subscriber* subscriber) {
  if (auto* const sub = dynamic_cast<I_QuestSub*>(subscriber)) QuestRefreshed.Remove(sub, &I_QuestSub::QuestRefreshed);
  if (auto* const sub = dynamic_cast<I_TaskSub*>(subscriber)) TaskRefreshed.Remove(sub, &I_TaskSub::TaskRefreshed);
}

bool MyQuestManager::CountsTowardsLimit(const ActiveQuestData& quest) const {
  return _questActiveRequirement ? _questActiveRequirement->test(quest) : quest.IsVisible();
}

std::vector<ActiveQuestPtr> MyQuestManager::RunningQuests() const {
  return activeQuestCollection->GetActiveQuests(&ActiveQuestData::IsRunning);
}

bool MyQuestManager::MayStart(const Quest& quest) const {
  const int running = activeQuestCollection->GetTotalActiveQuestForType(quest.TypeId);
  // Only the first quest of a series, with Index 1, may start this way. The later ones are started
  // by ActiveNextSerialQuest when the one before is accepted.
  const bool followsAnother = quest.IsSerialQuest() && quest.SerialQuestInfo.Index != 1;
  return !IsInPlay(quest.Id) && running < typeCollection->GetObjectiveTypeLimit(quest.TypeId) &&
         quest.CheckIsAvailable() && !followsAnother && (!gate || gate->MayStart(quest));
}

bool MyQuestManager::CheckForNewAvailableQuests() {
  // MayStart compares these counts with the limit, so they are counted anew first.
  activeQuestCollection->RefreshQuestTypeDict(
      [this](const ActiveQuestData& quest) { return CountsTowardsLimit(quest); });
  bool anyStarted = false;
  for (const QuestPtr& quest : questCollection->QuestList) {
    // Set before MayStart, which asks the quest whether it is available. ActivateRandomQuest asks
    // the same without setting it, so it relies on this loop having run.
    quest->requirementController = _requirementController;
    if (!MayStart(*quest)) continue;
    ActivateQuest(quest);
    anyStarted = true;
  }
  if (anyStarted) Save();
  return anyStarted;
}

// Checks neither the limit of the type nor the requirements, so a caller that cares about them
// must check first. Does nothing if the quest is already in play.
void MyQuestManager::ActivateQuest(const QuestPtr& qData, std::vector<ExchangeDataBase> rewards) {
  if (IsInPlay(qData->Id)) return;
  const ActiveQuestPtr quest = ActiveQuestData::Create(*this, qData, false, std::move(rewards));
  quest->SortTasks();
  // The quest is in the list before its state changes, so code that reacts to the change can
  // already find it by id.
  activeQuestCollection->activeQuestList.push_back(quest);
  quest->ChangeState(QuestStateTypeEnum::New);
  if (const SerialQuestData* const series = TimeLimitedSeriesOf(quest->Id)) {
    // This overwrites the start time, so the Duration of a series runs from the quest that was
    // started last.
    activeSerialQuestCollection.ActivateSerialQuest(*series);
  }
  // The tasks may be done from the start. DataInputForActiveTask skips completed tasks, so it
  // wouldn't complete such a quest later.
  if (quest->IsAllTasksCompleted()) CompleteQuest(quest);
  NewQuestGenerate.Raise();
  Save();
}

// Returns the id of the started quest, or -1 if there is no candidate or the function picks none.
// The limit of the type isn't checked.
int MyQuestManager::ActivateRandomQuest(int type, std::optional<std::vector<ExchangeDataBase>> rewards,
                                        const RandomPick& randomQuestFunc) {
  std::vector<QuestPtr> candidates;
  for (const QuestPtr& quest : questCollection->QuestList) {
    if (quest->TypeId == type && !IsInPlay(quest->Id) && quest->CheckIsAvailable()) candidates.push_back(quest);
  }
  if (candidates.empty()) return -1;
  const RandomPick& pick = randomQuestFunc ? randomQuestFunc : DefaultRandomQuestFunction;
  const QuestPtr chosen = pick ? pick(candidates) : KovrinExtensionsMethods::SelectSample(candidates, 1).at(0);
  if (!chosen) return -1;
  // No value means the rewards from the content. An empty list is a value, and means no rewards.
  ActivateQuest(chosen, rewards.value_or(chosen->Rewards));
  return chosen->Id;
}

void MyQuestManager::ActivateNextQuest() {
  for (const auto& [id, quest] : questCollection->QuestDictById) {
    if (!IsInPlay(id)) return ActivateQuest(quest);
  }
}

void MyQuestManager::ActivateNextQuest(int lastQuestId, int questCategory) {
  const QuestPtr last = questCollection->FindQuestById(lastQuestId);
  if (!last || last->TypeId != questCategory) return;
  for (const auto& [id, next] : questCollection->QuestDictById) {
    // After quest 7 of type 2, this skips quest 8 of type 1 and goes on to quest 9 of type 2.
    if (id <= lastQuestId || next->TypeId != questCategory) continue;
    const ActiveQuestPtr quest = ActiveQuestData::Create(*this, next, false, {});
    quest->ChangeState(QuestStateTypeEnum::New);
    return activeQuestCollection->activeQuestList.push_back(quest);
  }
}

void MyQuestManager::ReActivateQuest(const QuestPtr& qData) {
  // ActivateQuest returns at once for a quest in play, so the old one has to go first, along with
  // its progress.
  DeactivateQuest(qData->Id, false);
  ActivateQuest(qData);
}

void MyQuestManager::DeactivateQuest(int questId, bool IsSaveImmidiate) {
  const ActiveQuestPtr quest = activeQuestCollection->FindQuestById(questId);
  if (!quest) return;
  activeQuestCollection->UpdateQuestTypeDict(questId, quest->TypeId, false);
  std::erase(activeQuestCollection->activeQuestList, quest);
  if (const SerialQuestData* const series = TimeLimitedSeriesOf(questId)) {
    // Forgets both times of the series, so it no longer counts as expired and has its full
    // Duration again.
    activeSerialQuestCollection.RemoveSerialQuest(series->Id);
  }
  if (IsSaveImmidiate) return SaveData(true);
  Save();
}

void MyQuestManager::DataInputForActiveTask(TaskTypesEnum taskType, const TaskInput& taskParameters) {
  const MyTaskType* const type = MyskTypeService::GetTaskType(taskType);
  if (!type) return;
  // Both loops run over copies, so the original lists may change while tasks are handled and
  // quests completed.
  for (const ActiveQuestPtr& quest : RunningQuests()) {
    for (const std::shared_ptr<MyTaskBase>& object : std::vector(quest->TaskDetails)) {
      const ActiveTask& task = *object->ActiveTaskInfo;
      if (task.TaskInfo->Type != type->Id || task.State == TaskStateEnum::Completed) continue;
      object->TaskCallBack(&taskParameters);
      if (task.State == TaskStateEnum::Completed) {
        object->PostProcess();
        quest->IsAllTasksCompleted() ? CompleteQuest(quest) : ProgressQuest(quest);
      }
      TaskIsRefreshed(*object);
    }
  }
}

void MyQuestManager::FinishTask(const ActiveTaskPtr& activeTask) {
  const ActiveQuestPtr quest = activeQuestCollection->FindQuestFromTaskId(activeTask->TaskId);
  if (!quest) return;
  // The caller's object may not be the one in the list, for example after a reload, so the listed
  // one is changed. It can't be null here, because both searches use the same test.
  const ActiveTaskPtr task = activeQuestCollection->FindTaskById(activeTask->TaskId);
  MyTaskBase* const object = quest->TaskObject(task->TaskId);
  if (object) object->PostProcess();
  task->State = TaskStateEnum::Completed;
  // Raises the counter to the goal: a task left at 2 of 5 is then at 5 of 5.
  if (object) task->SetTaskCounter(ActiveTask::kTarget, object->TargetQuantity);
  TaskRefreshed.Raise(task);
  if (quest->IsAllTasksCompleted()) CompleteQuest(quest);
  Save();
}

// Doesn't complete the quest, even if this was its last open task. FinishTask does that.
void MyQuestManager::SetTaskState(const ActiveTaskPtr& activeTask, TaskStateEnum state) {
  activeTask->State = state;
  TaskRefreshed.Raise(activeTask);
  Save();
}

void MyQuestManager::ProgressQuest(const ActiveQuestPtr& activeQuest) {
  // A new quest stays New when one of its tasks is done, so GetNewQuestIds still lists it.
  // Listeners are told all the same.
  if (activeQuest->QuestState == QuestStateTypeEnum::New) return QuestStateChanged(activeQuest);
  activeQuest->ChangeState(QuestStateTypeEnum::Progress);
}

void MyQuestManager::FinishNextQuest() {
  const std::vector<ActiveQuestPtr> open = activeQuestCollection->GetActiveQuests([](const ActiveQuestData& quest) {
    return quest.QuestState == QuestStateTypeEnum::New || quest.QuestState == QuestStateTypeEnum::Active;
  });
  if (!open.empty()) CompleteQuest(open.front());
  Save();
}

void MyQuestManager::AcceptQuest(const ActiveQuestPtr& activeQuest) {
  // The order matters. Accepting comes first, as it can free a place in the limit. The next quest
  // of the series then starts regardless of the limit, and only after that are the other quests
  // checked against what is left.
  activeQuest->ChangeState(QuestStateTypeEnum::Accepted);
  ActiveNextSerialQuest(activeQuest);
  CheckForNewAvailableQuests();
  Save();
}

void MyQuestManager::BuyExpiredSerialQuest(const ActiveQuestPtr& activeQuest) {
  activeQuest->ChangeState(QuestStateTypeEnum::RewardBought);
}

void MyQuestManager::QuestStateChanged(const ActiveQuestPtr& aQuest) {
  // The count changes before listeners are told, so a listener that asks for it gets the new
  // number.
  activeQuestCollection->UpdateQuestTypeDict(aQuest->Id, aQuest->TypeId, CountsTowardsLimit(*aQuest));
  QuestRefreshed.Raise(aQuest);
  Save();
}

const SerialQuestData* MyQuestManager::TimeLimitedSeriesOf(int questId) const {
  const SerialQuestData* const series = serialQuestCollection->FindSerialQuestByQuestId(questId);
  return series && series->IsTimeLimitedQuest() ? series : nullptr;
}

void MyQuestManager::ActiveNextSerialQuest(const ActiveQuestPtr& activeQuest) {
  const QuestPtr info = activeQuest->questInfo();
  if (!info || !info->IsSerialQuest()) return;
  if (const QuestPtr next = FindNextQuestInSerialQuestList(*info)) ActivateQuest(next);
}

QuestPtr MyQuestManager::FindNextQuestInSerialQuestList(const Quest& questData) const {
  const SerialQuestData* const series = serialQuestCollection->FindSerialQuestById(questData.SerialQuestInfo.Id);
  // Index counts from 1 and Quests from 0, so Index is already the position of the next quest. In
  // a series of 3, Index 1 gives Quests[1], the second quest, and Index 3 gives nothing.
  const auto position = size_t(questData.SerialQuestInfo.Index);
  if (!series || position >= series->Quests.size() || IsSerialQuestExpired(*series)) return nullptr;
  return series->Quests[position];
}

QuestPtr MyQuestManager::GetNextSerialQuest(const Quest& qData) const {
  const SerialQuestData* const series = serialQuestCollection->FindSerialQuestById(qData.SerialQuestInfo.Id);
  return series ? series->FindNextQuest(qData.SerialQuestInfo.Index) : nullptr;
}

bool MyQuestManager::IsSerialQuestExpired(const SerialQuestData& serialQuest) const {
  if (!serialQuest.IsTimeLimitedQuest()) return false;
  const ActiveSerialQuestData* const entry = activeSerialQuestCollection.FindSerialQuestById(serialQuest.Id);
  // Once stored, the expired mark holds whatever the time says. With exactly 0 seconds left, the
  // series is still open.
  return (entry && entry->IsExpired) || TimeLeftAfterActivation(serialQuest).TotalSeconds() < 0;
}

bool MyQuestManager::IsSerialQuestRewardExpired(const SerialQuestData& serialQuest) const {
  return TimeLeftAfterExpiration(serialQuest).TotalSeconds() < 0;
}

TimeSpan MyQuestManager::TimeLeftAfterActivation(const SerialQuestData& serialQuest) const {
  const ActiveSerialQuestData* const entry = activeSerialQuestCollection.FindSerialQuestById(serialQuest.Id);
  const DateTime now = Timestamp::GetServerDateTime();
  // Duration is in days. With a Duration of 3, a series started 2 days ago has 1 day left, and one
  // started 4 days ago has -1. One that hasn't started has the full 3 days.
  return (entry && entry->IsActivated ? entry->ActivationTime : now).AddDays(serialQuest.Duration) - now;
}

TimeSpan MyQuestManager::TimeLeftAfterExpiration(const SerialQuestData& serialQuest) const {
  const ActiveSerialQuestData* const entry = activeSerialQuestCollection.FindSerialQuestById(serialQuest.Id);
  const DateTime now = Timestamp::GetServerDateTime();
  // TimedOutDuration is in minutes. With 30, a series that expired 45 minutes ago has -15 left, so
  // its reward has expired. One that hasn't expired has all 30.
  return (entry && entry->IsExpired ? entry->ExpirationTime : now).AddMinutes(serialQuest.TimedOutDuration) - now;
}

void MyQuestManager::CheckSerialQuestTimeOut() {
  for (const ActiveQuestPtr& quest : std::vector(activeQuestCollection->activeQuestList)) {
    const SerialQuestData* const series = serialQuestCollection->FindSerialQuestByQuestId(quest->Id);
    if (!series) continue;
    // Expiry has two steps. A quest that expires in this call isn't checked for its reward until a
    // later one, because the second step is an `else` branch.
    if (quest->IsRunning() && IsSerialQuestExpired(*series)) {
      quest->ChangeState(QuestStateTypeEnum::Expired);
      activeSerialQuestCollection.ExpireSerialQuest(*series);
      Save();
    } else if (quest->QuestState == QuestStateTypeEnum::Expired && IsSerialQuestRewardExpired(*series)) {
      quest->ChangeState(QuestStateTypeEnum::RewardExpired);
    }
  }
}

std::vector<int> MyQuestManager::GetNewQuestIds(const QuestFilter& IncludeFunc) const {
  std::vector<int> ids;
  for (const ActiveQuestPtr& quest : activeQuestCollection->GetActiveQuests(IncludeFunc)) {
    if (quest->QuestState == QuestStateTypeEnum::New) ids.push_back(quest->Id);
  }
  return ids;
}

// Returns the first quest in the list, even if it has ended, or -1 if the list is empty.
int MyQuestManager::GetActiveQuest() const {
  const std::vector<ActiveQuestPtr>& quests = activeQuestCollection->activeQuestList;
  return quests.empty() ? -1 : quests.front()->Id;
}

int MyQuestManager::GetCompletedQuestCount() const {
  return int(std::ranges::count_if(activeQuestCollection->activeQuestList, &ActiveQuestData::IsCompleted));
}

float MyQuestManager::GetTaskPercentageFromTaskId(int taskId) const {
  const ActiveQuestPtr quest = activeQuestCollection->FindQuestFromTaskId(taskId);
  if (!quest) return 0;
  const MyTaskBase* const object = quest->TaskObject(taskId);
  // 1 means done. A task without an object counts as done, while a task in no started quest has
  // already returned 0.
  return !object || object->ActiveTaskInfo->State == TaskStateEnum::Completed ? 1 : object->GetTaskPercentage();
}

bool MyQuestManager::IsTaskDone(int taskId) const {
  const QuestPtr authored = questCollection->FindQuestByTaskId(taskId);
  const ActiveQuestPtr quest = authored ? activeQuestCollection->FindQuestById(authored->Id) : nullptr;
  if (!quest) return false;
  const ActiveTaskPtr task = activeQuestCollection->FindTaskById(taskId);
  // A started quest can lack a task of the content, for example one that TakeNewTasks left out.
  // Such a task counts as done, so CountTasksLeft leaves it out.
  return quest->IsCompleted() || quest->IsEndedCompletely() || !task || task->IsCompleted();
}

int MyQuestManager::CountTasksLeft() const {
  int left = 0;
  for (const QuestPtr& quest : questCollection->QuestList) {
    left += int(std::ranges::count_if(quest->Tasks, [this](const MyTaskPtr& task) { return !IsTaskDone(task->Id); }));
  }
  return left;
}

Routine MyQuestManager::PreloadAssets() {
  typeCollection = Lookup::Collection<ObjectiveTypeList>("QuestTypes");
  questCollection = Lookup::Collection<QuestCollection>("Quests");
  serialQuestCollection = Lookup::Collection<MySerialQuestCollection>("SerialQuests");
  return WaitForAssets();
}

bool MyQuestManager::CanInitialize() {
  return InjectedBaseManager::CanInitialize() && _dataManager->IsReady() && _requirementController->IsReady() &&
         _taskTypeService->IsReady();
}

Routine MyQuestManager::InitializeManager() {
  for (const QuestPtr& quest : questCollection->QuestList) {
    const ObjectiveBaseType* const type = typeCollection->GetObjectiveType(quest->TypeId);
    quest->Type = type ? std::optional(*type) : std::nullopt;
  }
  serialQuestCollection->PrepareSerialQuests(questCollection->QuestList);
  // Reinit comes here without asking CanInitialize, so the data may not be ready yet.
  co_await Until([&] { return _dataManager->IsReady(); });

  LoadData();
  // Allows saving again after HoldSaves, now that the lists have been built from the record.
  canSyncData = true;
  // UpdateActiveQuest comes before PrepareTasks, so that new tasks get their objects too.
  // ValidateActiveQuest comes after it, because it works with those objects. `|=` calls the
  // function on its right whatever `changed` already is.
  bool changed = UpdateActiveQuest();
  activeQuestCollection->PrepareTasks();
  _taskTraceService->SubscribeForTaskTraceEvents(this);
  changed |= CheckForNewAvailableQuests();
  changed |= ValidateActiveQuest();
  for (const ActiveQuestPtr& quest : RunningQuests()) quest->SortTasks();
  // Has to be read before SetManagerReady. In the first run Save does nothing until then, so the
  // changes are noted in `changed` and saved afterwards.
  const bool isReload = IsReady();
  SetManagerReady();
  if (changed) Save();
  if (isReload) OnReloaded.Raise();
}

// Adapts the started quests to the content, which may have changed with a new version of the game. Removes quests and
// tasks that no longer exist, and adds new tasks. Returns true if anything has changed.
bool MyQuestManager::UpdateActiveQuest() {
  bool changed = false;
  for (const ActiveQuestPtr& quest : activeQuestCollection->activeQuestList) {
    changed |= DropWhatIsNotAuthored(*quest);
    changed |= TakeNewTasks(quest);
  }
  // The ids are a copy, so entries can be removed inside the loop.
  for (const int id : activeSerialQuestCollection.GetActivatedSerialQuestIds()) {
    if (!serialQuestCollection->FindSerialQuestById(id)) changed |= activeSerialQuestCollection.RemoveSerialQuest(id);
  }
  return changed;
}

bool MyQuestManager::DropWhatIsNotAuthored(ActiveQuestData& quest) const {
  const bool isAuthored = questCollection->FindQuestById(quest.Id) != nullptr;
  // An ended quest stays as it is, unless it is gone from the content and DeleteEndedQuests is
  // set.
  if (quest.IsEndedCompletely() && (isAuthored || !_deleteEndedQuests)) return false;
  const auto isGone = [&](const ActiveTaskPtr& task) { return !questCollection->FindTask(task->TaskId); };
  // If only some tasks are gone, only those are removed. If all are gone, or the list is empty,
  // the whole quest is marked as deleted.
  if (isAuthored && !std::ranges::all_of(quest.ActiveTaskList, isGone)) {
    return std::erase_if(quest.ActiveTaskList, isGone) > 0;
  }
  quest.ChangeState(QuestStateTypeEnum::Deleted);
  return true;
}

// Adds the tasks that a new version of the game has given this quest. Leaves out a new task if the player has already
// done one that comes after it.
bool MyQuestManager::TakeNewTasks(const ActiveQuestPtr& quest) const {
  const QuestPtr authored = quest->questInfo();
  if (!authored || !quest->IsRunning()) return false;
  std::vector<MyTaskPtr> tasks = authored->Tasks;
  std::ranges::stable_sort(tasks, {}, &MyTask::Order);
  std::vector<ActiveTaskPtr> added;
  for (const MyTaskPtr& task : tasks) {
    const ActiveTaskPtr known = Lookup::First(quest->ActiveTaskList, task->Id, &ActiveTask::TaskId);
    if (!known) {
      added.push_back(std::make_shared<ActiveTask>(task, quest));
    } else if (known->IsCompleted()) {
      // With tasks 1, 2 and 3 in Order, of which only 2 is known and completed, task 1 is
      // collected, then dropped here, and only 3 is added.
      added.clear();
    }
  }
  // The new tasks go to the end of the list, and InitializeManager sorts them later.
  std::ranges::copy(added, std::back_inserter(quest->ActiveTaskList));
  return !added.empty();
}

bool MyQuestManager::ValidateActiveQuest() {
  bool anyFinished = false;
  for (const ActiveQuestPtr& quest : RunningQuests()) {
    for (const std::shared_ptr<MyTaskBase>& task : quest->TaskDetails) task->RefreshTaskState();
    if (!quest->IsAllTasksCompleted()) continue;
    CompleteQuest(quest);
    anyFinished = true;
  }
  // Says only whether a quest was completed, not whether a task changed.
  return anyFinished;
}

bool MyQuestManager::HasRecordChanged() const { return _dataManager->GetData<KovrinQuestsData>(kRecord) != dataToShow; }

void MyQuestManager::Reinit() {
  reload.Kill();
  // If the manager isn't ready yet, its first initialisation is still to come. It will read the new record then.
  if (IsReady()) RunAlways(InitializeManager());
}

void MyQuestManager::ResetData() {
  // The record is emptied before Reinit, because LoadData builds the lists from it.
  if (const auto record = _dataManager->GetData<KovrinQuestsData>(kRecord)) {
    record->Quests.clear();
    record->CompletedQuests.clear();
    record->IsEmpty = 0;
    _dataManager->SetData(kRecord, record, true);
  }
  Reinit();
}

void MyQuestManager::HoldSaves() {
  // SaveData writes nothing until InitializeManager allows it again, so the old progress doesn't
  // overwrite a new record in the meantime.
  canSyncData = false;
  reload.Kill();
  // Each call starts the delay again, so several calls within half a second cause one reload.
  reload = Tween::After(this, kReloadDelay, &MyQuestManager::Reinit);
}

void MyQuestManager::Dispose() {
  activeQuestCollection->RefreshActiveTasks();
  InjectedBaseManager::Dispose();
}

void MyQuestManager::OnPause(bool paused) {
  if (paused) activeQuestCollection->RefreshActiveTasks();
  InjectedBaseManager::OnPause(paused);
}

void MyQuestManager::Save() {
  // One quest that fails CheckXML stops the whole save, and the record keeps its last state.
  if (!IsReady() || !activeQuestCollection->CheckXML()) return;
  activeQuestCollection->RefreshActiveTasks();
  InjectedBaseManager::Save();
}

void MyQuestManager::SaveData(bool /*isImmediate*/) {
  const auto record = _dataManager->GetData<KovrinQuestsData>(kRecord);
  if (!record || !canSyncData) return;
  record->IsEmpty = 0;
  // The lists are filled from scratch, so quests that were removed also disappear from the record.
  record->Quests.clear();
  record->CompletedQuests.clear();
  for (const ActiveQuestPtr& quest : activeQuestCollection->activeQuestList) {
    if (!quest->IsEndedCompletely()) {
      record->Quests[Concat(quest->Id)] = quest->ToRecord();
    } else if (!quest->IsDeleted() || !_removeDeletedQuestState) {
      // An ended quest is reduced to its id and state, without the progress of its tasks. Deleted
      // quests are left out altogether if RemoveDeletedQuestState is set.
      record->CompletedQuests[Concat(quest->Id)] = int(quest->QuestState);
    }
  }
  record->SerialQuests.clear();
  for (const KovrinSerialQuestItemData& item : activeSerialQuestCollection.GetFluxSerialQuests()) {
    record->SerialQuests[Concat(item.Id)] = item;
  }
  _dataManager->SetData(kRecord, record, true);
}

void MyQuestManager::LoadData() {
  dataToShow = _dataManager->GetData<KovrinQuestsData>(kRecord);
  activeQuestCollection = std::make_shared<ActiveQuestList>(this);
  activeSerialQuestCollection = {};
  if (!dataToShow) return;

  const auto add = [&](const ActiveQuestPtr& quest) {
    // An id that is already in play is refused. Quests are added first, so an id that is also in
    // CompletedQuests keeps its full entry.
    if (quest->CheckXML() && !IsInPlay(quest->Id)) activeQuestCollection->activeQuestList.push_back(quest);
  };
  for (const auto& [key, item] : dataToShow->Quests) add(ActiveQuestData::Create(*this, item));
  for (const auto& [key, state] : dataToShow->CompletedQuests) {
    // A key that isn't a number becomes the id 0, and CheckXML in `add` decides about it.
    add(ActiveQuestData::Create(*this, ReadTaskNumber(key).value_or(0), QuestStateTypeEnum(state)));
  }
  for (const auto& [key, item] : dataToShow->SerialQuests) activeSerialQuestCollection.AddFluxSerialQuest(item);
}
