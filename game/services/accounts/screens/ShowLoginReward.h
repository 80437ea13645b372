#pragma once

#include "engine/objects/Component.h"
#include "game/services/monetisation/shows/CommonRewardPop.h"

// Shows the gift for signing in, in a bubble beside the pressed button.
class ShowLoginReward final : public Component {
 public:
  static void Describe(Description<ShowLoginReward>& type);

  void ShowLoginRewardOnClick(GameObject* popupSpawnTransform);

 private:
  CommonRewardPop::SetAnchor viewAnchor = CommonRewardPop::SetAnchor::Top;
};
