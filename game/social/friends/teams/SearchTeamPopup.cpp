#include "game/social/friends/teams/SearchTeamPopup.h"

REGISTER(SearchTeamPopup);

void SearchTeamPopup::Describe(Description<SearchTeamPopup>& type) {
  type.Base<PopupView>().Call("ClosePopup", &SearchTeamPopup::ClosePopup);
}
