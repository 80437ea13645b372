#include "game/social/community/LBPopupManager.h"

void LBPopupManager::SetDataChangeTeamPopup(TeamPtr /*teamDetail*/) {}

void LBPopupManager::SetDataAboutJoinTeamPopup(TeamPtr /*teamDetail*/) {}

void LBPopupManager::SetDataAboutLeaveTeamPopup(TeamPtr /*teamDetail*/) {}

void LBPopupManager::SetDataAboutUserPopup(UserPtr /*userDetail*/) {}

void LBPopupManager::ViewOwnTeam(TeamPtr /*team*/) { WhichPopupOn(SelectPopup::AboutJoinTeamPopup, false); }

void LBPopupManager::LeaveTeam(TeamPtr /*newTeam*/) {}
