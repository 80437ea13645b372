#include "game/social/teams/MyTeamInfoPopup.h"

#include "engine/ui/Button.h"

REGISTER(MyTeamInfoPopup);

void MyTeamInfoPopup::Describe(Description<MyTeamInfoPopup>& type) {
  type.Base<OwnTeamPopup>().Call("ClosePopup", &MyTeamInfoPopup::ClosePopup);
}

void MyTeamInfoPopup::ShowPopup(const TeamPtr& TeamDetails) {
  CurrentTeamDetails = TeamDetails;
  SetTeamDataInUI(*TeamDetails);
}
