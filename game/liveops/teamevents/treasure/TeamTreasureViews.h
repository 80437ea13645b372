#pragma once

#include <vector>

#include "game/liveops/teamevents/TeamMemberRow.h"

class Animator;

// A member's row: a place has its prize only for one who may open chests.
class TeamTreasure_LBUserDetails final : public TeamMemberRow {
  std::optional<ItemAmountPair> RewardOf(int index, int score) const override;
};

// A chest on its raft (teamevents/chest).
// Fields: RewardAmountText, BoxAnimator, CloseBox, OpenBox, RightTick, OpenButton, rays, FillerAmount.
class TeamTreasureGiftBox final : public Component {
 public:
  static void Describe(Description<TeamTreasureGiftBox>& type);

  void Show(int goalScore, bool unlocked, bool claimed);
  // The lid pops, and the treasure rises.
  void PlayOpening();
  const GameObject& Box() const { return *CloseBox; }

  // The box's place on the bar, from 0 to 1.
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
