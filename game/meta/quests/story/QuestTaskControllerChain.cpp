// All that happens from the payment of a task to the next task: the scene after the task, the next quests, and the
// scenes before their tasks. Also the countdowns of timed tasks.

#include "engine/input/Input.h"
#include "engine/input/InputFeed.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/MyTimeManager.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/episodes/GiftRecord.h"
#include "game/meta/quests/screens/TaskItem.h"
#include "game/meta/quests/story/EpisodeGate.h"
#include "game/meta/quests/story/OwedCompletions.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/QuestTaskDataManager.h"
#include "game/meta/quests/story/TaskReports.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/turns/Turns.h"

namespace {

constexpr std::string_view kTimerPrefix = "TimedTasks_";
constexpr float kGapAfterPostScene = 0.2f;
constexpr float kFreeStateDelay = 2;
constexpr float kFirstLookAtRoom = 1;
constexpr int kTimeUpScenePriority = 0;
constexpr double kHereSeconds = 60;
constexpr float kSceneComesWithin = 0.5f;

bool IsSceneRunning() { return CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning(); }

// False if nobody has touched this device for a minute. The player may be using another device, while this one just
// lies there.
bool IsSomebodyHere() { return InputFeed::SecondsSincePress() <= kHereSeconds; }

void ReportMissingPostScene(int taskId) {
  TaskReports::Send({"failed"});
  const std::string message = Concat("Cant Play Cutscene By Name,Not Found storyTaskByTaskId for : episode ",
                                     MyDB::GetIntData(DBKeys::ActiveEpisodeNo), " , Task id : ", taskId);
  Log::Error(message);
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->CrashnlyticException(message);
}

// Called while a scene plays, whenever some of its commands are done. Without this, a player whose game ends during the
// scene would have to watch and do everything again.
void KeepProgress(int playedCommands) {
  if (const Ref<MakeoverEpisodeController> episode = MakeoverEpisodeController::Instance) episode->StoreLook();
  OwedScenes::Advance(playedCommands);
}

// True if the player has already received the episode's chest on another device.
bool HasPaidChest(const MansionEpisodeData& episode) {
  const auto& gifts = episode.MyEpisodeRewardsData;
  return !gifts.empty() && GiftRecord::IsPaid(episode.episodeNo, gifts.back().RewardID);
}

bool IsOwed(const std::string& scene) {
  return std::ranges::count(OwedScenes::All(), scene, &OwedScenes::Entry::name) > 0;
}

void ReportUnderTaskOf(const std::string& scene) {
  const std::vector<OwedScenes::Entry> owed = OwedScenes::All();
  const auto entry = std::ranges::find(owed, scene, &OwedScenes::Entry::name);
  if (entry != owed.end() && entry->paidTask > 0) TaskReports::Follow(entry->paidTask);
}

}  // namespace

bool QuestTaskController::IsAsShown(const ActiveTask& task) const {
  const ActiveTaskPtr now = _questManager->activeQuestCollection->FindTaskById(task.TaskId);
  return !_questManager->HasRecordChanged() && now && now->State == task.State;
}

bool QuestTaskController::SaveCompletedTask() {
  const ActiveTaskPtr paid = TaskItem::OnGoingTask;
  if (!paid) DebugClass::DebugMessageWithColor("OnGoingTask Null", "red");
  if (!paid || paid->IsCompleted() || !IsAsShown(*paid)) return false;
  // The quests may have been loaded again since the row was filled, so look the task up by its id.
  const ActiveTaskPtr task = _questManager->activeQuestCollection->FindTaskById(paid->TaskId);

  const bool wasPaidAtItsStart = task->State != TaskStateEnum::InProgress;
  _questManager->FinishTask(task);
  OwedScenes::Add(StoryOf(*task).PostSceneId, task->TaskId);
  if (!wasPaidAtItsStart) DataStoreManager::SetAmount(ScoreTypeEnum::Star, -task->TaskInfo->TaskPrice().Value);
  Save();
  _questManager->SaveDataImmidiate();
  WriteNow();

  TaskGoalsPort::Get().CountMapTask();
  GameDelegates::Raise_OnCompleteTask();
  MyDB::SETDATA(DBKeys::UniqueTask, UniqueTaskNo() == 0 ? task->TaskId : UniqueTaskNo() + 1);
  TaskReports::Completed(*task->TaskInfo, UniqueTaskNo());
  return true;
}

