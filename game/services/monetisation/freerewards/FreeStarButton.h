#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"

// Stars for a video. They count towards AddStarManager's limit, and its object is hidden during the cooldown.
class FreeStarButton final : public Component, public VideoGiver {
 public:
  static void Describe(Description<FreeStarButton>& type);

  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

  void OnStart() override;

 private:
  void ShowIfOffered();

  std::vector<ItemAmountPair> Reward;
};
