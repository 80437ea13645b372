#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/passes/SeasonPassRecords.h"

class SeasonPassRewardCellUI;
class SeasonPassUIPanel;

// The two animations of the passes' panel. Both first set the panel back to an earlier state, and then lead to the
// present one. They pay nothing.
class SeasonPassUIPanelAnimation final : public Component {
 public:
  static void Describe(Description<SeasonPassUIPanelAnimation>& type);

  // Celebrates a purchase: the locks open, and the claim buttons pop up.
  void OnPlayPassClaimAnimations();
  // Shows how the last key has completed a step. Blocks the player's input until the end.
  void OnPlayKeyClaimAnimation();
  void Stop();

  void OnDisabled() override { Stop(); }

 private:
  using Snapshot = SeasonPassPanelUIData;

  Routine Celebrate();
  Routine ReplayKey(Snapshot keyMinusData, Snapshot defaultData);
  Routine OnKeyAnimationOver(Snapshot keyMinusData, Snapshot defaultData);
  void OnAnimationOver();
  std::vector<Ref<SeasonPassRewardCellUI>> AllCells() const;
  Ref<SeasonPassRewardCellUI> CellOfStep(int number) const;

  Ref<SeasonPassUIPanel> seasonPassUIPanel;
  Running s1;
  bool blocksInput = false;
};
