#pragma once

#include "engine/time/Routine.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class SecretHatRewardBox;
class Text;

// Opens when the player has found the bunny. The player can go on for coins, go on for a video once in a run, or give
// up and lose all prizes.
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
  // Switches the buttons off. Returns false if the player has already made a choice.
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
