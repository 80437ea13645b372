// Works out where the player is in the story, and which quests and scenes come before that.

#include <cmath>

#include "game/core/store/MyDB.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/QuestTaskDataManager.h"

namespace {

// Looks only in the graph of the quest's own episode, so quests of earlier episodes are never part
// of the result. An episode without a graph gives an empty list.
std::vector<StoryQuest> PredecessorsInEpisode(StoryQuestCollection& story, const StoryQuest& quest) {
  const auto graph = story.EpisodeQuestGraphs.find(quest.EpisodeNo);
  return graph == story.EpisodeQuestGraphs.end() ? std::vector<StoryQuest>() : graph->second.ListToRoot(quest);
}

// Leaves out empty names, so a task that has no scene for some moment adds nothing to the list.
void AppendScenes(std::vector<std::string>& list, std::initializer_list<std::string> names) {
  std::ranges::copy_if(names, std::back_inserter(list), [](const std::string& name) { return !name.empty(); });
}

}  // namespace

// The order of these steps matters. The graphs must exist before anything asks for start nodes or
// predecessors, and the active episode must be found before AcceptWhatCameBefore, which accepts
// the quests of all episodes below it. The percentage and both repairs come last because they use
// the final area and episode.
void QuestTaskController::ComposeGraphs() {
  StoryQuests->ComposeGraphs(*_questManager->questCollection);
  if (!FollowRunningQuests()) return;
  FollowStartedEpisodes();
  AcceptWhatCameBefore();

  // Asks for the running quests again, because one that was running before may just have been
  // accepted automatically.
  if (const Quests running = GetActiveQuests(&ActiveQuestData::IsRunning); !running.empty()) {
    ActiveQuest = running.front()->Id;
    activeEpisodeNo = StoryOf(ActiveQuest)->EpisodeNo;
  }
  activeEpisodeNo = std::max(activeEpisodeNo, 1);
  // If there is no data for the episode, the area stays as the steps above left it.
  if (const MansionEpisodeData* const episode = GetEpisodeByNo(activeEpisodeNo)) ActiveAreaNo = episode->areaNo;
  EpisodeCompletePercentage = PercentageOfEndedQuests();
  RepairStoredPosition();
  RepairShownEpisode();
}

// If a running quest belongs to a later episode than the active one, makes that episode the active one. Returns false
// if a running quest isn't part of the story.
bool QuestTaskController::FollowRunningQuests() {
  for (const ActiveQuestPtr& quest : GetActiveQuests(&ActiveQuestData::IsRunning)) {
    const StoryQuest* const story = StoryOf(quest->Id);
    if (!story) {
      Log::Error("Story error comming.....", *quest, " has no story quest");
      return false;
    }
    // The episode only moves forward here, so the order of the running quests doesn't matter. If
    // episode 2 is active and quests of episodes 4 and 3 are running, 4 becomes active and 3 is
    // skipped.
    if (story->EpisodeNo <= activeEpisodeNo) continue;
    activeEpisodeNo = story->EpisodeNo;
    ActiveAreaNo = story->AreaNo;
  }
  return true;
}

// Moves on to the latest episode in which the player has a record of a start quest, whatever the
// state of that quest. The map is sorted by episode, so a later episode replaces an earlier one.
void QuestTaskController::FollowStartedEpisodes() {
  for (const auto& [episode, lastQuest] : StoryQuests->EpisodeLastQuest) {
    if (episode <= activeEpisodeNo) continue;
    // at() finds a graph for every episode here, because StoryQuestCollection::ComposeGraphs
    // creates one for each episode of the story, even if it stays without nodes.
    for (const StoryQuest& first : StoryQuests->EpisodeQuestGraphs.at(episode).GetStartNodes()) {
      if (!GetActiveQuestById(first.QuestId)) continue;
      activeEpisodeNo = first.EpisodeNo;
      ActiveAreaNo = first.AreaNo;
      break;
    }
  }
}

