#pragma once

#include "engine/objects/Component.h"

class Text;

// A chest on the star bar of the team quest's board.
class TeamQuestRewardChestUI final : public Component {
 public:
  enum class State { InProgress, Claim, Claimed };

  static void Describe(Description<TeamQuestRewardChestUI>& type);

  void SetTargetScore(int score);
  void SetState(State state);

  // The chest's place on the bar, from 0 to 1.
  float targetFillAmount = 0;
  int targetScore = 0;

 private:
  Ref<Text> targetText;
  // Only one of these three is shown, depending on the chest's state. Each has a picture of the chest.
  Ref<GameObject> inProgressObjectParent;
  Ref<GameObject> claimObjectParent;
  Ref<GameObject> claimedObjectParent;
};
