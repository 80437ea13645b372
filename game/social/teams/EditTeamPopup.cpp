#include "game/social/teams/EditTeamPopup.h"

#include "game/social/teams/CreateTeamPanel.h"

REGISTER(EditTeamPopup);

void EditTeamPopup::Describe(Description<EditTeamPopup>& type) {
  type.Base<PopupView>().Field("form", &EditTeamPopup::form).Call("HidePopup", &EditTeamPopup::HidePopup);
}

void EditTeamPopup::OnPopupOpen() {
  form->isModifiedTeam = true;
  form->Show();
}
