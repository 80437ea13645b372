/*
 * Answers questions about the story from two sources. Quest states come from the injected
 * managers, while episodes and areas come from the QuestTaskController. As that one may be
 * missing, Story() is asked on each call and its result isn't kept. Without it, queries that need
 * it return false, 0 or -1, and commands that need it do nothing.
 */
#include "game/meta/quests/StoryProvider.h"

#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/QuestTaskDataManager.h"
#include "game/shell/popups/PopupManager.h"

namespace {

constexpr char kEpisodeCompletePopup[] = "MansionEpisodeCompletePopup";

// Null outside the main scene.
QuestTaskController* Story() { return QuestTaskController::Instance; }

}  // namespace

void StoryProvider::Describe(Description<StoryProvider>& type) {
  type.Inject(&StoryProvider::quests).Inject(&StoryProvider::storyData).Inject(&StoryProvider::popups);
}

void StoryProvider::Initialize() { Provide(this); }

bool StoryProvider::IsStoryOver() const {
  return storyData->GetStoryQuestCollection()->IsOver(*quests->activeQuestCollection);
}

void StoryProvider::ShowTasksPopup(std::string_view tab) { popups->Show(TasksPopupData(std::string(tab))); }

void StoryProvider::SetTasksTutorialMode() {
  // Works only while the tasks popup is the active one, so ShowTasksPopup has to come first.
  if (TasksPopup* const popup = popups->GetActivePopup<TasksPopup>()) popup->SetTutorialMode();
}

int StoryProvider::CountDoneQuests() const {
  // Finished quests count although the task list hasn't removed them yet. So do quests in each end
  // state, including Deleted and AutoAccepted.
  const auto isDone = [](const ActiveQuestPtr& quest) { return quest->IsCompleted() || quest->IsEndedCompletely(); };
  return int(std::ranges::count_if(quests->activeQuestCollection->activeQuestList, isDone));
}

bool StoryProvider::IsActiveEpisodeEndOfArea() const {
  // The episode is null without a controller, and also if the controller knows no episode with
  // that number. Both cases give false.
  const MansionEpisodeData* const episode = Story() ? Story()->GetEpisodeByNo(Story()->ActiveEpisodeNo()) : nullptr;
  return episode && episode->IsEndOfArea;
}

bool StoryProvider::AreQuestsReady() const { return quests->IsReady(); }

bool StoryProvider::IsQuestControllerReady() const { return Story() && Story()->IsReady(); }

void StoryProvider::RebindTimeEntries() {
  if (Story()) Story()->RebindTimeEntries();
}

void StoryProvider::ActivateNextQuest() {
  if (Story()) Story()->Run(Story()->ResumeStory());
}

void StoryProvider::ListenToEpisodes(Callback<const CompletedEpisode&> handler) {
  // Without a controller the handler is dropped, not kept for later, so the caller has to register
  // once the main scene is there.
  if (!Story()) return;
  Story()->OnEpisodeComplete.Add(this, [this, handler](const MansionEpisodeData& episode, const ActiveQuestPtr&) {
    // Stored before the handler runs, so that the handler can call ShowEpisodeComplete right away.
    // The handler itself gets the controller's active episode number, which is read separately
    // from the completed one.
    completedEpisodeNo = episode.episodeNo;
    handler({Story()->ActiveEpisodeNo(), episode.IsEndOfArea});
  });
}

void StoryProvider::ShowEpisodeComplete() {
  // Uses the number noted by the listener from ListenToEpisodes; it is 0 until an episode has been
  // completed with that listener in place.
  popups->Show(kEpisodeCompletePopup, {.quickParams = {completedEpisodeNo}});
}

int StoryProvider::GetTotalCompletedTaskID() const { return Story() ? Story()->GetTotalCompletedTaskID() : 0; }

// Here -1 stands for a missing controller, whereas GetTotalCompletedTaskID returns 0 in that case.
int StoryProvider::GetActiveQuest() const { return Story() ? Story()->GetActiveQuest() : -1; }

bool StoryProvider::IsFirstQuestOfGivenQuestIDArea(int quest) const {
  return Story() && Story()->IsFirstQuestOfGivenQuestIDArea(quest);
}

int StoryProvider::GetEpisodeIDOfQuest(int quest) const { return Story() ? Story()->GetEpisodeIDOfQuest(quest) : -1; }

void StoryProvider::HoldQuestSaves() {
  OwedScenes::AcceptCloudLooks();
  quests->HoldSaves();
  // This flag is static, so syncing is turned off even when there is no controller.
  QuestTaskController::canSyncData = false;
}

// Only the quest manager has to be told. QuestTaskController listens to it, and reloads by itself.
void StoryProvider::ReinitQuests() { quests->Reinit(); }
