#pragma once

#include "game/minigames/tray/popups/AdOfferingPanel.h"

class Text;

// Offers a revive, as often as the player likes; whoever declines may restart or go home.
class LosePopup2 final : public AdOfferingPanel {
 public:
  static void Describe(Description<LosePopup2>& type);
  LosePopup2();

  void ShowLosePopup(int lostLevel);
  void TouchContinue_Coin();
  void TouchNoThank();
  void TouchRestart();
  void TouchHome();
  // Declines the revive; after that it leaves.
  void OnBackKey();
  void GiveAdWatchReward() override { CompleteMethod(true); }
  void CompleteMethod(bool isCompleted);

 private:
  void Revive(bool byAd);

  Ref<Text> coinAmount;
  Ref<GameObject> outofBox;
  Ref<GameObject> levelFailed;
  int level = 1;
};
