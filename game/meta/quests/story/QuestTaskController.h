#pragma once

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Promise.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/core/time/I_TimeRegister.h"
#include "game/meta/quests/engine/ActiveQuestList.h"
#include "game/meta/quests/engine/QuestSubscribers.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

class DataManager;
class EpisodeGate;
class MansionEpisodeDataCollection;
class MyQuestManager;
class MyTimeManager;
class PopupManager;
class QuestTaskDataManager;
class Signals;
struct MansionEpisodeData;
struct Sprite;
struct StoryQuest;
struct StoryQuestCollection;
struct StoryTask;
struct StoryTaskCollection;

// Makes a story of MyQuestManager's quests: takes the stars, plays the scenes before and after each task, runs the
// countdowns, and knows the active area and episode. Lives as long as the main scene; see ../README.md.
class QuestTaskController final : public InjectedBaseManager<QuestTaskController>,
                                  public I_QuestSub,
                                  public I_TimeRegister,
                                  public IBundleRefreshable {
 public:
  using Quests = std::vector<ActiveQuestPtr>;

  static inline Ref<QuestTaskController> Instance;

  static void Describe(Description<QuestTaskController>& type);

  // Returns false if the task has changed since it was shown. For example, the player may have paid it on another
  // device.
  bool IsAsShown(const ActiveTask& task) const;
  // Completes the task TaskItem::OnGoingTask and takes its stars. Both are saved together. Returns false if there is
  // nothing to pay any more.
  bool SaveCompletedTask();
  // Plays the scene that follows the task, and then calls PlayPreCutsceneIfExist.
  void OnlyPlayCutsceneOnTaskButton(const ActiveTaskPtr& task);
  // Call this when the player comes to the main screen. Plays the scenes that were interrupted when the game ended, and
  // starts the next quests.
  //
  // If the player has left a scene on another device, waits until somebody touches this one. Until then, nothing else
  // appears on the main screen by itself.
  Routine ResumeStory();
  // Plays the scene before the quest's next task. If this was the quest's last task, calls ActivateNextQuest instead.
  void PlayPreCutsceneIfExist(const ActiveTaskPtr& activeTask);
  // Starts all quests that may start now, and plays the scene before the first task of each. Resolves when these scenes
  // have ended.
  Promise<> ActivateNextQuest();
  // Completes the task, but takes no stars and plays no scenes.
  void CompleteTask(const ActiveTaskPtr& task);
  void SetTaskState(const ActiveTaskPtr& task, TaskStateEnum state);
  void GameStateFree();

  // Accepts a finished quest. CompleteEpisode must be called for it later. Until then, OwedCompletions stores the
  // quest's id, so that the call isn't lost if the game ends.
  void AcceptQuest(const ActiveQuestPtr& q);
  // Call this for a quest that was accepted. If it was the last quest of its episode and the episode's chest isn't paid
  // yet, raises OnEpisodeComplete, which brings the chest. Otherwise starts the next quests.
  void CompleteEpisode(const ActiveQuestPtr& activeQuest);
  void CompleteOwedEpisodes();
  // Calls CompleteOwedEpisodes as soon as the player is there, no popup is open and no scene is running.
  void CompleteOwedEpisodesWhenFree();

  // Starts the task's countdown, plays the scene for that, and then calls `afterTimeStartScene`. The caller must take
  // the task's stars in the same frame, so that they are saved together with the countdown.
  void StartQuestTimer(const ActiveTaskPtr& activeTask, Callback<> afterTimeStartScene);
  // If the task's countdown is over, changes the task's state to CountdownFinish.
  void RefreshTimedTaskStatus(const ActiveTaskPtr& activeTask);
  DateTime GetCountdownFinishTimeOfTask(const ActiveTask& activeTask);
  bool IsAnyTimedTaskRunning();
  // Goes on with the countdowns that were started before a restart or in an earlier main scene.
  void RebindTimeEntries();
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

  // Returns the id of the first quest that is Active. If there is none, returns that of the first New quest, or -1.
  int GetActiveQuest() const;
  const Quests& GetActiveQuests() const;
  Quests GetActiveQuests(QuestStateTypeEnum state) const;
  Quests GetActiveQuests(std::initializer_list<QuestStateTypeEnum> states) const;
  Quests GetActiveQuests(const QuestFilter& filter) const;
  ActiveQuestPtr GetActiveQuestById(int id) const;
  // These two return the quest's next task and the one that was completed last. They return null if there is none.
  static ActiveTaskPtr GetActiveTask(const ActiveQuestData& activeQuest);
  static ActiveTaskPtr GetLastCompletedTask(const ActiveQuestData& activeQuest);
  // Returns the highest id of all quests that are Finished or Accepted, or 0. Despite its name, this isn't the id of a
  // task.
  int GetTotalCompletedTaskID() const;
  // True if the last quest of the last episode has ended.
  bool IsStoryOver() const;
  // True if the player has done all tasks of an episode, but hasn't received its chest yet. The task list brings the
  // chest.
  bool IsEpisodeAwaitingItsEnd() const;

  // The functions from here to GetAllAvailableQuests look things up in the story's content, whatever the player has
  // done. For an unknown quest they return false or -1.
  const MansionEpisodeData* GetEpisodeByNo(int episodeNo) const;
  bool CheckIsLastQuest(const ActiveQuestData& activeQuest) const;
  bool IsLastAreaQuest(int questId) const;
  bool IsFirstQuestOfGivenQuestIDArea(int questId) const;
  // Returns the area to which the quest belongs, not its episode.
  int GetEpisodeIDOfQuest(int questId) const;
  int GetNextAreaNo(int questId) const;
  int GetNextEpisodeNo(int questId) const;
  // Returns the id of the episode's first quest, not of its first task.
  int GetFirstTaskOfEpisode(int episodeID) const;
  std::vector<StoryQuest> GetAllAvailableQuests(int AreaID) const;

  // Works out the active area, the active episode and its percentage from the quests that have started. All quests that
  // come before these in the story count as done.
  void ComposeGraphs();
  // These two return the quests, or the names of the scenes, that come before a quest in the story. `includeSelf` adds
  // those of the quest itself.
  std::vector<int> GetBackTraceQuests(int questId, bool includeSelf) const;
  std::vector<std::string> GetBackTraceCutScenes(int questId, bool includeSelf) const;
  // Returns the names of all scenes that the player has seen.
  const std::vector<std::string>& GetCompletedCutSceneList();

  // Returns a stored number for the analytics. It starts with the id of the first task that the player pays, and grows
  // by 1 with each further task.
  static int UniqueTaskNo();
  // True once RepairStoredPosition has checked the stored area and episode.
  static bool isDataSecure();
  int ActiveEpisodeNo() const { return activeEpisodeNo; }
  void SetActiveEpisodeNo(int episodeNo) { activeEpisodeNo = episodeNo; }
  void SetActiveEpisodeImage();
  // Stores the area and the episode only if they are higher than the stored ones. ForceSaveData always stores them.
  void SaveData(bool isImmediate) override;
  void ForceSaveData();
  void LoadData() override;
  void ReInit();
  Routine ForceReload();
  void ReloadDataForTestModule() { Run(InitializeManager()); }
  void RefreshAndReloadAssetBundleDatas() override;
  void OnRecordsReplaced() override;

  void OnCreated() override;
  void OnPause(bool paused) override;
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void Dispose() override;
  void Subscribe() override;
  void CancelSubscription() override;
  void QuestRefreshed(const ActiveQuestPtr& quest) override;
  void TaskRefreshed(const ActiveTaskPtr& /*task*/) { _isQuestListDirty = true; }

  // These two are never null, but are empty until the story's content is loaded.
  std::shared_ptr<StoryTaskCollection> StoryTasks;
  std::shared_ptr<StoryQuestCollection> StoryQuests;
  int ActiveAreaNo = 1;
  // The episode's progress from 0 to 100. The tasks of all quests that have ended count, each with its
  // StoryTask::Percentage.
  float EpisodeCompletePercentage = 0;
  // The id of the first quest that ComposeGraphs found running. Keeps its value if a later call finds none.
  int ActiveQuest = 0;
  // True while a developer's cheat jumps to another quest.
  bool QuestCheatActive = false;
  std::shared_ptr<const Sprite> ActiveEpisodeImage;

  // Raised two seconds after the story has played all scenes that are due.
  Event<> OnGameStateFree;
  Event<const MansionEpisodeData&, const ActiveQuestPtr&> OnEpisodeComplete;
  // Raised when a quest starts that belongs to another area than the active one. Passes the new area and the quest.
  Event<int, const ActiveQuestPtr&> OnActiveAreaChanged;
  // Raised when the countdown of a task is over. Passes the task's id.
  Event<int> OnTimedTaskComplete;

 private:
  static bool IsStoredAreaCached();
  static std::string TimerKey(int taskId);

  void TakeStoryData();
  void OnQuestsReloaded();
  StoryTask StoryOf(const ActiveTask& task) const;
  const StoryQuest* StoryOf(int questId) const;
  void EnterEpisode(int episodeNo);
  void WriteNow();

  void PlayOwedScenes();
  Quests StartNextQuests();
  bool HasStartedUnseen(const ActiveQuestData& quest) const;
  Routine PlayScene(std::string name, bool isFollowed, int changedEpisode = 0);
  static int EpisodeOf(const std::string& scene);
  Routine AwaitRoomOf(int episode);
  // True if the scene after this task is directly followed by the scene before the next task. The HUD stays hidden
  // between them.
  bool LeadsToAScene(const ActiveTaskPtr& task) const;
  Routine PlayScenes(std::vector<std::string> names, Callback<> then);
  Routine PlayPostScene(ActiveTaskPtr task, std::string name);
  Routine CompleteOwedEpisodesLater();
  void PlayTimeUpScene(const std::string& name);

  bool FollowRunningQuests();
  void FollowStartedEpisodes();
  void AcceptWhatCameBefore();
  float PercentageOfEndedQuests() const;
  void RepairStoredPosition();
  void RepairShownEpisode() const;
  std::vector<std::string> ScenesSeenOf(const ActiveQuestData& runningQuest) const;

  Ref<QuestTaskDataManager> _extendedQuestDataManager;
  Ref<DataManager> _dataManager;
  Ref<MyTimeManager> _timeManager;
  Ref<PopupManager> _popupManager;
  Ref<MyQuestManager> _questManager;
  Ref<Signals> _signalBus;
  Ref<EpisodeGate> gate;

  int activeEpisodeNo = 1;
  std::shared_ptr<MansionEpisodeDataCollection> _episodeDataCollection;
  bool _isQuestListDirty = true;
  std::vector<std::string> _completeCutsceneList;
  // These two make the scenes play in the order of the calls. A scene gets the present value of `scenesAskedFor` as its
  // number, and starts when `scenesPlayed` has reached this number.
  int scenesAskedFor = 0;
  int scenesPlayed = 0;
  // No scene starts before this time of Clock::Unscaled.
  double nextSceneTime = 0;
};
