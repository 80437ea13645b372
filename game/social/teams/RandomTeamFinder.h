#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/TeamDetail.h"

// Opens one of the teams that the player could join, picked by chance.
class RandomTeamFinder final : public Component {
 public:
  static void Describe(Description<RandomTeamFinder>& type);

  // Among the teams with more than so many members.
  static void OnRandomButtonClick(int TeamMemberCount);
  static void JoinClick(const TeamPtr& teamDetail);

 private:
  void OnPressed(int TeamMemberCount) { OnRandomButtonClick(TeamMemberCount); }
};