// Accepts all quests that must lie behind the player but are neither completed nor ended. They are
// first collected and only then changed, so the loops that collect them still see the old states.
void QuestTaskController::AcceptWhatCameBefore() {
  Quests toAccept;
  const auto note = [&](const StoryQuest& story) {
    ActiveQuestPtr quest = GetActiveQuestById(story.QuestId);
    // A quest that the player has no record of gets one first, so that it can be accepted like the
    // others.
    if (!quest) {
      quest = ActiveQuestData::Create(*_questManager, story.QuestId);
      _questManager->activeQuestCollection->activeQuestList.push_back(quest);
    }
    if (!quest->IsCompleted() && !quest->IsEndedCompletely()) toAccept.push_back(quest);
  };

  for (const auto& [episode, lastQuest] : StoryQuests->EpisodeLastQuest) {
    const ActiveQuestPtr last = GetActiveQuestById(lastQuest);
    // If episode 3 is active, episodes 1 and 2 are over whatever the state of their quests.
    // Episode 3 itself is only over if its last quest is completed or ended.
    const bool isOver = episode < activeEpisodeNo || (last && (last->IsCompleted() || last->IsEndedCompletely()));
    if (!isOver) break;
    std::ranges::for_each(StoryQuests->EpisodeQuestGraphs.at(episode).UnorderedNodeList(), note);
  }
  for (const ActiveQuestPtr& quest : GetActiveQuests(&ActiveQuestData::IsRunning)) {
    // If this quest was noted with an episode that is over, its predecessors in that episode were
    // noted too.
    if (std::ranges::count(toAccept, quest) > 0) continue;
    // StoryOf can be dereferenced because FollowRunningQuests has already made sure that the
    // running quests belong to the story.
    std::ranges::for_each(PredecessorsInEpisode(*StoryQuests, *StoryOf(quest->Id)), note);
  }
  for (const ActiveQuestPtr& quest : toAccept) quest->ChangeState(QuestStateTypeEnum::AutoAccepted);
  if (toAccept.empty()) return;
  _isQuestListDirty = true;
  // Save now, because the requirements of quests are checked against the saved record.
  _questManager->Save();
}

// A quest counts with all of its tasks or not at all, so finished tasks add nothing until their
// quest has ended. Ended tasks with 12.5 and 20.2 percent add up to 32.7, which is returned as 33.
float QuestTaskController::PercentageOfEndedQuests() const {
  float percentage = 0;
  for (const StoryQuest& story : StoryQuests->StoryQuests) {
    const ActiveQuestPtr quest = story.EpisodeNo == activeEpisodeNo ? GetActiveQuestById(story.QuestId) : nullptr;
    if (!quest || !quest->IsEndedCompletely() || !quest->questInfo()) continue;
    for (const MyTaskPtr& task : quest->questInfo()->Tasks) {
      percentage += StoryTasks->getStoryTaskByTaskId(task->Id).Percentage;
    }
  }
  // The percentages of the tasks have decimals. Rounding makes sure that a finished episode has exactly 100.
  return std::round(percentage);
}

// Usually the scene after an episode's first task shows the episode's room. If the player's progress comes from another
// device, this scene is never played here, so StoryEpisodeNo is set here instead.
void QuestTaskController::RepairShownEpisode() const {
  if (!OwedScenes::PaidTasks().empty()) return;
  // The stored number only rises. If 5 is stored and episode 4 is active, 5 stays.
  if (MyDB::GetIntData(DBKeys::StoryEpisodeNo) >= activeEpisodeNo) return;
  for (const auto& [id, story] : StoryQuests->GetStoryQuestsByEpisode(ActiveAreaNo, activeEpisodeNo)) {
    const ActiveQuestPtr quest = GetActiveQuestById(id);
    // One quest that has a record and isn't running is enough. If the episode's only recorded
    // quest is still running, the number stays as it is.
    if (quest && !quest->IsRunning()) MyDB::SETDATA(DBKeys::StoryEpisodeNo, activeEpisodeNo);
  }
}

// Only corrects the stored area and episode once in an installation; see isDataSecure.
void QuestTaskController::RepairStoredPosition() {
  const bool differs = MyDB::GetIntData(DBKeys::ActiveAreaNo) != ActiveAreaNo ||
                       MyDB::GetIntData(DBKeys::ActiveEpisodeNo) != activeEpisodeNo;
  if (differs && !isDataSecure()) {
    ForceSaveData();
    ActivateNextQuest();
  }
  // Also set if nothing differed, so the first call uses up the only chance for a correction.
  MyDB::SETDATA(DBKeys::IsDataSafe, 1);
}

