#include "game/social/teams/RandomTeamFinder.h"

#include "engine/objects/Description.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/teams/AboutJoinTeamPopup.h"

REGISTER(RandomTeamFinder);

void RandomTeamFinder::Describe(Description<RandomTeamFinder>& type) {
  type.Call("OnRandomButtonClick", &RandomTeamFinder::OnPressed);
}

void RandomTeamFinder::OnRandomButtonClick(int TeamMemberCount) { JoinClick(AllTeams::GetRandomTeam(TeamMemberCount)); }

void RandomTeamFinder::JoinClick(const TeamPtr& teamDetail) {
  if (!teamDetail) return ToastMessageController::Show("No Team Found");
  AboutJoinTeamPopup::OpenForJoining(teamDetail);
}
