#pragma once

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class SecretHatRewardBox;

// Shows what a run has won, and pays it when the player presses "Claim" or the back key.
class SecretHatWinPopUp final : public GamePopup {
 public:
  static void Describe(Description<SecretHatWinPopUp>& type);

  // If the player has won nothing, ends the run and closes the window again.
  void Init();
  void SetHeader();
  void ClaimRewardClick();

  void OnPopupOpen() override { Init(); }
  void OnEscapePressed() override { ClaimRewardClick(); }

 private:
  Routine Claim();

  Ref<Button> ClaimButton;
  Ref<SecretHatRewardBox> rewardBox;
  Ref<GameObject> BigWinHeader;
  Ref<GameObject> RewardsHeader;
  bool isClaiming = false;
};
