#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;

// Shows what a chest of the team treasure holds, and how many points the team still needs for it. Used by the template
// teamevents/chest-info.
class TeamTreasure_InfoPopupScript final : public Component {
 public:
  static void Describe(Description<TeamTreasure_InfoPopupScript>& type);

  // The last chest shows three rewards. The others show only their first reward, in the middle.
  void SetData(int collectedStars, int totalStars, int chestNumber, const std::vector<ItemAmountPair>& rewards);

 private:
  Ref<Text> DescriptionText;
  std::vector<Ref<Image>> TotalRewards;
  std::vector<Ref<Text>> TotalRewardText;
};
