#pragma once

#include "game/social/teams/OwnTeamPopup.h"

// Shows the player's own team. Opens from the banner of the "my team" tab.
class MyTeamInfoPopup final : public OwnTeamPopup {
 public:
  static void Describe(Description<MyTeamInfoPopup>& type);

  void ShowPopup(const TeamPtr& TeamDetails);
  void ClosePopup() { CloseClick(); }

  TeamPtr CurrentTeamDetails;
};
