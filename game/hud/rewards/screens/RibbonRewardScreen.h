#pragma once

#include "engine/math/Vec.h"
#include "game/hud/rewards/screens/RewardScreen.h"
#include "game/shell/helpers/VideoGiver.h"

class Grid;

// Shows granted rewards under a ribbon with a title. If there is only one reward, the player may double it by watching
// an ad. SidePanelPopUp opens this screen.
class RibbonRewardScreen final : public RewardScreen, public VideoGiver {
 public:
  static void Describe(Description<RibbonRewardScreen>& type);

  // Call this exactly once after opening the screen.
  void ShowScreen(const Pairs& pairs, Callback<> action, std::string_view title, bool canShowWatchAd);
  // Call this if the player has already pressed a button to claim the rewards. The screen then closes by itself after
  // the last one has landed.
  void CollectItself() { collectsItself = true; }
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

 private:
  Routine OpenChest();
  Routine HideCanvas() override;
  void OnViewLanded() override;

  Ref<GameObject> m_WatchAdButton;
  Vec2 normalSize;
  Vec2 singleItemSize;
  Ref<Grid> customGridLayout;
  bool CanShowWatchAd = false;
  float speed = 0.7f;
  float _closeWaitTime = 2;
  float autoCollectTime = 5;
  size_t landed = 0;
  bool collectsItself = false;
};
