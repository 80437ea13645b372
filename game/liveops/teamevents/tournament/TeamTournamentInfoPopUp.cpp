#include "game/liveops/teamevents/tournament/TeamTournamentInfoPopUp.h"

#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentStartCheck.h"
#include "game/services/accounts/teams/APIHandler.h"

REGISTER(TeamTournamentInfoPopUp);
REGISTER(TeamTournamentHintPopUp);

void TeamTournamentInfoPopUp::Describe(Description<TeamTournamentInfoPopUp>& type) {
  type.Base<TeamEventInfoPopup>().Call("ClosePopupClickTimeEventStart",
                                       &TeamTournamentInfoPopUp::ClosePopupClickTimeEventStart);
}

void TeamTournamentInfoPopUp::ContinueClick(bool isCloseClick) {
  if (IsClosing()) return;
  if (isCloseClick || !isPlay || !GameUtilities::IsLoggedIn()) return Close();
  TeamTournamentController::StartEvent();
  PlayButtonCLick();
}

// If the player has no team, or one that is too small, closes the popup. The start button would only show a message or
// the list of teams.
void TeamTournamentInfoPopUp::OnEscapePressed() { ContinueClick(!TeamTournamentStartCheck::CanPlayEvent()); }

void TeamTournamentInfoPopUp::PlayButtonCLick() {
  if (!GameUtilities::IsLoggedIn()) return TeamEventEntry::AskToSignIn();
  if (!TeamEventEntry::HasTeam()) {
    TeamEventEntry::AskToJoinTeam();
    return Close();
  }
  if (!TeamTournamentStartCheck::CanPlayEvent()) {
    return TeamEventEntry::SayTeamTooSmall(
        "Team Tournament", "Your team must have at least {0} members to participate in the Team Tournament!",
        TeamTournamentController::RequiredMembers, {this, [this] { Close(); }});
  }
  if (isPlay && TeamTournamentStartCheck::instance) {
    CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
    TeamTournamentStartCheck::instance->UnlockedBtnClick();
  }
  CloseQuietly();
}

void TeamTournamentInfoPopUp::ClosePopupClickTimeEventStart() {
  if (!TeamTournamentStartCheck::CanPlayEvent()) return CloseQuietly();
  if (!isPlay) return;
  if (APIHandler::IsLoadedUsersAndTeams()) return TeamTournamentController::instance->ActivateTeamTournament();
  if (TeamTournamentStartCheck::instance) TeamTournamentStartCheck::instance->UnlockedBtnClick();
}

void TeamTournamentInfoPopUp::CloseQuietly() {
  Data.Callback = {};
  Close();
}
