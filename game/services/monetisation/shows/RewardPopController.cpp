#include "game/services/monetisation/shows/RewardPopController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"

REGISTER(RewardPopController);

void RewardPopController::Describe(Description<RewardPopController>& type) {
  type.Field("CommonRewardPopTemplate", &RewardPopController::CommonRewardPopTemplate);
}

void RewardPopController::ViewRewardsInfo(const std::vector<ItemAmountPair>& rewardList, GameObject& pos,
                                          CommonRewardPop::SetAnchor setAnchor) {
  static constexpr Vec2 kPlaces[] = {{0, -kDistance}, {0, kDistance}, {kDistance, 0}, {-kDistance, 0}};
  if (!CommonRewardPopTemplate || cloneView) return;
  cloneView = CommonRewardPopTemplate->Spawn<CommonRewardPop>(&pos);
  GameObject& bubble = cloneView->Object();
  bubble.Get<Rect>()->SetAnchoredPosition(kPlaces[size_t(setAnchor)]);
  bubble.SetLocalScale(Vec3(0, 0, 1));
  cloneView->SetRewards(rewardList, setAnchor);

  const auto scale = [&](float to, float seconds) { return Tween::Scale(bubble, to, seconds).SetEase(Ease::Linear); };
  Tween::Sequence(bubble)
      .Interval(0.12f)
      .Append(scale(1.3f, 0.15f))
      .Append(scale(1, 0.1f))
      .Interval(2)
      .Append(scale(0, 0.12f))
      .SetUnscaled()
      .OnComplete([&bubble] { bubble.Destroy(); });
}
