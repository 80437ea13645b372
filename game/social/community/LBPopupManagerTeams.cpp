/*
 * Fills the team and player popups with their records and starts the leaving of a team. A popup
 * may not exist yet when its data is set, so the fill routines wait frame by frame for its THIS.
 * Three of the setters share `routine`: a new fill stops the old one, so a late load cannot
 * overwrite newer data.
 */
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/AboutLeaveTeamPopup.h"
#include "game/social/teams/AboutUserPopup.h"
#include "game/social/teams/ChangeTeamPopup.h"
#include "game/social/teams/LeaveCurrentTeam.h"
#include "game/social/teams/TeamMembership.h"

namespace {

// Fills in the same step if the popup already exists. Otherwise waits until it does, or until the
// routine is stopped.
template <class Popup, class Record>
Routine FillWhenThere(Record record) {
  while (!Popup::THIS) co_await NextFrame();
  Popup::THIS->SetData(record);
}

Routine WaitForChangeTeamPopup(TeamPtr team) {
  while (!ChangeTeamPopup::THIS) co_await NextFrame();
  // The player's own team is read after the wait, so it is the present one and not that of the
  // time of the call.
  ChangeTeamPopup::THIS->SetData(OwnTeam::Find(), team);
}

// `team` must not be null. The callback ignores its result, so the popup is filled even if the
// members could not be loaded.
Routine LoadAndFillTeamInfo(TeamPtr team) {
  const Promise<> loaded;
  const Callback<bool> done(Forever(), [loaded] { loaded.Resolve(); });
  LoadTeamUsersFromFirebase::Instance->LoadUsersData(TeamMembership::IdsOf(*team), done);
  co_await loaded;
  co_await FillWhenThere<AboutJoinTeamPopup>(team);
}

}  // namespace

// Not held in `routine`, so the other setters do not stop it.
void LBPopupManager::SetDataChangeTeamPopup(TeamPtr teamDetail) { Run(WaitForChangeTeamPopup(std::move(teamDetail))); }

void LBPopupManager::SetDataAboutJoinTeamPopup(TeamPtr teamDetail) {
  routine.Stop();
  // The popup stays in memory after closing. Without this, it would show its last team while the members load.
  if (AboutJoinTeamPopup::THIS) AboutJoinTeamPopup::THIS->SetData(teamDetail);
  routine = Run(LoadAndFillTeamInfo(std::move(teamDetail)));
}

void LBPopupManager::SetDataAboutLeaveTeamPopup(TeamPtr teamDetail) {
  routine.Stop();
  routine = Run(FillWhenThere<AboutLeaveTeamPopup>(std::move(teamDetail)));
}

void LBPopupManager::SetDataAboutUserPopup(UserPtr userDetail) {
  routine.Stop();
  ShowHideOperation(SelectPopup::AboutUserPopup, true);
  routine = Run(FillWhenThere<AboutUserPopup>(std::move(userDetail)));
}

// Unlike SetDataAboutJoinTeamPopup, fills the popup once and does not load the members.
void LBPopupManager::ViewOwnTeam(TeamPtr team) {
  WhichPopupOn(SelectPopup::AboutJoinTeamPopup, false);
  if (AboutJoinTeamPopup::THIS) AboutJoinTeamPopup::THIS->SetData(team);
}

void LBPopupManager::LeaveTeam(TeamPtr newTeam) {
  const std::string teamId = CurrentUser::User()->TeamID;
  // `leaving` is true while an earlier call still runs, so a double click leaves once. Asking to
  // join the present team also does nothing.
  if (PlayerTexts::IsBlank(teamId) || leaving || (newTeam && newTeam->TeamID == teamId)) return;
  leaving = Run(LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided(std::move(newTeam)));
}
