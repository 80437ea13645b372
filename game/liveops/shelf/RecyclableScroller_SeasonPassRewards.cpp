#include "game/liveops/shelf/RecyclableScroller_SeasonPassRewards.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/List.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"

REGISTER(RecyclableScroller_SeasonPassRewards);

void RecyclableScroller_SeasonPassRewards::Describe(Description<RecyclableScroller_SeasonPassRewards>& type) {
  type.Field("_recyclableScrollRect", &RecyclableScroller_SeasonPassRewards::_recyclableScrollRect);
}

void RecyclableScroller_SeasonPassRewards::InitData() {
  const auto& steps = SeasonPassController::instance->CurrentPassData().seasonPassRewardTargetDatas;
  List::Source source;
  source.count = [&steps] { return int(steps.size()); };
  source.fill = [&steps](GameObject& cell, int index) {
    cell.Get<SeasonPassRewardCellUI>()->OnInitializeRewardCellUI(steps[index], index);
  };
  _recyclableScrollRect->SetSource(std::move(source));
}

int RecyclableScroller_SeasonPassRewards::GetItemCount() const { return _recyclableScrollRect->Count(); }
