/*
 * Shows either an invitation or the end of the cycle, depending on one flag. The flag comes from
 * the quest's state on opening and on cycle events, or from the caller of ShowPanel. RefreshUI
 * stores it, so the button acts on what the player currently sees.
 */
#include "game/liveops/lava/FrozenQuestInfoPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"

REGISTER(FrozenQuestInfoPopUp);

namespace {

bool IsCycleOpen() {
  return FrozenQuestEvent::Instance->frozenQuestEventState == FrozenQuestEventState::READY_TO_START_EVENT;
}

}  // namespace

void FrozenQuestInfoPopUp::Describe(Description<FrozenQuestInfoPopUp>& type) {
  using Self = FrozenQuestInfoPopUp;
  type.Base<EventPopup>()
      .Field("eventStartText", &Self::eventStartText)
      .Field("eventOverText", &Self::eventOverText)
      .Field("buttonTxt", &Self::buttonTxt)
      .Call("OnButtonClick_Play", &Self::OnButtonClick_Play);
}

void FrozenQuestInfoPopUp::OnCreated() {
  FrozenQuestPopup::OnCreated();
  FrozenQuestEvent::onFrozenQuestTimerFinished.Add(this, &FrozenQuestInfoPopUp::FollowCycle);
  FrozenQuestEvent::onFrozenQuestTimersReset.Add(this, &FrozenQuestInfoPopUp::FollowCycle);
}

// The cycle may end while the popup is open, and the next one may begin. If the player has just joined, the popup is
// about to close and stays as it is.
void FrozenQuestInfoPopUp::FollowCycle() {
  if (!FrozenQuestEvent::Record().HasJoined()) RefreshUI(IsCycleOpen());
}

void FrozenQuestInfoPopUp::OnPopupOpen() {
  FrozenQuestPopup::OnPopupOpen();
  RefreshUI(IsCycleOpen());
}

// This overload also reports the event as complete when the player cannot play; the one with a
// callback does not.
void FrozenQuestInfoPopUp::ShowPanel(bool canPlay) {
  if (!canPlay) FrozenQuestController::EventComplete();
  RefreshUI(canPlay);
}

void FrozenQuestInfoPopUp::ShowPanel(Callback<> actionToCallOnPanelClose, bool canPlay) {
  actionToCallOnClose = std::move(actionToCallOnPanelClose);
  RefreshUI(canPlay);
}

void FrozenQuestInfoPopUp::OnClose() {
  // The member is emptied before the call, so a callback runs at most once, even if it leads back
  // here.
  std::exchange(actionToCallOnClose, {})();
  FrozenQuestPopup::OnClose();
}

void FrozenQuestInfoPopUp::RefreshUI(bool canPlay) {
  m_canPlay = canPlay;
  eventStartText->SetActive(canPlay);
  eventOverText->SetActive(!canPlay);
  buttonTxt->SetTerm(canPlay ? "Play" : "Finished");
}

void FrozenQuestInfoPopUp::OnButtonClick_Play() {
  // Ignores further taps while the popup is closing, which would otherwise start matchmaking
  // twice.
  if (IsClosing()) return;
  FrozenQuestController::StartEvent();
  // Drops this callback before matchmaking and closing; actionToCallOnClose is separate and stays
  // set.
  Data.Callback = {};
  if (m_canPlay) FrozenQuestController::Instance->OnCheckForNewMatchmaking();
  Close();
}
