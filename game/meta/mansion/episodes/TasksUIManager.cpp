/*
 * Decides which hint a player at levels 2 to 5 in area 1 gets, and keeps the arrow at the play
 * button in step with the panels. Process is the centre: it runs when the main scene has loaded
 * and, below level 3, half a second after a cutscene ends. It reads the step stored under
 * FirstTaskHint, and either points at the task list or turns the arrow on. From then on, the panel
 * events hide and show that arrow.
 */
#include "game/meta/mansion/episodes/TasksUIManager.h"

#include "engine/draw/Particles.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Rect.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/hud/home/MainSceneHintHandler.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/userpanel/UserPanel.h"

REGISTER(TasksUIManager);

namespace {

// These values are written to the store and compared by size, so their numbers and order must stay
// as they are.
enum HintStep { kNotWatched, kWatched, kArrowShown };

constexpr int kFirstTaskLevel = 2;
constexpr int kLastArrowLevel = 5;
constexpr float kListenAfter = 0.3f;
constexpr float kCheckAfter = 0.5f;

}  // namespace

void TasksUIManager::Describe(Description<TasksUIManager>& type) {
  using Self = TasksUIManager;
  type.Inject(&Self::m_mockScoreManager)
      .Inject(&Self::m_signalBus)
      .Inject(&Self::_cutsceneManager)
      .Field("m_mainSceneHintHandler", &Self::m_mainSceneHintHandler)
      .Field("m_nextTaskParticle", &Self::m_nextTaskParticle)
      .Field("PlayButton", &Self::PlayButton)
      .Field("miniGameBtn", &Self::miniGameBtn)
      .Call("AfterPerformTaskGenerate", &Self::AfterPerformTaskGenerate);
}

void TasksUIManager::OnEnabled() {
  for (Event<>* const opened : {&GameDelegates::onUIPanelOpen, &UserPanel::userPanelOpenAction}) {
    opened->AddWhileEnabled(this, &TasksUIManager::HidePlayButtonArrowHint);
  }
  for (Event<>* const closed : {&GameDelegates::onUIPanelClose, &UserPanel::userPanelCloseAction}) {
    closed->AddWhileEnabled(this, &TasksUIManager::ShowPlayButtonArrowHint);
  }
}

void TasksUIManager::OnStart() {
  if (!Instance) Instance = this;
  m_signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, &TasksUIManager::Process);
  m_signalBus->Subscribe(this, &TasksUIManager::ShowTaskFloater);
}

void TasksUIManager::Process() {
  if (_cutsceneManager->IsAnyCutsceneRunning() || MyDB::GetIntData(DBKeys::ActiveAreaNo) != 1) return;
  const int level = m_mockScoreManager->GetLevel();
  if (level < kFirstTaskLevel || level > kLastArrowLevel) return;
  // The stored step matters at level 2 only. At levels 3 to 5 the arrow comes on each time Process
  // gets this far.
  if (level == kFirstTaskLevel) {
    // The game may have been closed during the first task's scene. The task is paid then, and the player has no star
    // for another one, so don't point at the task list.
    if (QuestTaskController::UniqueTaskNo() > 0) SkipFirstTaskHint();
    // Read the step after SkipFirstTaskHint, which may just have raised it from 0 to 1.
    const int step = MyDB::GetIntData(FirstTaskHint);
    if (!MyDB::HasKey(DBKeys::GameStartFirstTime) || step > kWatched) return;
    if (step == kNotWatched) return PointAtFirstTask();
    MyDB::SETDATA(FirstTaskHint, int(kArrowShown));
  }
  // Set this first, or the call below returns before it creates the arrow.
  _isPlayButtonHintActive = true;
  ShowPlayButtonArrowHint();
}

void TasksUIManager::SkipFirstTaskHint() {
  // Raise the step from 0 only. A stored 2 would otherwise fall back to 1, and the arrow would
  // count as not yet shown.
  if (MyDB::GetIntData(FirstTaskHint) == kNotWatched) MyDB::SETDATA(FirstTaskHint, int(kWatched));
}

void TasksUIManager::PointAtFirstTask() {
  m_mainSceneHintHandler->ShowTaskPopupHint();
  // Start listening a little later. This function may be called while the opening scene ends, and only the end of the
  // first task's scene counts.
  m_signalBus->Unsubscribe(this, &TasksUIManager::SetTutorialWatchedState);
  // A second call within 0.3 seconds would leave two timers, and so two subscriptions. This stops
  // the waiting timer, and the line above removes a subscription that was already made.
  Tween::KillAll(this);
  Tween::After(this, kListenAfter, [this] { m_signalBus->Subscribe(this, &TasksUIManager::SetTutorialWatchedState); });
}

void TasksUIManager::SetTutorialWatchedState(const CutsceneSignal& baseSignal) {
  if (baseSignal.IsStarted) return;
  MyDB::SETDATA(FirstTaskHint, int(kWatched));
  // Stop listening after the first end. A later cutscene would otherwise write 1 over a stored 2.
  m_signalBus->Unsubscribe(this, &TasksUIManager::SetTutorialWatchedState);
}

void TasksUIManager::ShowTaskFloater(const CutsceneSignal& baseSignal) {
  if (baseSignal.IsStarted) return;
  TaskGoalsPort::Get().CountTeamQuestTask();
  Run(WaitAndCheck());
}

Routine TasksUIManager::WaitAndCheck() {
  // SetTutorialWatchedState listens to the same signal. The wait lets it store its step before
  // Process reads it, whichever of the two is called first.
  co_await Seconds(kCheckAfter);
  if (m_mockScoreManager->GetLevel() < _levelCountToAutoOpentaskPopup) Process();
}

void TasksUIManager::ShowPlayButtonArrowHint() {
  // The bottom area comes back on every call, even if no arrow is due, because closing a panel
  // also leads here.
  if (SceneButtonsUI::Instance) SceneButtonsUI::Instance->SetActiveBottomArea(true);
  if (!_isPlayButtonHintActive) return;
  // The target is chosen once, when the arrow is created. Later calls reuse the arrow, even if
  // miniGameBtn has been switched on or off since.
  if (!_arrow) {
    const Rect& target = miniGameBtn && miniGameBtn->Object().IsActiveInTree() ? *miniGameBtn : *PlayButton;
    _arrow = PointerArrow::Create(target, PointerArrow::Direction::Down);
  }
  _arrow->Object().SetActive(true);
}

void TasksUIManager::HidePlayButtonArrowHint() {
  // The hint stays active while the arrow is hidden, so the next closed panel shows it again.
  if (_arrow) _arrow->Object().SetActive(false);
}

void TasksUIManager::AfterPerformTaskGenerate() {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->BlockUiInteraction(false, 0);
  if (m_nextTaskParticle) m_nextTaskParticle->Play();
  NewTaskGenerate.Raise();
}
