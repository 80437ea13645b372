#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"

// Pays stars for a video. Each video counts for AddStarManager's limit. This object is hidden while that limit forbids
// star ads.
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
