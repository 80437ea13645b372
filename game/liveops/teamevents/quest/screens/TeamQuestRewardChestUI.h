#pragma once

#include "engine/objects/Component.h"

class Text;

// A chest on the team's star bar.
class TeamQuestRewardChestUI final : public Component {
 public:
  enum class State { InProgress, Claim, Claimed };

  static void Describe(Description<TeamQuestRewardChestUI>& type);

  void SetTargetScore(int score);
  void SetState(State state);

  // The share of the bar at which it stands.
  float targetFillAmount = 0;
  int targetScore = 0;

 private:
  Ref<Text> targetText;
  // Each with its picture of the chest, and its button.
  Ref<GameObject> inProgressObjectParent;
  Ref<GameObject> claimObjectParent;
  Ref<GameObject> claimedObjectParent;
};
