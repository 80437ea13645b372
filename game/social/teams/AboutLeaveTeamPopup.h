#pragma once

#include "game/social/teams/OwnTeamPopup.h"

// Shows the player's own team, which the popup finds itself. Opens from the team's banner beside the chat.
class AboutLeaveTeamPopup final : public OwnTeamPopup {
 public:
  static inline Ref<AboutLeaveTeamPopup> THIS;

  static void Describe(Description<AboutLeaveTeamPopup>& type);

  void Show() override;
  void UpdatePopup() override;
  void SetData(const TeamPtr& teamDetail);

  void OnCreated() override { THIS = this; }
  void OnPopupOpen() override { Show(); }

  TeamPtr teamdetail;

 private:
  void Refresh();
};
