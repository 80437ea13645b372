#pragma once

#include "game/social/community/PopupView.h"
#include "game/social/teams/TeamViews.h"

// The base of the popups that show the player's own team. It has a button to leave the team, and for the leader buttons
// to edit the team and to clear its chat.
class OwnTeamPopup : public PopupView {
 public:
  static void Describe(Description<OwnTeamPopup>& type);

  void LeaveClick();
  void ChangeClick();
  void ClearChatHistoryClick();

  void OnEnabled() override { CloseWithTeam(); }

 protected:
  void SetTeamDataInUI(const TeamDetail& team);

 private:
  AboutTeam aboutTeam;
  Ref<Button> EditBtn;
  Ref<Button> LeaveBtn;
  Ref<Button> ClearChatBtn;
};
