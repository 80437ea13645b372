#pragma once

#include "engine/objects/Component.h"
#include "game/services/monetisation/shows/CommonRewardPop.h"

// Lists the reward for signing in beside a button.
class ShowLoginReward final : public Component {
 public:
  static void Describe(Description<ShowLoginReward>& type);

  void ShowLoginRewardOnClick(GameObject* popupSpawnTransform);

 private:
  CommonRewardPop::SetAnchor viewAnchor = CommonRewardPop::SetAnchor::Top;
};
