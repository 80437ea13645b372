#pragma once

#include <vector>

#include "game/liveops/teamevents/TeamMemberRow.h"

class Animator;

// A member's row in the treasure. It shows the prize for the rank only if the member has enough points to open chests.
// After the event's end, it shows only prizes that are paid.
class TeamTreasure_LBUserDetails final : public TeamMemberRow {
  std::optional<ItemAmountPair> RewardOf(int index, int score) const override;
};

// A chest on its raft (template teamevents/chest).
class TeamTreasureGiftBox final : public Component {
 public:
  static void Describe(Description<TeamTreasureGiftBox>& type);

  void Show(int goalScore, bool unlocked, bool claimed);
  // Plays the animation of the opening chest.
  void PlayOpening();
  const GameObject& Box() const { return *CloseBox; }

  // The chest's place on the bar, from 0 to 1.
  float FillerAmount = 0;
  bool isUnlocked = false;
  bool isClaimed = false;

 private:
  Ref<Text> RewardAmountText;
  Ref<Animator> BoxAnimator;
  Ref<GameObject> CloseBox;
  Ref<GameObject> OpenBox;
  Ref<GameObject> RightTick;
  Ref<GameObject> OpenButton;
  Ref<GameObject> rays;
};
