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

// Makes a story of the engine's quests: takes the stars, plays the scenes around each task, runs the countdowns and
// knows the area and the episode. It lives as long as the main scene; see ../README.md.
class QuestTaskController final : public InjectedBaseManager<QuestTaskController>,
                                  public I_QuestSub,
                                  public I_TimeRegister,
                                  public IBundleRefreshable {
 public:
  using Quests = std::vector<ActiveQuestPtr>;

  static inline Ref<QuestTaskController> Instance;

  static void Describe(Description<QuestTaskController>& type);

  // Whether the task is still as it was shown: another device may have paid it since.
  bool IsAsShown(const ActiveTask& task) const;
  // Completes TaskItem::OnGoingTask and takes its stars, in one write. False when there is nothing to pay any more.
  bool SaveCompletedTask();
  // The task's post-scene, and then PlayPreCutsceneIfExist.
  void OnlyPlayCutsceneOnTaskButton(const ActiveTaskPtr& task);
  // At the homecoming: plays what the game's end has cut off, and starts the next quests. Scenes that another device
  // has left wait until somebody touches this one; so does all else that home has to say.
  Routine ResumeStory();
  // The pre-scene of the quest's next task; after its last one, ActivateNextQuest.
  void PlayPreCutsceneIfExist(const ActiveTaskPtr& activeTask);
  // Starts all quests that may start, and plays their first pre-scenes in turn.
  Promise<> ActivateNextQuest();
  // Without payment and scenes.
  void CompleteTask(const ActiveTaskPtr& task);
  void SetTaskState(const ActiveTaskPtr& task, TaskStateEnum state);
  void GameStateFree();

  // From now on CompleteEpisode is owed for the quest, also after the game has ended.
  void AcceptQuest(const ActiveQuestPtr& q);
  // OnEpisodeComplete for an episode's last quest, else ActivateNextQuest.
  void CompleteEpisode(const ActiveQuestPtr& activeQuest);
  void CompleteOwedEpisodes();
  // Completes the owed episodes as soon as neither a popup nor a scene is on the screen.
  void CompleteOwedEpisodesWhenFree();

  // The countdown, the task's state and whatever else this frame has changed are one write.
  void StartQuestTimer(const ActiveTaskPtr& activeTask, Callback<> afterTimeStartScene);
  // A task whose countdown is over becomes CountdownFinish.
  void RefreshTimedTaskStatus(const ActiveTaskPtr& activeTask);
  DateTime GetCountdownFinishTimeOfTask(const ActiveTask& activeTask);
  bool IsAnyTimedTaskRunning();
  // Takes over the countdowns of an earlier main scene or run.
  void RebindTimeEntries();
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

  // The id of the first Active quest, else of the first New one, else -1.
  int GetActiveQuest() const;
  const Quests& GetActiveQuests() const;
  Quests GetActiveQuests(QuestStateTypeEnum state) const;
  Quests GetActiveQuests(std::initializer_list<QuestStateTypeEnum> states) const;
  Quests GetActiveQuests(const QuestFilter& filter) const;
  ActiveQuestPtr GetActiveQuestById(int id) const;
  // The first task that is not completed, and the last that is; none without such a one.
  static ActiveTaskPtr GetActiveTask(const ActiveQuestData& activeQuest);
  static ActiveTaskPtr GetLastCompletedTask(const ActiveQuestData& activeQuest);
  // The highest id among the Finished and the Accepted quests, or 0.
  int GetTotalCompletedTaskID() const;
  // The last quest of the last episode has ended.
  bool IsStoryOver() const;
  // All of its tasks are done, and its chest waits in the list.
  bool IsEpisodeAwaitingItsEnd() const;

  // Of the authored story. For a quest that it lacks they answer false, or -1.
  const MansionEpisodeData* GetEpisodeByNo(int episodeNo) const;
  bool CheckIsLastQuest(const ActiveQuestData& activeQuest) const;
  bool IsLastAreaQuest(int questId) const;
  bool IsFirstQuestOfGivenQuestIDArea(int questId) const;
  // The area of the quest.
  int GetEpisodeIDOfQuest(int questId) const;
  int GetNextAreaNo(int questId) const;
  int GetNextEpisodeNo(int questId) const;
  // The id of the episode's first quest.
  int GetFirstTaskOfEpisode(int episodeID) const;
  std::vector<StoryQuest> GetAllAvailableQuests(int AreaID) const;

  // Derives area, episode and percentage from the quests in play; what must have been done before them counts as done.
  void ComposeGraphs();
  // What comes before a quest, in the order of the story.
  std::vector<int> GetBackTraceQuests(int questId, bool includeSelf) const;
  std::vector<std::string> GetBackTraceCutScenes(int questId, bool includeSelf) const;
  // The scenes that the player has seen.
  const std::vector<std::string>& GetCompletedCutSceneList();

  // Stored: a count that starts at the id of the first task paid; whether the stored position has been checked.
  static int UniqueTaskNo();
  static bool isDataSecure();
  int ActiveEpisodeNo() const { return activeEpisodeNo; }
  void SetActiveEpisodeNo(int episodeNo) { activeEpisodeNo = episodeNo; }
  void SetActiveEpisodeImage();
  // The stored area and episode only ever grow, unless they are forced.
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

  // Never null; empty until the controller is ready.
  std::shared_ptr<StoryTaskCollection> StoryTasks;
  std::shared_ptr<StoryQuestCollection> StoryQuests;
  int ActiveAreaNo = 1;
  // From 0 to 100: the shares of the episode's accepted quests.
  float EpisodeCompletePercentage = 0;
  // The id of the quest that ComposeGraphs found running.
  int ActiveQuest = 0;
  // Set while a developer's tool jumps through quests.
  bool QuestCheatActive = false;
  std::shared_ptr<const Sprite> ActiveEpisodeImage;

  // Two seconds after a chain of scenes has ended.
  Event<> OnGameStateFree;
  Event<const MansionEpisodeData&, const ActiveQuestPtr&> OnEpisodeComplete;
  // A quest of another area has become new.
  Event<int, const ActiveQuestPtr&> OnActiveAreaChanged;
  // The id of the task whose countdown is over.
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
  // Whether the scene after this task is followed by that of a next one.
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
  // Scenes play in the order in which they were asked for.
  int scenesAskedFor = 0;
  int scenesPlayed = 0;
};
