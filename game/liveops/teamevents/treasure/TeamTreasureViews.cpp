#include "game/liveops/teamevents/treasure/TeamTreasureViews.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"

REGISTER(TeamTreasure_LBUserDetails);
REGISTER(TeamTreasureGiftBox);

std::optional<ItemAmountPair> TeamTreasure_LBUserDetails::RewardOf(int index, int score) const {
  const TeamTreasureController& treasure = *TeamTreasureController::Instance;
  return score > treasure.minRequiredLevelForGettingReward ? treasure.PrizeOfRank(index) : std::nullopt;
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
