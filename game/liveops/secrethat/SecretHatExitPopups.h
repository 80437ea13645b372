#pragma once

#include "game/shell/popups/GamePopup.h"

// Asks the player whether to leave the run. A second tap on "Yes" is ignored.
class SecretHatQuestion : public GamePopup {
 public:
  static void Describe(Description<SecretHatQuestion>& type);

  void YesButtonClicked();
  void NoButtonClicked() { Close(); }
  void CloseButtonClicked() { Close(); }

 protected:
  virtual void Leave() = 0;

 private:
  bool hasLeft = false;
};

// The question for a player who has won nothing yet. "Yes" ends the run.
class SecretHatExitPopup final : public SecretHatQuestion {
  void Leave() override;
};

// The question for a player who has won prizes. "Yes" opens the window that pays them.
class SecretHatExitAndClaimPopup final : public SecretHatQuestion {
  void Leave() override;
};