// Lists the earlier episodes in ascending order, each with the predecessors of its last quest and
// then that quest. If episodes 1 and 2 end with quests 12 and 25, a quest of episode 3 gets the
// predecessors of 12, 12, the predecessors of 25, 25, and then its own predecessors.
std::vector<int> QuestTaskController::GetBackTraceQuests(int questId, bool includeSelf) const {
  const StoryQuest* const own = StoryOf(questId);
  if (!own) {
    Log::Error("StoryQuest Data Is Null");
    return {};
  }
  std::vector<int> ids;
  const auto appendPredecessors = [&](const StoryQuest& quest) {
    for (const StoryQuest& before : PredecessorsInEpisode(*StoryQuests, quest)) ids.push_back(before.QuestId);
  };
  for (const auto& [episode, lastQuest] : StoryQuests->EpisodeLastQuest) {
    if (episode >= own->EpisodeNo) break;
    appendPredecessors(*StoryOf(lastQuest));
    ids.push_back(lastQuest);
  }
  appendPredecessors(*own);
  if (includeSelf) ids.push_back(questId);
  return ids;
}

std::vector<std::string> QuestTaskController::GetBackTraceCutScenes(int questId, bool includeSelf) const {
  std::vector<std::string> scenes;
  for (const int id : GetBackTraceQuests(questId, includeSelf)) {
    const QuestPtr quest = _questManager->questCollection->FindQuestById(id);
    if (!quest) continue;
    // The order of the tasks decides the order of the scenes. This sorts quest->Tasks itself, not
    // a copy.
    std::ranges::sort(quest->Tasks, [](const MyTaskPtr& a, const MyTaskPtr& b) { return a->CompareTo(b.get()) < 0; });
    for (const MyTaskPtr& task : quest->Tasks) {
      const StoryTask story = StoryTasks->getStoryTaskByTaskId(task->Id);
      AppendScenes(scenes, {story.PreSceneId, story.TimeStartSceneId, story.TimeUpSceneId, story.PostSceneId});
    }
  }
  return scenes;
}

// Rebuilds the list only if _isQuestListDirty is set, so code that changes the state of quests
// must set it, as AcceptWhatCameBefore does.
const std::vector<std::string>& QuestTaskController::GetCompletedCutSceneList() {
  if (!_isQuestListDirty) return _completeCutsceneList;
  std::vector<int> done;
  for (const ActiveQuestPtr& quest : GetActiveQuests()) {
    if (quest->IsCompleted() || (quest->IsEndedCompletely() && !quest->IsDeleted())) done.push_back(quest->Id);
  }

  OrderedSet<std::string> seen;
  const auto take = [&](const std::vector<std::string>& scenes) {
    for (const std::string& scene : scenes) seen.insert(scene);
  };
  // If the last scene of a trace is already known, the whole trace counts as known. After a trace
  // with the scenes A, B and C, a trace with A and B adds nothing.
  const auto takeTrace = [&](const std::vector<std::string>& scenes) {
    if (!scenes.empty() && !seen.contains(scenes.back())) take(scenes);
  };
  for (const ActiveQuestPtr& quest : GetActiveQuests(&ActiveQuestData::IsRunning)) {
    for (const int id : GetBackTraceQuests(quest->Id, true)) std::erase(done, id);
    // The running quest's own scenes are left out here, because the player may have seen only some
    // of them. ScenesSeenOf adds those.
    takeTrace(GetBackTraceCutScenes(quest->Id, false));
    take(ScenesSeenOf(*quest));
  }
  for (const int id : done) takeTrace(GetBackTraceCutScenes(id, true));

  _completeCutsceneList.assign(seen.begin(), seen.end());
  _isQuestListDirty = false;
  return _completeCutsceneList;
}

// Goes through the tasks in order and stops at the first one that isn't completed. If task 1 is
// completed and task 2 isn't, the result has the scenes of task 1 and the first scene of task 2,
// but nothing of task 3.
std::vector<std::string> QuestTaskController::ScenesSeenOf(const ActiveQuestData& runningQuest) const {
  using enum TaskStateEnum;
  std::vector<ActiveTaskPtr> tasks = runningQuest.ActiveTaskList;
  // Sorts a copy, so the quest keeps its own order of tasks.
  std::ranges::stable_sort(tasks, {}, &ActiveTask::Order);
  std::vector<std::string> scenes;
  for (const ActiveTaskPtr& task : tasks) {
    const StoryTask story = StoryOf(*task);
    const TaskStateEnum state = task->State;
    AppendScenes(scenes, {story.PreSceneId});
    if (task->TaskInfo && task->TaskInfo->IsTimed()) {
      if (state == Completed || state == InCountdown) AppendScenes(scenes, {story.TimeStartSceneId});
      if (state == CountdownFinish) AppendScenes(scenes, {story.TimeStartSceneId, story.TimeUpSceneId});
    }
    if (state != Completed) break;
    AppendScenes(scenes, {story.PostSceneId});
  }
  return scenes;
}
