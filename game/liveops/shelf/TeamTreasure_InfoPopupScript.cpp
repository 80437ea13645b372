#include "game/liveops/shelf/TeamTreasure_InfoPopupScript.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"

REGISTER(TeamTreasure_InfoPopupScript);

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
