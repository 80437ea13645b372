#pragma once

#include "game/social/community/PopupView.h"
#include "game/social/teams/TeamViews.h"

// The player's own team at a glance, with leave, and for its leader edit and clear chat.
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
