#pragma once

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Text;

// Offers the day's free run, else a paid one and the time until the next free one.
class SecretHatFreePlayPopUp final : public GamePopup {
 public:
  static void Describe(Description<SecretHatFreePlayPopUp>& type);

  void FreeButtonClicked();
  void CoinButtonClicked();
  void CloseButtonClicked() { OnCloseButtonClick(); }

  void OnStart() override;
  void OnPopupOpen() override;
  // Not once the run is paid for.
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
