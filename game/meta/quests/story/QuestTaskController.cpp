// How the controller starts and saves, and its look-ups. QuestTaskControllerChain.cpp has the payments and the scenes,
// and QuestTaskControllerPosition.cpp works out where the player is in the story.

#include "game/meta/quests/story/QuestTaskController.h"

#include "engine/draw/Sprite.h"
#include "engine/inject/Signals.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/MyTimeManager.h"
#include "game/meta/cutscenes/films/CharBioAndEpisodeImageProvider.h"
#include "game/meta/quests/story/EpisodeGate.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskDataManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(QuestTaskController);

namespace {

// The quests up to this id belong to the first area, so none of them is the first quest of a later area.
constexpr int kLastQuestOfFirstArea = 9;

void RaiseStored(const char* key, int value) {
  if (MyDB::GetIntData(key) < value) MyDB::SETDATA(key, value);
}

// The first scene of an episode sets StoryEpisodeNo, the episode whose room is shown. If that number is two or more
// behind, the scene was missed, and the number is corrected here.
void CatchUpShownEpisode() {
  const int active = MyDB::GetIntData(DBKeys::ActiveEpisodeNo);
  if (MyDB::GetIntData(DBKeys::StoryEpisodeNo) < active - 1) MyDB::SETDATA(DBKeys::StoryEpisodeNo, active);
}

}  // namespace

void QuestTaskController::Describe(Description<QuestTaskController>& type) {
  type.Inject(&QuestTaskController::_extendedQuestDataManager)
      .Inject(&QuestTaskController::_dataManager)
      .Inject(&QuestTaskController::_timeManager)
      .Inject(&QuestTaskController::_popupManager)
      .Inject(&QuestTaskController::_questManager)
      .Inject(&QuestTaskController::_signalBus)
      .Inject(&QuestTaskController::gate)
      .Call("ReloadDataForTestModule", &QuestTaskController::ReloadDataForTestModule);
}

void QuestTaskController::OnCreated() {
  if (!Instance) Instance = this;
  OwedScenes::RestoreLooks();
  TakeStoryData();
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { CompleteOwedEpisodesWhenFree(); });
  // The next episode may have waited for this download.
  GameDelegates::onActiveAreaDownloaded.Add(this, [this] {
    if (IsReady() && GetActiveQuests(&ActiveQuestData::IsVisible).empty()) ActivateNextQuest();
  });
}

void QuestTaskController::OnPause(bool paused) {
  InjectedBaseManager::OnPause(paused);
  OwedScenes::SetInBackground(paused);
}

void QuestTaskController::TakeStoryData() {
  StoryTasks = _extendedQuestDataManager->GetStoryTaskCollection();
  StoryQuests = _extendedQuestDataManager->GetStoryQuestCollection();
  _episodeDataCollection = _extendedQuestDataManager->GetEpisodeDataCollection();
}

bool QuestTaskController::CanInitialize() {
  return InjectedBaseManager::CanInitialize() && _extendedQuestDataManager->IsReady() && _questManager->IsReady() &&
         _timeManager->IsReady();
}

Routine QuestTaskController::InitializeManager() {
  TakeStoryData();
  if (CacheAssetBundlesController::Instance) CacheAssetBundlesController::Instance->AddInterfaceToList(this);
  LoadData();
  if (IsStoredAreaCached()) ComposeGraphs();
  Subscribe();
  SetManagerReady();
  Save();
  co_return;
}

void QuestTaskController::Subscribe() {
  CancelSubscription();
  _questManager->TaskRefreshed.Add(this, &QuestTaskController::TaskRefreshed);
  _questManager->OnReloaded.Add(this, &QuestTaskController::OnQuestsReloaded);
  _questManager->AddDelegate(this);
}

void QuestTaskController::CancelSubscription() {
  if (!_questManager) return;
  _questManager->TaskRefreshed.RemoveAll(this);
  _questManager->OnReloaded.RemoveAll(this);
  _questManager->RemoveDelegate(this);
}

void QuestTaskController::Dispose() {
  InjectedBaseManager::Dispose();
  CancelSubscription();
}

// Saves nothing until the quest manager has read the new record; see OnQuestsReloaded.
void QuestTaskController::OnRecordsReplaced() {
  if (_questManager->HasRecordChanged()) canSyncData = false;
}

void QuestTaskController::OnQuestsReloaded() {
  canSyncData = true;
  _isQuestListDirty = true;
  ReInit();
  if (IsStoredAreaCached()) ComposeGraphs();
  Save();
  RebindTimeEntries();
}

void QuestTaskController::RefreshAndReloadAssetBundleDatas() {
  ComposeGraphs();
  ReInit();
  SetActiveEpisodeImage();
}

