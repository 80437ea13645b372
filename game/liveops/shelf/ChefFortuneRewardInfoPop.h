#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;

// Shows a short list of rewards at a point of the screen, until the next tap or for two seconds.
class ChefFortuneRewardInfoPop final : public Component {
 public:
  struct RewardResource {
    static void Describe(Description<RewardResource>& type);

    Ref<GameObject> gameObject;
    Ref<Image> image;
    Ref<Text> amount;
  };

  static void Describe(Description<ChefFortuneRewardInfoPop>& type);

  void ShowPopup(Vec2 position, const std::vector<ItemAmountPair>& rewards);

 private:
  Routine StayAWhile();

  Ref<GameObject> mainPopup;
  std::vector<RewardResource> rewardResources;
  Running stay;
};
