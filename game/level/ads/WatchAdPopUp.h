#pragma once

#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"
#include "game/shell/popups/GamePopup.h"

class Text;

// Offers a small reward for an ad. WatchAdAgainPopUp pays it.
class WatchAdPopUp final : public GamePopup, public VideoGiver {
 public:
  static void Describe(Description<WatchAdPopUp>& type);

  // Call this right after opening the popup. It starts to load the ad, so that the player needn't wait for it later.
  void Show();
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;
  void CloseClicked() { Close(); }

  void OnPopupOpen() override;

 private:
  ItemAmountPair rewardData;
  Ref<Text> amountText;
};
