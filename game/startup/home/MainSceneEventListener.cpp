/*
 * Turns cutscene signals into locks on the popup queue, and passes completed episodes on to
 * StoryPort. Cutscene signals are received from the start, while the episode subscription waits in
 * a routine until the quests and the area data are ready. `runningCutscenes` tracks the cutscenes
 * still open, so that destruction can release their locks.
 */
#include "game/startup/home/MainSceneEventListener.h"

#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/MansionPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(MainSceneEventListener);

namespace {

constexpr char kQueueLock[] = "cutscene";

}  // namespace

void MainSceneEventListener::Describe(Description<MainSceneEventListener>& type) {
  type.Inject(&MainSceneEventListener::_popupManager);
}

void MainSceneEventListener::OnStart() {
  CutscenePort::Get().ListenToCutscenes({this, &MainSceneEventListener::OnCutsceneSignal});
  Run(ListenWhenReady());
}

// Reports the end of cutscenes that are deleted together with the scene, because they don't report it themselves. This
// unlocks the popup queue.
void MainSceneEventListener::OnDestroyed() {
  while (_popupManager && runningCutscenes > 0) OnCutsceneSignal(false);
}

Routine MainSceneEventListener::ListenWhenReady() {
  co_await Until([] { return StoryPort::Get().IsQuestControllerReady() && MansionPort::Get().IsAreaDataReady(); });
  StoryPort::Get().ListenToEpisodes({this, &MainSceneEventListener::OnEpisodeComplete});
}

void MainSceneEventListener::OnCutsceneSignal(bool isStarted) {
  // Stops at 0 if an end arrives without a start. At -1, the next start would only bring the count
  // back to 0, and OnDestroyed would then miss that running cutscene and leave its lock in place.
  runningCutscenes = std::max(runningCutscenes + (isStarted ? 1 : -1), 0);
  if (isStarted) return _popupManager->AddQueueLock(kQueueLock);
  _popupManager->RemoveQueueLock(kQueueLock);
}

void MainSceneEventListener::OnEpisodeComplete(const StoryPort::CompletedEpisode& episode) {
  DebugClass::DebugErrorMessage("OnEpisodeComplete Action : ", episode.activeEpisodeNo);
  DebugClass::DebugErrorMessage(episode.isEndOfArea ? "ItsEndOfArea" : "ItsNotEnd");
  StoryPort::Get().ShowEpisodeComplete();
}
