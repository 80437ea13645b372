#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/social/community/OwnTeam.h"

class Text;

// Locks the teams in the community popup until the player has reached a certain level.
class TeamFunctionlityOnLevel final : public Component {
 public:
  static void Describe(Description<TeamFunctionlityOnLevel>& type);

  void InitializeFunctionality();
  bool IsUnlockedTeamFunctionality() const;

  void OnEnabled() override { InitializeFunctionality(); }

  int TeamUnlockLevel = OwnTeam::kUnlockLevel;
  std::vector<Ref<Text>> UnlockLevelText;
  Ref<GameObject> lockedTabButton;
};