void QuestTaskController::CompleteTask(const ActiveTaskPtr& task) {
  DebugClass::DebugNormalMessage("|=>| Task Completed Called!!");
  TaskGoalsPort::Get().CountTeamQuestTask();
  DebugClass::DebugNormalMessage("<color=green>TaskFinished ", task->TaskId, "==> ", task->TaskInfo->Id, ":",
                                 task->TaskInfo->Description, " Task has been completed!</color>");
  _questManager->FinishTask(task);
  WriteNow();
}

void QuestTaskController::SetTaskState(const ActiveTaskPtr& task, TaskStateEnum state) {
  _questManager->SetTaskState(task, state);
}

// Plays an owed scene and waits for its end. Before that, waits until all earlier scenes have ended, because
// CutsceneManager refuses a scene while another one is running.
Routine QuestTaskController::PlayScene(std::string name, bool isFollowed, int changedEpisode) {
  if (name.empty()) co_return;
  const int turn = scenesAskedFor++;
  if (IsSceneRunning()) CutsceneManager::Instance->KeepHudAway();
  co_await Until([&] { return scenesPlayed == turn && !IsSceneRunning() && Clock::Unscaled() >= nextSceneTime; });
  const int episode = EpisodeOf(name);
  co_await AwaitRoomOf(episode);
  // Leave out a scene that was watched while this call waited. For example, the first scene of a new quest is asked for
  // twice if the game has ended before it: because it is owed, and because the quest is new.
  if (!IsOwed(name)) {
    ++scenesPlayed;
    co_return;
  }
  // End the player's visit to an earlier room. The scene needs the room and the guest of its own episode.
  if (const Ref<SceneButtonsUI> hud = SceneButtonsUI::Instance; hud && hud->IsVisiting()) hud->EndVisit();
  // A scene that the player has left on another device may belong to an earlier episode than the present one. Show that
  // episode's room during the scene.
  const Ref<MakeoverAllEpisodeManager> rooms = MakeoverAllEpisodeManager::Instance;
  const bool isLate = rooms && episode > 0 && episode < MyDB::GetIntData(DBKeys::StoryEpisodeNo);
  if (isLate) rooms->OpenEpisode(episode, MakeOverSceneViewType::Room, true);
  const int playedCommands = OwedScenes::Begin(name, changedEpisode);
  ReportUnderTaskOf(name);
  // If the player has skipped the introduction, there is no CutsceneManager until the main scene is loaded again.
  if (CutsceneManager::Instance) {
    const Promise<> end = CutsceneManager::Instance->PlayCutsceneByName(name, playedCommands, {this, &KeepProgress});
    if (isFollowed) CutsceneManager::Instance->KeepHudAway();
    co_await end;
  }
  OwedScenes::Remove(name);
  if (isLate) rooms->OpenCurrentEpisode();
  ++scenesPlayed;
}

// Returns 0 if the scene's episode is unknown.
int QuestTaskController::EpisodeOf(const std::string& scene) {
  if (!CutsceneManager::Instance) return 0;
  const std::vector<CutsceneData>& scenes = CutsceneManager::Instance->GetCutsceneDataList();
  const auto record = std::ranges::find(scenes, scene, &CutsceneData::name);
  return record == scenes.end() ? 0 : record->EpisodeNumber();
}

// Waits until the episode's room is on the device. On a new device it may still have to be downloaded, and without it
// the scene would have no guest and no furniture.
Routine QuestTaskController::AwaitRoomOf(int episode) {
  const Ref<MakeoverAllEpisodeManager> episodes = MakeoverAllEpisodeManager::Instance;
  if (!episodes || episode == 0 || episodes->CanBuild(episode)) co_return;
  // The player may be watching the download in a popup. Wait until the popup is closed, and then another moment, so
  // that the player sees the room before the scene starts.
  co_await While([&] { return !episodes->CanBuild(episode) || _popupManager->IsAnyPopupOpen(); });
  co_await UnscaledSeconds(kFirstLookAtRoom);
  // Only for the episode that the story has already opened. A new episode's first scene shows the room itself.
  if (MyDB::GetIntData(DBKeys::StoryEpisodeNo) == episode) episodes->ShowStorysRoom(episode);
}

