#pragma once

#include <vector>

#include "engine/time/Tween.h"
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

  std::vector<Ref<SeasonPassRewardCellUI>> cellRewardViews;

 private:
  void InitializeScrollStartPosition() override;
  int GetListCount() const override;
  void SetCell(Rect& cell, int index) override;
  void MoveTo(float offset, float seconds);

  Tween firstSnap;
};
