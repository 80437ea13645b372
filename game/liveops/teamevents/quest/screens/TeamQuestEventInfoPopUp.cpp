/*
 * Decides where the popup leads: to the sign-in, to waiting rewards, to the list of teams or to
 * the board. The play button goes through its checks in a fixed order, and the first one that
 * applies ends the call. If none applies, it starts the event and leaves through the same path as
 * the close button, which opens the board.
 */
#include "game/liveops/teamevents/quest/screens/TeamQuestEventInfoPopUp.h"

#include "engine/objects/Description.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/quest/TeamQuestEventStartCheck.h"

REGISTER(TeamQuestEventInfoPopUp);
REGISTER(TeamQuestHintPopUp);

namespace {

int MembersForQuest() { return TeamQuestEventStartCheck::instance->TeamMemeberRequired(); }

}  // namespace

void TeamQuestEventInfoPopUp::Describe(Description<TeamQuestEventInfoPopUp>& type) {
  type.Base<TeamEventInfoPopup>().Field("continueButtonText", &TeamQuestEventInfoPopUp::continueButtonText);
}

void TeamQuestEventInfoPopUp::OnPopupOpen() {
  TeamEventInfoPopup::OnPopupOpen();
  ShowPanel();
}

void TeamQuestEventInfoPopUp::ShowPanel() {
  // This also runs when the event ends while the popup is open, so the button can change from
  // "Play" to "Continue".
  const bool isRunning = TeamQuestEvent::Instance->IsActiveAndRunning();
  OpenInfoPopup(isRunning);
  continueButtonText->SetTerm(isRunning ? "Play" : "Continue");
  // Opening the popup while the event isn't running doesn't count as having shown it.
  if (isRunning) TeamQuestController::MarkPanelShown();
}

void TeamQuestEventInfoPopUp::OnButtonClick_Play() {
  if (IsClosing() || !TeamQuestController::Instance) return;
  if (!GameUtilities::IsLoggedIn()) return TeamEventEntry::AskToSignIn();
  // Rewards come first. On a device that has never shown this popup, or after leaving the team, players can reach their
  // rewards only from here.
  if (TeamQuestEvent::Instance->IsAnyRewardCollectionPending()) {
    Close();
    return TeamQuestController::Instance->OpenMainPopUp();
  }
  if (!TeamEventEntry::HasTeam()) {
    Close();
    return TeamEventEntry::AskToJoinTeam();
  }
  if (!TeamEventEntry::HasTeamOf(MembersForQuest())) {
    // The popup stays open behind this message and closes through the callback.
    return TeamEventEntry::SayTeamTooSmall("Team Quest", TeamQuestController::kTeamTooSmall, MembersForQuest(),
                                           {this, [this] { Close(); }});
  }
  TeamQuestController::StartEvent();
  // Closes the popup, then opens the board if the event is running and the team has enough
  // members.
  OnCloseClick();
}

void TeamQuestEventInfoPopUp::ContinueClick(bool isCloseClick) {
  if (!isCloseClick) return OnButtonClick_Play();
  // Signed-out players can close this popup with the close button, but not with the back key.
  GameUtilities::IsLoggedIn() ? OnCloseClick() : Close();
}

void TeamQuestEventInfoPopUp::OnCloseClick() {
  if (IsClosing() || !GameUtilities::IsLoggedIn()) return;
  Close();
  // Checked again here because the close button and the back key come straight to this method,
  // without the checks of OnButtonClick_Play.
  if (!TeamQuestEvent::Instance->IsActiveAndRunning() || !TeamQuestController::Instance) return;
  if (TeamEventEntry::HasTeamOf(MembersForQuest())) TeamQuestController::Instance->OnButtonClick_Play();
}