Routine QuestTaskController::PlayScenes(std::vector<std::string> names, Callback<> then) {
  std::erase(names, "");
  for (const std::string& name : names) OwedScenes::Add(name);
  for (const std::string& name : names) co_await PlayScene(name, &name != &names.back());
  then();
}

void QuestTaskController::OnlyPlayCutsceneOnTaskButton(const ActiveTaskPtr& task) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance)
    reports->Event_TaskStart(task->TaskInfo->Description, Concat(task->TaskId));
  const std::string scene = StoryOf(*task).PostSceneId;
  if (scene.empty()) {
    ReportMissingPostScene(task->TaskId);
  } else {
    TaskReports::Send({"Start"});
  }
  Run(PlayPostScene(task, scene));
}

Routine QuestTaskController::PlayPostScene(ActiveTaskPtr task, std::string name) {
  OwedScenes::Add(name, task->TaskId);
  const ActiveQuestPtr quest = task->activeObjective.lock();
  const StoryQuest* const story = quest ? StoryOf(quest->Id) : nullptr;
  co_await PlayScene(name, LeadsToAScene(task), story ? story->AreaNo : 0);
  if (!name.empty()) TaskReports::Send({"Complete", "Task_Interaction_Complete"});
  nextSceneTime = Clock::Unscaled() + kGapAfterPostScene;
  // Don't wait here. The next scenes must be owed as soon as this one no longer is. Otherwise a save in between would
  // bring the player's other device to the next task without the scene before it.
  PlayPreCutsceneIfExist(task);
}

bool QuestTaskController::LeadsToAScene(const ActiveTaskPtr& task) const {
  const auto hasScene = [&](const MyTask& next) {
    return !StoryTasks->getStoryTaskByTaskId(next.Id).PreSceneId.empty();
  };
  const ActiveQuestPtr quest = task->activeObjective.lock();
  if (!quest) return false;
  if (quest->ActiveTaskList.back() != task) {
    const auto next = std::ranges::find(quest->ActiveTaskList, task->Order() + 1, &ActiveTask::Order);
    return next != quest->ActiveTaskList.end() && hasScene(*(*next)->TaskInfo);
  }
  return std::ranges::any_of(_questManager->questCollection->QuestList, [&](const QuestPtr& next) {
    return !next->Tasks.empty() && hasScene(*next->Tasks.front()) && !GetActiveQuestById(next->Id) &&
           next->CheckIsAvailable() && gate->MayStart(*next);
  });
}

Routine QuestTaskController::ResumeStory() {
  // True while nobody touches this device and a scene from another device is owed. The player may still watch it there.
  const auto isAwaited = [] {
    return !IsSomebodyHere() && std::ranges::any_of(OwedScenes::All(), &OwedScenes::Entry::isFromElsewhere);
  };
  if (isAwaited()) {
    const Turn turn = Turns::Join(TurnOf::Landing);
    co_await While(isAwaited);
    // This touch has only shown that the player is there. It must not press a button.
    InputFeed::Cancel();
    Input::Block(this, kSceneComesWithin).Keep();
  }
  PlayOwedScenes();
  ActivateNextQuest();
}

void QuestTaskController::PlayOwedScenes() {
  for (const OwedScenes::Entry& scene : OwedScenes::All()) {
    const ActiveTaskPtr task = _questManager->activeQuestCollection->FindTaskById(scene.paidTask);
    if (task) {
      Run(PlayPostScene(task, scene.name));
    } else {
      Run(PlayScenes({scene.name}, {this, &QuestTaskController::GameStateFree}));
    }
  }
}

void QuestTaskController::PlayPreCutsceneIfExist(const ActiveTaskPtr& activeTask) {
  const ActiveQuestPtr quest = activeTask->activeObjective.lock();
  if (!quest || quest->ActiveTaskList.back() == activeTask) return void(ActivateNextQuest());
  const auto next = std::ranges::find(quest->ActiveTaskList, activeTask->Order() + 1, &ActiveTask::Order);
  if (next == quest->ActiveTaskList.end()) return;
  Run(PlayScenes({StoryOf(**next).PreSceneId}, {this, &QuestTaskController::GameStateFree}));
}

