#pragma once

#include "engine/time/Routine.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class SecretHatRewardBox;
class Text;

// After the bunny: go on for coins, once in a run for an ad, or lose all.
class SecretHatGameOverPopUp final : public GamePopup, public IAdRewardProvider {
 public:
  static void Describe(Description<SecretHatGameOverPopUp>& type);

  void Init();
  void PlayonDiamondButton();
  void PlayOnWatchAdButton() { WatchAds(); }
  void GiveUpButtonClick();
  void OnRetry();

  void OnPopupOpen() override;
  void OnEscapePressed() override;
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

 private:
  // The first choice stands: false for any later one.
  bool Decide();
  void OfferShop();
  Routine PayAndRetry(int price);

  Ref<Button> GiveUpButton;
  Ref<Button> PlayOnDiamond;
  Ref<Button> PlayOnAdButton;
  Ref<SecretHatRewardBox> rewardBox;
  Ref<Text> DiamondCountText;
  bool isDecided = false;
};