Routine QuestTaskController::ForceReload() {
  const Ref<ProcessInputBlocker> blocker = ProcessInputBlocker::Instance;
  if (blocker) blocker->OpenProcessLoader();
  co_await InitializeManager();
  ActivateNextQuest();
  _questManager->activeQuestCollection->RefreshActiveTasks();
  _questManager->Save();
  if (blocker) blocker->CloseProcessLoader();
}

int QuestTaskController::UniqueTaskNo() { return MyDB::GetIntData(DBKeys::UniqueTask); }

bool QuestTaskController::isDataSecure() { return MyDB::GetIntData(DBKeys::IsDataSafe) == 1; }

void QuestTaskController::LoadData() {
  ActiveAreaNo = std::max(MyDB::GetIntData(DBKeys::ActiveAreaNo), 1);
  activeEpisodeNo = std::max(MyDB::GetIntData(DBKeys::ActiveEpisodeNo), 1);
  DebugClass::DebugMessageWithColor(Concat("GetEpisodeByNo LoadData called , ActiveEpisodeNo ", activeEpisodeNo),
                                    "yellow");
}

void QuestTaskController::ReInit() {
  LoadData();
  DebugClass::DebugNormalMessage("FoundActiveArea : ", ActiveAreaNo);
}

void QuestTaskController::SaveData(bool /*isImmediate*/) {
  RaiseStored(DBKeys::ActiveAreaNo, ActiveAreaNo);
  RaiseStored(DBKeys::ActiveEpisodeNo, activeEpisodeNo);
  CatchUpShownEpisode();
}

void QuestTaskController::ForceSaveData() {
  MyDB::SETDATA(DBKeys::ActiveAreaNo, ActiveAreaNo);
  MyDB::SETDATA(DBKeys::ActiveEpisodeNo, activeEpisodeNo);
  CatchUpShownEpisode();
}

// Writes the records now. Otherwise they would be written a frame after the wallet. If the game ended in between, the
// player would have paid the stars without getting the task.
void QuestTaskController::WriteNow() { _dataManager->Save(); }

bool QuestTaskController::IsStoredAreaCached() {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  return !bundles || bundles->IsAreaLocallyCached(MyDB::GetIntData(DBKeys::ActiveAreaNo));
}

void QuestTaskController::QuestRefreshed(const ActiveQuestPtr& quest) {
  _isQuestListDirty = true;
  const StoryQuest* const story = StoryOf(quest->Id);
  if (!story || !IsStoredAreaCached()) return;
  switch (quest->QuestState) {
    case QuestStateTypeEnum::Accepted:
      // A quest of the previous episode may be accepted late. It doesn't count for the percentage of the active
      // episode.
      if (story->EpisodeNo < activeEpisodeNo) return;
      EpisodeCompletePercentage = PercentageOfEndedQuests();
      return;
    case QuestStateTypeEnum::New:
      if (story->AreaNo == ActiveAreaNo) return;
      ActiveAreaNo = story->AreaNo;
      SetActiveEpisodeImage();
      Save();
      return OnActiveAreaChanged.Raise(ActiveAreaNo, quest);
    case QuestStateTypeEnum::Active:
      DebugClass::DebugErrorMessage("QuestRefreshed: ", activeEpisodeNo, " ", story->EpisodeNo);
      return EnterEpisode(story->EpisodeNo);
    default: return;
  }
}

void QuestTaskController::EnterEpisode(int episodeNo) {
  if (episodeNo == activeEpisodeNo) return;
  DebugClass::DebugErrorMessage("QuestRefreshed if:  ", episodeNo);
  activeEpisodeNo = episodeNo;
  EpisodeCompletePercentage = 0;
  Save();
}

void QuestTaskController::SetActiveEpisodeImage() {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  if (!bundles || !bundles->IsDownloadableArea(ActiveAreaNo) || !bundles->IsAreaLocallyCached(ActiveAreaNo)) {
    const std::string path = Concat("_sources/textures/episodeimages/episode_area_image_", ActiveAreaNo);
    if (SpritePtr picture = Assets::Load<Sprite>(path)) ActiveEpisodeImage = std::move(picture);
    return;
  }
  const CacheAssetBundlesController* const cache = CacheAssetBundlesController::Instance;
  const CharBioAndEpisodeImageProvider* const pictures = CharBioAndEpisodeImageProvider::Instance;
  if (!pictures || !cache || !cache->allBundleAreasCached.contains(ActiveAreaNo)) return;
  ActiveEpisodeImage = pictures->GetEpisodeSprite(ActiveAreaNo, GetTotalCompletedTaskID());
}

StoryTask QuestTaskController::StoryOf(const ActiveTask& task) const {
  return StoryTasks->getStoryTaskByTaskId(task.TaskId);
}

const StoryQuest* QuestTaskController::StoryOf(int questId) const {
  return StoryQuests->GetStoryQuestByQuestId(questId);
}

