#include "game/meta/quests/screens/TimedQuestMapIndicator.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/mansion/MansionProvider.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/screens/TimedTaskPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TimedQuestMapIndicator);

void TimedQuestMapIndicator::Describe(Description<TimedQuestMapIndicator>& type) {
  type.InjectOptional(&TimedQuestMapIndicator::_extendedQuestManager)
      .Inject(&TimedQuestMapIndicator::mansion)
      .Field("Countdown", &TimedQuestMapIndicator::Countdown)
      .Field("Completed", &TimedQuestMapIndicator::Completed);
}

void TimedQuestMapIndicator::OnStart() {
  if (!_extendedQuestManager) return;
  _extendedQuestManager->OnTimedTaskComplete.Add(this, &TimedQuestMapIndicator::OnTimedTaskComplete);
  // Hide the marker during cutscenes. It would float between the speakers.
  Signals::Process().Subscribe<CutsceneSignal>(
      this, [this](const CutsceneSignal& signal) { Object().SetActive(!signal.IsStarted); });
  const auto cutscenes = CutsceneManager::Instance;
  Object().SetActive(!cutscenes || !cutscenes->IsAnyCutsceneRunning());
}

// Hides the marker while the player can't use the room, for example while they choose furniture. Otherwise it would
// cover what they look at.
void TimedQuestMapIndicator::OnUpdate() {
  if (canUseRoom != mansion->CanUseRoom()) Refresh();
}

void TimedQuestMapIndicator::SetTask(ActiveTaskPtr activeTask) {
  _activeTask = std::move(activeTask);
  Refresh();
}

void TimedQuestMapIndicator::OnTimedTaskComplete(int taskId) {
  if (_activeTask && _activeTask->TaskId == taskId) Refresh();
}

void TimedQuestMapIndicator::OnClicked(const Touch& /*touch*/) {
  const auto cutscenes = CutsceneManager::Instance;
  const bool isMapFree = mansion->CanUseRoom() && !(cutscenes && cutscenes->IsAnyCutsceneRunning());
  if (!_activeTask || !isMapFree || PopupManager::Instance->IsAnyPopupOpen()) return;
  Refresh();
  Countdown->IsActive() ? TimedTaskPopup::Open(_activeTask, false) : void(TasksPopup::Open());
}

void TimedQuestMapIndicator::Refresh() {
  // The task's state doesn't change by itself when the countdown is over, but only by this call.
  if (_activeTask && _extendedQuestManager) _extendedQuestManager->RefreshTimedTaskStatus(_activeTask);
  canUseRoom = mansion->CanUseRoom();
  const TaskStateEnum state = _activeTask ? _activeTask->State : TaskStateEnum::Invalid;
  Countdown->SetActive(canUseRoom && state == TaskStateEnum::InCountdown);
  Completed->SetActive(canUseRoom && state == TaskStateEnum::CountdownFinish);
}
