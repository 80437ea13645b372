#pragma once

#include "game/minigames/tray/popups/AdOfferingPanel.h"

class Text;

// Opens when the level is lost. Offers a revive, as often as the player likes. Players who decline can restart the
// level or return to the main screen.
class LosePopup2 final : public AdOfferingPanel {
 public:
  static void Describe(Description<LosePopup2>& type);
  LosePopup2();

  void ShowLosePopup(int lostLevel);
  void TouchContinue_Coin();
  void TouchNoThank();
  void TouchRestart();
  void TouchHome();
  // The first press declines the revive. The next one returns to the main screen.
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