int QuestTaskController::GetActiveQuest() const {
  for (const QuestStateTypeEnum state : {QuestStateTypeEnum::Active, QuestStateTypeEnum::New}) {
    if (const Quests quests = GetActiveQuests(state); !quests.empty()) return quests.front()->Id;
  }
  return -1;
}

const QuestTaskController::Quests& QuestTaskController::GetActiveQuests() const {
  return _questManager->activeQuestCollection->GetActiveQuests();
}

QuestTaskController::Quests QuestTaskController::GetActiveQuests(QuestStateTypeEnum state) const {
  return GetActiveQuests([&](const ActiveQuestData& quest) { return quest.QuestState == state; });
}

QuestTaskController::Quests QuestTaskController::GetActiveQuests(
    std::initializer_list<QuestStateTypeEnum> states) const {
  return GetActiveQuests(
      [&](const ActiveQuestData& quest) { return std::ranges::count(states, quest.QuestState) > 0; });
}

QuestTaskController::Quests QuestTaskController::GetActiveQuests(const QuestFilter& filter) const {
  return _questManager->activeQuestCollection->GetActiveQuests(filter);
}

ActiveQuestPtr QuestTaskController::GetActiveQuestById(int id) const {
  return _questManager->activeQuestCollection->FindQuestById(id);
}

ActiveTaskPtr QuestTaskController::GetActiveTask(const ActiveQuestData& activeQuest) {
  ActiveTaskPtr first;
  for (const ActiveTaskPtr& task : activeQuest.ActiveTaskList) {
    if (!task->IsCompleted() && (!first || task->Order() < first->Order())) first = task;
  }
  return first;
}

ActiveTaskPtr QuestTaskController::GetLastCompletedTask(const ActiveQuestData& activeQuest) {
  ActiveTaskPtr last;
  for (const ActiveTaskPtr& task : activeQuest.ActiveTaskList) {
    if (task->IsCompleted() && (!last || task->Order() >= last->Order())) last = task;
  }
  return last;
}

int QuestTaskController::GetTotalCompletedTaskID() const {
  int highest = 0;
  for (const ActiveQuestPtr& quest : GetActiveQuests({QuestStateTypeEnum::Finished, QuestStateTypeEnum::Accepted})) {
    highest = std::max(highest, quest->Id);
  }
  return highest;
}

bool QuestTaskController::IsStoryOver() const { return StoryQuests->IsOver(*_questManager->activeQuestCollection); }

const MansionEpisodeData* QuestTaskController::GetEpisodeByNo(int episodeNo) const {
  return _episodeDataCollection->GetEpisodeByNo(episodeNo);
}

bool QuestTaskController::CheckIsLastQuest(const ActiveQuestData& activeQuest) const {
  const StoryQuest* const story = StoryOf(activeQuest.Id);
  return story && story->IsLastQuest;
}

bool QuestTaskController::IsLastAreaQuest(int questId) const {
  const StoryQuest* const story = StoryOf(questId);
  const MansionEpisodeData* const episode = story && story->IsLastQuest ? GetEpisodeByNo(story->EpisodeNo) : nullptr;
  return episode && episode->IsEndOfArea;
}

bool QuestTaskController::IsFirstQuestOfGivenQuestIDArea(int questId) const {
  const std::vector<StoryQuest>& quests = StoryQuests->StoryQuests;
  const auto own = std::ranges::find(quests, questId, &StoryQuest::QuestId);
  if (questId <= kLastQuestOfFirstArea || own == quests.begin() || own == quests.end()) return false;
  return std::prev(own)->IsLastQuest && !own->IsLastQuest;
}

int QuestTaskController::GetEpisodeIDOfQuest(int questId) const {
  const StoryQuest* const story = StoryOf(questId);
  return story ? story->AreaNo : -1;
}

int QuestTaskController::GetNextAreaNo(int questId) const {
  const StoryQuest* const story = StoryOf(questId);
  return story ? story->AreaNo + 1 : -1;
}

int QuestTaskController::GetNextEpisodeNo(int questId) const {
  const StoryQuest* const story = StoryOf(questId);
  return story ? story->EpisodeNo + 1 : -1;
}

int QuestTaskController::GetFirstTaskOfEpisode(int episodeID) const {
  const auto first = std::ranges::find(StoryQuests->StoryQuests, episodeID, &StoryQuest::EpisodeNo);
  return first == StoryQuests->StoryQuests.end() ? -1 : first->QuestId;
}

std::vector<StoryQuest> QuestTaskController::GetAllAvailableQuests(int AreaID) const {
  std::vector<StoryQuest> quests = StoryQuests->StoryQuests;
  std::erase_if(quests, [&](const StoryQuest& quest) { return quest.AreaNo != AreaID; });
  return quests;
}
