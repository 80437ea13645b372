#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/passes/SeasonPassRecords.h"

class SeasonPassRewardCellUI;
class SeasonPassUIPanel;

// The panel's two shows. Both set it back to an earlier snapshot and play up to the present; they grant nothing.
class SeasonPassUIPanelAnimation final : public Component {
 public:
  static void Describe(Description<SeasonPassUIPanelAnimation>& type);

  // After a purchase: the locks fall and the buttons pop.
  void OnPlayPassClaimAnimations();
  // The key that completed a step. Fingers are kept off meanwhile.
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
