#include "game/liveops/fortune/HenryFortuneChest.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/fortune/HenryFortuneData.h"

REGISTER(HenryFortuneChest);
REGISTER(ChefFortuneRewardInfoPop);

void HenryFortuneChest::Describe(Description<HenryFortuneChest>& type) {
  using Self = HenryFortuneChest;
  type.Field("m_chestOpenSprite", &Self::m_chestOpenSprite)
      .Field("m_chestCloseSprite", &Self::m_chestCloseSprite)
      .Field("m_chestImage", &Self::m_chestImage)
      .Field("island", &Self::island)
      .Field("tick", &Self::tick)
      .Field("isGrand", &Self::isGrand)
      .Call("ShowRewards", &Self::ShowRewards);
}

void HenryFortuneChest::SetLooks(const HenryFortuneData& track) {
  island->SetSprite(track.island);
  if (isGrand) return;
  m_chestOpenSprite = Sprite::Named(track.chestOpen);
  m_chestCloseSprite = Sprite::Named(track.chestClosed);
}

void HenryFortuneChest::InitChest(bool isChestOpen, std::vector<ItemAmountPair> rewards) {
  m_rewards = std::move(rewards);
  m_isChestOpen = isChestOpen;
  m_chestImage->SetSprite(isChestOpen ? m_chestOpenSprite : m_chestCloseSprite);
  tick->SetActive(isChestOpen);
}

void HenryFortuneChest::ChestOpened() { InitChest(true, m_rewards); }

void HenryFortuneChest::ShowRewards() {
  if (!m_isChestOpen) EventClaim::ShowBubble(m_rewards, m_chestImage->Object());
}

Vec2 HenryFortuneChest::Mooring() const {
  constexpr float kLeftOfChest = 116;
  return Object().Get<Rect>()->AnchoredPosition() - Vec2(kLeftOfChest * Object().LocalScale().x, 0);
}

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
