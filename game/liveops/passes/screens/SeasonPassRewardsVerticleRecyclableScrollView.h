#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Event.h"
#include "game/shell/widgets/VerticleRecyclableScrollView.h"

class SeasonPassRewardCellUI;
struct SeasonPassPanelUIData;

// The list with the steps of the current pass, from left to right.
class SeasonPassRewardsVerticleRecyclableScrollView final : public VerticleRecyclableScrollView {
 public:
  static void Describe(Description<SeasonPassRewardsVerticleRecyclableScrollView>& type);

  // Call this again when another pass has become the current one.
  void InitializeScrollView() override;
  void SnapToZero();
  // Scrolls to the latest reached step, so that the step before it is at the left edge.
  void SnapToCurrentOpenLevel(const SeasonPassPanelUIData& shown, float seconds = 0);
  // If no reward that can be claimed is in sight, scrolls to the first one. It may be further left than the latest
  // steps.
  void ShowWaitingReward(float seconds = 0);
  // Calls the action whenever a cell gets another step. Takes an owner and a function, like Event::Add.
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
  // These two count steps from 0. Step 0 is the initial one, which needs no key.
  float StartOf(int step) const;
  bool IsInSight(int step) const;
  void MoveTo(float offset, float seconds);

  Event<Rect&, int> cellTransferAction;
  Tween firstSnap;
};
