#pragma once

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Text;

// Offers the free run of the day. If it is used up, offers a run for coins, and shows the time until the next free run.
class SecretHatFreePlayPopUp final : public GamePopup {
 public:
  static void Describe(Description<SecretHatFreePlayPopUp>& type);

  void FreeButtonClicked();
  void CoinButtonClicked();
  void CloseButtonClicked() { OnCloseButtonClick(); }

  void OnStart() override;
  void OnPopupOpen() override;
  // Does nothing once the player has pressed one of the two buttons that start a run.
  void OnCloseButtonClick() override;

 private:
  Routine CountDown();
  void Commit(Button& pressed);
  Routine StartRun(int coinsPaid, float delay);

  Ref<Button> FreeButton;
  Ref<Button> PurchaseButton;
  Ref<Text> CoinsCountText;
  Ref<Text> DailyTimerText;
  Ref<GameObject> NextRewardOnText;
  Running countdown;
  bool isCommitted = false;
};