Promise<> QuestTaskController::ActivateNextQuest() {
  std::vector<std::string> scenes;
  for (const ActiveQuestPtr& quest : StartNextQuests()) {
    const auto first = std::ranges::min_element(quest->ActiveTaskList, {}, &ActiveTask::Order);
    if (first != quest->ActiveTaskList.end()) scenes.push_back(StoryOf(**first).PreSceneId);
  }
  // Change to the episode of the new quest. But if the old episode's chest is still to come, the task list must first
  // fill the bar of the old episode.
  if (const ActiveQuestPtr quest = GetActiveQuestById(GetActiveQuest()); quest && !IsEpisodeAwaitingItsEnd())
    EnterEpisode(StoryOf(quest->Id)->EpisodeNo);
  const Promise<> played;
  const auto finish = [this, played] {
    GameStateFree();
    played.Resolve();
  };
  Run(PlayScenes(std::move(scenes), {this, finish}));
  return played;
}

QuestTaskController::Quests QuestTaskController::StartNextQuests() {
  const Quests before = GetActiveQuests();
  const std::optional<int> missingArea = gate->StartNewQuests(*_questManager);
  // Store the area that is missing, because the task list offers to download the stored area.
  if (missingArea && !IsEpisodeAwaitingItsEnd())
    MyDB::SETDATA(DBKeys::ActiveAreaNo, std::max(*missingArea, MyDB::GetIntData(DBKeys::ActiveAreaNo)));
  return GetActiveQuests([&](const ActiveQuestData& quest) {
    return std::ranges::count(before, &quest, &ActiveQuestPtr::get) == 0 || HasStartedUnseen(quest);
  });
}

// True if the quest has started, but its first scene hasn't been played. This happens if the game ends during the scene
// of a task that leads to this quest: at the next start, MyQuestManager starts the quest without any scene.
bool QuestTaskController::HasStartedUnseen(const ActiveQuestData& quest) const {
  if (quest.QuestState != QuestStateTypeEnum::New) return false;
  const std::vector<int> paid = OwedScenes::PaidTasks();
  return std::ranges::any_of(quest.questInfo()->Requirements, [&](const RequirementBase& requirement) {
    const QuestPtr needed = requirement.Type == RequirementTypeEnum::Quest
                                ? _questManager->questCollection->FindQuestById(requirement.Value)
                                : nullptr;
    return needed && std::ranges::find_first_of(needed->Tasks, paid, {}, &MyTask::Id) != needed->Tasks.end();
  });
}

bool QuestTaskController::IsEpisodeAwaitingItsEnd() const {
  const std::vector<int> owed = OwedCompletions::All();
  return std::ranges::any_of(GetActiveQuests(), [&](const ActiveQuestPtr& quest) {
    return CheckIsLastQuest(*quest) && (quest->IsCompleted() || std::ranges::count(owed, quest->Id) > 0);
  });
}

void QuestTaskController::GameStateFree() {
  if (QuestCheatActive || OnGameStateFree.IsEmpty()) return;
  Tween::After(this, kFreeStateDelay, [this] { OnGameStateFree.Raise(); });
}

void QuestTaskController::AcceptQuest(const ActiveQuestPtr& q) {
  if (q->IsEndedCompletely()) return;
  OwedCompletions::Add(q->Id);
  _questManager->AcceptQuest(q);
  WriteNow();
}

void QuestTaskController::CompleteEpisode(const ActiveQuestPtr& activeQuest) {
  const bool isLast = CheckIsLastQuest(*activeQuest);
  const int episodeNo = isLast ? StoryOf(activeQuest->Id)->EpisodeNo : 0;
  const MansionEpisodeData* const episode = GetEpisodeByNo(episodeNo);
  // Nobody listens until the main screen is ready. The quest stays in OwedCompletions, so this is called again later.
  if (episode && OnEpisodeComplete.IsEmpty()) return;
  OwedCompletions::Remove(activeQuest->Id);
  if (!isLast || (episode && HasPaidChest(*episode))) return void(ActivateNextQuest());
  DebugClass::DebugErrorMessage("CompleteEpisode: ", activeEpisodeNo, " ", episodeNo);
  if (!episode) return;
  DebugClass::DebugErrorMessage("CompleteEpisode Action : ", episodeNo);
  OnEpisodeComplete.Raise(*episode, activeQuest);
}

