#include "game/liveops/teamevents/treasure/TeamTreasureViews.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"

REGISTER(TeamTreasure_LBUserDetails);
REGISTER(TeamTreasureGiftBox);
REGISTER(TeamTreasure_InfoPopupScript);

std::optional<ItemAmountPair> TeamTreasure_LBUserDetails::RewardOf(int index, int score) const {
  const TeamTreasureController& treasure = *TeamTreasureController::Instance;
  return score > treasure.minRequiredLevelForGettingReward ? treasure.m_rewardData.Item(index) : std::nullopt;
}

void TeamTreasureGiftBox::Describe(Description<TeamTreasureGiftBox>& type) {
  using Self = TeamTreasureGiftBox;
  type.Field("RewardAmountText", &Self::RewardAmountText)
      .Field("BoxAnimator", &Self::BoxAnimator)
      .Field("CloseBox", &Self::CloseBox)
      .Field("OpenBox", &Self::OpenBox)
      .Field("RightTick", &Self::RightTick)
      .Field("OpenButton", &Self::OpenButton)
      .Field("rays", &Self::rays)
      .Field("FillerAmount", &Self::FillerAmount);
}

void TeamTreasureGiftBox::Show(int goalScore, bool unlocked, bool claimed) {
  isUnlocked = unlocked;
  isClaimed = claimed;
  const bool isReady = isUnlocked && !isClaimed;
  RewardAmountText->SetText(KovrinExtensionsMethods::ToFormat(goalScore));
  CloseBox->SetActive(!isClaimed);
  OpenBox->SetActive(isClaimed);
  RightTick->SetActive(isClaimed);
  OpenButton->SetActive(isReady);
  rays->SetActive(isReady);
  BoxAnimator->Play(isReady ? "Ready" : "Rest");
}

void TeamTreasureGiftBox::PlayOpening() { BoxAnimator->Play("Open"); }

void TeamTreasure_InfoPopupScript::Describe(Description<TeamTreasure_InfoPopupScript>& type) {
  using Self = TeamTreasure_InfoPopupScript;
  type.Field("DescriptionText", &Self::DescriptionText)
      .Field("TotalRewards", &Self::TotalRewards)
      .Field("TotalRewardText", &Self::TotalRewardText);
}

void TeamTreasure_InfoPopupScript::SetData(int collectedStars, int totalStars, int chestNumber,
                                           const std::vector<ItemAmountPair>& rewards) {
  constexpr int kLastChest = 3;
  constexpr size_t kMiddle = 1;
  DescriptionText->SetTerm("Collect {0} more stars as a team!", totalStars - collectedStars);
  const bool showsAll = chestNumber == kLastChest;
  for (size_t slot = 0; slot < TotalRewards.size(); ++slot) {
    const size_t item = showsAll ? slot : 0;
    const bool isShown = (showsAll || slot == kMiddle) && item < rewards.size();
    TotalRewards[slot]->Object().SetActive(isShown);
    if (!isShown) continue;
    TotalRewards[slot]->SetSprite(RewardableItemCollection::Standard()->GetItemImage(rewards[item].itemType));
    TotalRewardText[slot]->SetText(rewards[item].AmountDisplayString());
  }
}
