#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/TeamDetail.h"

// Opens a random team that the player could join.
class RandomTeamFinder final : public Component {
 public:
  static void Describe(Description<RandomTeamFinder>& type);

  // Chooses from the teams that have more than `TeamMemberCount` members.
  static void OnRandomButtonClick(int TeamMemberCount);
  static void JoinClick(const TeamPtr& teamDetail);

 private:
  void OnPressed(int TeamMemberCount) { OnRandomButtonClick(TeamMemberCount); }
};
