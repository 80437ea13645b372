#include "game/liveops/teamevents/TeamEventInfoPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/teams/RandomTeamFinder.h"

REGISTER(TeamEventInfoPopup);

void TeamEventInfoPopup::Describe(Description<TeamEventInfoPopup>& type) {
  using Self = TeamEventInfoPopup;
  type.Base<EventPopup>()
      .Field("ContinueButton", &Self::ContinueButton)
      .Field("StartText", &Self::StartText)
      .Field("EndText", &Self::EndText)
      .Field("SignInBtn", &Self::SignInBtn)
      .Field("ButtonText", &Self::ButtonText)
      .Field("RandomTeamFinder", &Self::RandomTeamFinder)
      .Field("requiredMembers", &Self::requiredMembers)
      .Call("ContinueClick", &Self::ContinueClick)
      .Call("SignInClick", &Self::SignInClick)
      .Call("OnButtonClick_Random", &Self::OnButtonClick_Random);
}

void TeamEventInfoPopup::OnEnabled() {
  SetButton();
  GameDelegates::onUserTeamDataChaged.AddWhileEnabled(this, &TeamEventInfoPopup::SetButton);
}

void TeamEventInfoPopup::SetButton() {
  RandomTeamFinder->SetActive(APIHandler::THIS && GameUtilities::IsLoggedIn() && OwnTeam::IsKnown() &&
                              !TeamEventEntry::HasTeam());
}

void TeamEventInfoPopup::OpenInfoPopup(bool canPlay) {
  // Don't ask the player to sign in for an event that is over.
  const bool isInvited = !GameUtilities::IsLoggedIn() && !IsEventOver();
  isPlay = canPlay && !IsEventOver();
  SignInBtn->SetActive(isInvited);
  ContinueButton->SetActive(!isInvited);
  StartText->SetActive(isPlay || isInvited);
  EndText->SetActive(!isPlay && !isInvited);
  if (isInvited) return;
  if (GameUtilities::IsLoggedIn()) CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  ButtonText->SetTerm(isPlay ? "Play" : "Finished");
}

void TeamEventInfoPopup::SignInClick() {
  if (!IsClosing()) TeamEventEntry::OpenSignIn();
}

void TeamEventInfoPopup::OnButtonClick_Random() {
  if (IsClosing() || TeamEventEntry::HasTeam()) return;
  if (!GameUtilities::IsLoggedIn()) return TeamEventEntry::AskToSignIn();
  Close();
  ::RandomTeamFinder::OnRandomButtonClick(requiredMembers);
}
