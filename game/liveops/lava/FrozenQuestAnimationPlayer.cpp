#include "game/liveops/lava/FrozenQuestAnimationPlayer.h"

#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"
#include "game/liveops/panel/EventOutcomes.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(FrozenQuestAnimationPlayer);

void FrozenQuestAnimationPlayer::OnCreated() {
  PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(this, &FrozenQuestAnimationPlayer::JoinSessionStart);
  // A run's time may end under his eyes.
  FrozenQuestEvent::onFrozenQuestTimerFinished.Add(this, [this] {
    const Ref<FrozenQuestAnimationPlayer> player(this);
    EventOutcomes::Instance->TellHere([player] { return player && player->IsResultToTell(); },
                                      [player] { player->OnPlayAnimation({}); });
  });
}

bool FrozenQuestAnimationPlayer::CheckForAnimationPlay() {
  switch (FrozenQuestEvent::Instance->frozenQuestEventState) {
    case FrozenQuestEventState::READY_TO_START_EVENT:
      return offeredCycle != FrozenQuestEvent::Record().frozenQuestStartTime;
    case FrozenQuestEventState::EVENT_ONGOING: return FrozenQuestEvent::CanPlayLevelProgressAnimation(false);
    case FrozenQuestEventState::EVENT_RESULT_DECLARED: return true;
    default: return false;
  }
}

bool FrozenQuestAnimationPlayer::MayOpen() const {
  return CheckForAnimationPlay() && !FrozenQuestEventTimer::NeedsSignIn() && !TimeCheck::IsTimeMismatchFound();
}

bool FrozenQuestAnimationPlayer::IsResultToTell() const {
  return FrozenQuestEvent::Instance->frozenQuestEventState == FrozenQuestEventState::EVENT_RESULT_DECLARED && MayOpen();
}

void FrozenQuestAnimationPlayer::JoinSessionStart() {
  if (!MayOpen()) return;
  const auto open = [this] {
    OnPlayAnimation({PopUpAutoOpenManager::Instance.Get(), &PopUpAutoOpenManager::OpenNextPanel});
  };
  const AutoOpenData entry(Callback<>(this, open));
  // What came of it is told before what else may begin.
  IsResultToTell() ? PopUpAutoOpenManager::Instance->InsertInFront(entry)
                   : PopUpAutoOpenManager::Instance->InsertInQueue(entry);
}

void FrozenQuestAnimationPlayer::OnPlayAnimation(Callback<> actionToCallOnAnimationOver) {
  if (CheckForAnimationPlay() && !IsFrozenQuestPanelsOn()) {
    offeredCycle = FrozenQuestEvent::Record().frozenQuestStartTime;
    FrozenQuestController::Instance->OnButtonClick_Play();
  }
  RunAlways(WaitForAnimationOver(std::move(actionToCallOnAnimationOver)));
}

bool FrozenQuestAnimationPlayer::IsFrozenQuestPanelsOn() {
  static constexpr const char* kPanels[] = {"FrozenQuestInfoPopUp", "FrozenQuestMatchmakingPopUp",
                                            "FrozenQuestMainPopUp", "FrozenQuestResultPopUp", "RibbonRewardScreen"};
  return std::ranges::any_of(kPanels, [](const char* name) { return PopupManager::Instance->IsOpen(name); });
}

Routine FrozenQuestAnimationPlayer::WaitForAnimationOver(Callback<> then) {
  constexpr float checkWait = 0.2f;
  while (IsFrozenQuestPanelsOn()) co_await RealSeconds(checkWait);
  then();
}
