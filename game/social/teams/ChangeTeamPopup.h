#pragma once

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/PopupView.h"
#include "game/social/community/TeamTabClass.h"

// Asks whether the player wants to leave the old team for a new one.
class ChangeTeamPopup final : public PopupView {
 public:
  static inline Ref<ChangeTeamPopup> THIS;

  static void Describe(Description<ChangeTeamPopup>& type);

  void SetData(const TeamPtr& oldteam, const TeamPtr& newteam);
  void YesClick();
  void NoClick() { CloseClick(); }

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { CloseWithTeam(); }

 private:
  Ref<Text> question;
  TeamTabClass oldBadge;
  TeamTabClass newBadge;
  Ref<Button> YesBtn;
  Ref<Button> NoBtn;
  TeamPtr oldTeam;
  TeamPtr newTeam;
};