void QuestTaskController::CompleteOwedEpisodes() {
  for (const int id : OwedCompletions::All()) {
    const ActiveQuestPtr quest = GetActiveQuestById(id);
    // A sync may have brought a record in which the quest isn't accepted. Then there is nothing to complete.
    if (quest && quest->IsEndedCompletely()) {
      CompleteEpisode(quest);
    } else {
      OwedCompletions::Remove(id);
    }
  }
}

void QuestTaskController::CompleteOwedEpisodesWhenFree() {
  if (!OwedCompletions::All().empty()) Run(CompleteOwedEpisodesLater());
}

Routine QuestTaskController::CompleteOwedEpisodesLater() {
  co_await NextFrame();
  co_await While([&] {
    return !IsSomebodyHere() || _popupManager->IsAnyPopupOpen() || IsSceneRunning() || scenesPlayed < scenesAskedFor;
  });
  CompleteOwedEpisodes();
}

std::string QuestTaskController::TimerKey(int taskId) { return Concat(kTimerPrefix, taskId); }

void QuestTaskController::StartQuestTimer(const ActiveTaskPtr& activeTask, Callback<> afterTimeStartScene) {
  const float seconds = PayXStarWaitYMinute::SecondsOf(*activeTask->TaskInfo);
  _timeManager->startTimeEntry(Object(), TimerKey(activeTask->TaskId), seconds, false);
  _questManager->SetTaskState(activeTask, TaskStateEnum::InCountdown);
  WriteNow();
  Run(PlayScenes({StoryOf(*activeTask).TimeStartSceneId}, std::move(afterTimeStartScene)));
}

void QuestTaskController::RebindTimeEntries() { _timeManager->reboundAllTimeEntries(Object()); }

// Looks at the countdown's saved log. After a restart the countdown goes on, but it only has an entry in MyTimeManager
// once RebindTimeEntries has been called.
void QuestTaskController::RefreshTimedTaskStatus(const ActiveTaskPtr& activeTask) {
  if (activeTask->State != TaskStateEnum::InCountdown) return;
  const std::string key = TimerKey(activeTask->TaskId);
  _timeManager->BeginAnewIfFromFuture(Object(), key);
  if (_timeManager->activeEntryLogExists(Object(), key) && !_timeManager->IsEntryCompleted(Object(), key)) return;
  _questManager->SetTaskState(activeTask, TaskStateEnum::CountdownFinish);
}

DateTime QuestTaskController::GetCountdownFinishTimeOfTask(const ActiveTask& activeTask) {
  if (activeTask.State != TaskStateEnum::InCountdown) {
    Log::Error(activeTask, " task not in Countdown");
    return GameUtilities::Now();
  }
  const MyTimeManager::LogPtr log = _timeManager->getActiveEntryLog(Object(), TimerKey(activeTask.TaskId));
  return log ? log->beginDate.AddSeconds(log->durationSeconds) : Timestamp::GetServerDateTime();
}

bool QuestTaskController::IsAnyTimedTaskRunning() {
  const auto isCounting = [&](const ActiveTaskPtr& task) {
    return _timeManager->activeEntryExists(Object(), TimerKey(task->TaskId));
  };
  return std::ranges::any_of(GetActiveQuests(), [&](const ActiveQuestPtr& quest) {
    return std::ranges::any_of(quest->ActiveTaskList, isCounting);
  });
}

void QuestTaskController::onTimeFinish(const std::string& subscribeKey, int /*callTimes*/) {
  if (subscribeKey.find(kTimerPrefix) == std::string::npos) return;
  const std::optional<int> taskId = ReadTaskNumber(Strings::Replace(subscribeKey, kTimerPrefix, ""));
  if (!taskId) return;
  OnTimedTaskComplete.Raise(*taskId);
  const std::string scene = StoryTasks->getStoryTaskByTaskId(*taskId).TimeUpSceneId;
  if (!scene.empty()) PlayTimeUpScene(scene);
}

void QuestTaskController::PlayTimeUpScene(const std::string& name) {
  if (IsSceneRunning()) {
    DebugClass::DebugNormalMessage(name, " mevcut cutscene bitince oynatılacak.");
  } else if (_popupManager->IsAnyPopupOpen()) {
    DebugClass::DebugNormalMessage(name, " mevcut popup kapatılınca oynayacak.");
    return _popupManager->Queue(
        PopupOptions{.quickParams = {name}}.ToData("MyCutsceneQueuePopup", kTimeUpScenePriority));
  }
  Run(PlayScenes({name}, {}));
}
