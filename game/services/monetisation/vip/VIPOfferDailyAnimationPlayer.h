#pragma once

#include "game/board/core/state/LevelSceneStartAnimationPlayerSystem.h"

// A step of the level's opening: the day's VIP rewards, or after long play the offer.
class VIPOfferDailyAnimationPlayer final : public BaseLevelSceneStartAnimation {
 public:
  bool CheckForAnimationPlay() override;
  void OnPlayAnimation(Callback<> whenOver) override;

 private:
  static inline double firstOpenTime = 0;

  bool canAutoOpenPurchasePopUp = false;
};
