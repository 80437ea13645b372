#pragma once

#include "game/social/teams/OwnTeamPopup.h"

// Behind the banner beside the chat. It finds the team by itself.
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
