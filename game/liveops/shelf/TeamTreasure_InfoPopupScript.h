#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;

// What a chest holds, and how many points it still needs (teamevents/chest-info).
// Fields: DescriptionText, TotalRewards, TotalRewardText.
class TeamTreasure_InfoPopupScript final : public Component {
 public:
  static void Describe(Description<TeamTreasure_InfoPopupScript>& type);

  // The last chest shows three rewards, the others their first in the middle.
  void SetData(int collectedStars, int totalStars, int chestNumber, const std::vector<ItemAmountPair>& rewards);

 private:
  Ref<Text> DescriptionText;
  std::vector<Ref<Image>> TotalRewards;
  std::vector<Ref<Text>> TotalRewardText;
};
