#pragma once

#include "engine/math/Vec.h"
#include "game/hud/rewards/screens/RewardScreen.h"
#include "game/shell/helpers/VideoGiver.h"

class Grid;

// Granted rewards under a title ribbon. A single one may be doubled by an ad. Opened by SidePanelPopUp.
class RibbonRewardScreen final : public RewardScreen, public VideoGiver {
 public:
  static void Describe(Description<RibbonRewardScreen>& type);

  // Once for each opening.
  void ShowScreen(const Pairs& pairs, Callback<> action, std::string_view title, bool canShowWatchAd);
  // After its last prize has landed, for who has claimed already.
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
