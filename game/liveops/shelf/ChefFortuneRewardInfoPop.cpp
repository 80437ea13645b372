#include "game/liveops/shelf/ChefFortuneRewardInfoPop.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"

REGISTER(ChefFortuneRewardInfoPop);

void ChefFortuneRewardInfoPop::RewardResource::Describe(Description<RewardResource>& type) {
  type.Field("gameObject", &RewardResource::gameObject)
      .Field("image", &RewardResource::image)
      .Field("amount", &RewardResource::amount);
}

void ChefFortuneRewardInfoPop::Describe(Description<ChefFortuneRewardInfoPop>& type) {
  type.Field("mainPopup", &ChefFortuneRewardInfoPop::mainPopup)
      .Field("rewardResources", &ChefFortuneRewardInfoPop::rewardResources);
}

void ChefFortuneRewardInfoPop::ShowPopup(Vec2 position, const std::vector<ItemAmountPair>& rewards) {
  stay.Stop();
  mainPopup->SetLocalScale(0);
  mainPopup->SetPosition(Vec3(position));
  for (size_t index = 0; index < rewardResources.size(); ++index) {
    const RewardResource& row = rewardResources[index];
    row.gameObject->SetActive(index < rewards.size());
    if (index >= rewards.size()) continue;
    row.image->SetSprite(RewardableItemCollection::Standard()->GetItemImage(rewards[index].itemType));
    row.amount->SetText(rewards[index].AmountDisplayString());
  }
  stay = Run(StayAWhile());
}

Routine ChefFortuneRewardInfoPop::StayAWhile() {
  constexpr float kGrowSeconds = 0.2f;
  constexpr double kLongestStay = 2;
  co_await Tween::Scale(mainPopup, 1, kGrowSeconds);
  const double end = Clock::Now() + kLongestStay;
  co_await Until([end] { return Input::TouchEnded() || Clock::Now() >= end; });
  mainPopup->SetLocalScale(0);
}
