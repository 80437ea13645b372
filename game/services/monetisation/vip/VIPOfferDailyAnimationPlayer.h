#pragma once

#include "game/board/core/state/LevelSceneStartAnimationPlayerSystem.h"

// Runs when a level opens. Pays the day's VIP rewards. If the player has no pass, shows the offer after
// `autoOpenPopUpInMinutes` minutes of play.
class VIPOfferDailyAnimationPlayer final : public BaseLevelSceneStartAnimation {
 public:
  bool CheckForAnimationPlay() override;
  void OnPlayAnimation(Callback<> whenOver) override;

 private:
  static inline double firstOpenTime = 0;

  bool canAutoOpenPurchasePopUp = false;
};
