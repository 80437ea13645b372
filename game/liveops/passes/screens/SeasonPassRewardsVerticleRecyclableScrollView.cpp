/*
 * Lays out the steps of the current pass along the x axis, and scrolls to the step that matters to
 * the player. The base class owns the cells and asks for the number of steps and the content of a
 * cell; both are read from the controller's current pass. Scrolling turns a step into an offset
 * with StartOf and then goes through MoveTo.
 */
#include "game/liveops/passes/screens/SeasonPassRewardsVerticleRecyclableScrollView.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/liveops/passes/SeasonPassClaims.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"

REGISTER(SeasonPassRewardsVerticleRecyclableScrollView);

namespace {

using PassStepList = SeasonPassRewardsVerticleRecyclableScrollView;

const std::vector<SeasonPassRewardTargetData>& CurrentPassSteps() {
  return SeasonPassController::instance->CurrentPassData().seasonPassRewardTargetDatas;
}

}  // namespace

void PassStepList::Describe(Description<PassStepList>& type) { type.Base<VerticleRecyclableScrollView>(); }

void PassStepList::InitializeScrollView() {
  VerticleRecyclableScrollView::InitializeScrollView();
  cellRewardViews.clear();
  for (const Ref<Rect>& cell : cells) {
    // The size of cellRewardViews is the index of this cell here. With 8 cells and 5 steps, the
    // first 5 are active and the last 3 are hidden.
    cell->Object().SetActive(std::ssize(cellRewardViews) < GetListCount());
    cellRewardViews.push_back(cell->Object().Get<SeasonPassRewardCellUI>());
  }
}

void PassStepList::InitializeScrollStartPosition() {
  constexpr float kSettleSeconds = 0.2f;
  VerticleRecyclableScrollView::InitializeScrollStartPosition();
  // Stops a snap that is still pending from an earlier start, so that only the newest one moves
  // the list.
  firstSnap.Kill();
  firstSnap = Tween::After(this, kSettleSeconds, [this] {
    SnapToCurrentOpenLevel(SeasonPassUIPanel::ShownData());
    ShowWaitingReward();
  });
}

int PassStepList::GetListCount() const { return int(CurrentPassSteps().size()); }

void PassStepList::SetCell(Rect& cell, int index) {
  cell.Object().SetName(Concat("step", index + 1));
  cell.Object().Get<SeasonPassRewardCellUI>()->OnInitializeRewardCellUI(CurrentPassSteps()[index], index);
  // Raised last, so that listeners find the cell already showing its new step.
  cellTransferAction.Raise(cell, index);
}

void PassStepList::SnapToZero() { MoveTo(0, 0); }

void PassStepList::SnapToCurrentOpenLevel(const SeasonPassPanelUIData& shown, float seconds) {
  // If the next step to reach is 5, the latest reached one is 4, and step 3 goes to the left edge.
  MoveTo(StartOf(shown.nextSeasonPassRewardIndex - 2), seconds);
}

void PassStepList::ShowWaitingReward(float seconds) {
  const SeasonPassController& passes = *SeasonPassController::instance;
  // Nothing can be claimed yet: in the other two passes, even the free rewards need a purchase.
  if (!passes.IsFreeTrackOpen()) return;
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  const std::vector<int> steps =
      SeasonPassClaims(passes.CurrentPassData(), passes.GetTotalCollectedKeys(), player).Steps();
  // The check for an empty list also protects the call of front below. A single claimable step in
  // sight is enough to leave the list where it is.
  if (steps.empty() || std::ranges::any_of(steps, [this](int step) { return IsInSight(step); })) return;
  MoveTo(StartOf(steps.front()), seconds);
}

// The base class's heights and top padding serve as widths and left padding here. With padding 20,
// cell size 100 and spacing 10, step 3 starts at 350.
float PassStepList::StartOf(int step) const { return GetTopPadding() + (GetCellHeight() + GetSpacing()) * float(step); }

// The whole cell must fit, give or take one unit for rounding. At offset 350 in a viewport 400
// wide, step 3 spans 0 to 100 and is in sight, while step 6 spans 330 to 430 and is not.
bool PassStepList::IsInSight(int step) const {
  constexpr float kRounding = 1;
  const float left = StartOf(step) - scrollViewOfRect->Offset().x;
  return left > -kRounding && left + GetCellHeight() < scrollViewOfRect->Viewport()->Size().x + kRounding;
}

void PassStepList::MoveTo(float offset, float seconds) {
  scrollViewOfRect->ScrollTo({offset, 0}, seconds);
  CheckForListRecycle();
}
