#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Event.h"
#include "game/shell/widgets/VerticleRecyclableScrollView.h"

class SeasonPassRewardCellUI;
struct SeasonPassPanelUIData;

// The steps of the current pass, from left to right.
class SeasonPassRewardsVerticleRecyclableScrollView final : public VerticleRecyclableScrollView {
 public:
  static void Describe(Description<SeasonPassRewardsVerticleRecyclableScrollView>& type);

  // Anew after a change of pass.
  void InitializeScrollView() override;
  void SnapToZero();
  // The latest step that is reached comes into view, with the one before it.
  void SnapToCurrentOpenLevel(const SeasonPassPanelUIData& shown, float seconds = 0);
  // Rewards may wait further left than the latest steps. Once there is nothing to take in sight, the first of them
  // comes.
  void ShowWaitingReward(float seconds = 0);
  // Told of each cell that is given a step. Written as for Event.
  template <class O, class F>
  void RegisterCellTransferAction(const O& owner, F action) {
    cellTransferAction.Add(owner, action);
  }
  void UnregisterCellTransferAction(Owner owner) { cellTransferAction.RemoveAll(owner); }

  std::vector<Ref<SeasonPassRewardCellUI>> cellRewardViews;

 private:
  void InitializeScrollStartPosition() override;
  int GetListCount() const override;
  void SetCell(Rect& cell, int index) override;
  // Counted from 0, which is the reward before the first key.
  float StartOf(int step) const;
  bool IsInSight(int step) const;
  void MoveTo(float offset, float seconds);

  Event<Rect&, int> cellTransferAction;
  Tween firstSnap;
};
