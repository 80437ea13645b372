/*
 * Fills a bubble with rewards and fits its width to their number. SetRewards picks the arrow,
 * moves the bubble's pivot and anchor to that side, fills the slots and stores the count, which
 * SetSize then reads. SetSize gives the same size to the three nested rects.
 */
#include "game/services/monetisation/shows/CommonRewardPop.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/shell/widgets/LayoutRefresher.h"

REGISTER(CommonRewardPop);

void CommonRewardPop::Describe(Description<CommonRewardPop>& type) {
  using Self = CommonRewardPop;
  type.Field("RewardImgAr", &Self::RewardImgAr)
      .Field("RewardTextAr", &Self::RewardTextAr)
      .Field("_PlusAr", &Self::_PlusAr)
      .Field("Positions", &Self::Positions)
      .Field("AerrowParent", &Self::AerrowParent)
      .Field("RewardParent", &Self::RewardParent)
      .Field("MainParent", &Self::MainParent)
      .Field("spacing", &Self::spacing)
      .Field("Min_X_Size", &Self::Min_X_Size)
      .Field("Max_X_Size", &Self::Max_X_Size);
}

void CommonRewardPop::SetRewards(const std::vector<ItemAmountPair>& rewardList, SetAnchor side) {
  // One entry for each value of SetAnchor, in the same order, since the enum is the index. Left
  // gives (0, 0.5), the middle of the left edge.
  static constexpr Vec2 kPivots[] = {{0.5f, 1}, {0.5f, 0}, {0, 0.5f}, {1, 0.5f}};
  setAnchor = side;
  for (size_t i = 0; i < Positions.size(); ++i) Positions[i]->SetActive(i == size_t(setAnchor));
  MainParent->SetPivot(kPivots[size_t(setAnchor)]);
  MainParent->SetAnchor(kPivots[size_t(setAnchor)]);

  for (size_t i = 0; i < RewardImgAr.size(); ++i) {
    RewardImgAr[i]->Object().Parent()->SetActive(i < rewardList.size());
    // A plus stands only between two rewards: with three rewards, the first two are shown.
    if (i < _PlusAr.size()) _PlusAr[i]->SetActive(i + 1 < rewardList.size());
    if (i >= rewardList.size()) continue;
    RewardImgAr[i]->SetSprite(RewardableItemCollection::Standard()->GetItemImage(rewardList[i].itemType));
    RewardTextAr[i]->SetPlain(rewardList[i].AmountDisplayString());
  }
  ActivateRewardBox = int(rewardList.size());
  LayoutRefresher::RaiseOnLayoutRefresh();
  SetSize();
}

void CommonRewardPop::SetSize() {
  // With the default fields, two rewards give (20 + 100) * 2 + 50 = 290. Six would give 770 and
  // are cut to 650, and none gives 50, which is raised to 150.
  const float wanted = ActivateRewardBox == 1 ? kWidthOfOne : (spacing + kRewardWidth) * ActivateRewardBox + kPadding;
  const Vec2 size(std::clamp(wanted, Min_X_Size, Max_X_Size), RewardParent->Height());
  for (const Ref<Rect>& rect : {RewardParent, AerrowParent, MainParent}) rect->SetSize(size);
  DebugClass::DebugNormalMessage("SetSize: ", size.x, ", ", size.y);
}
