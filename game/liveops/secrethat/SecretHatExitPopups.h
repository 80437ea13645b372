#pragma once

#include "game/shell/popups/GamePopup.h"

// "Do you want to leave?" Any answer but the first is passed over.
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

// With nothing won.
class SecretHatExitPopup final : public SecretHatQuestion {
  void Leave() override;
};

// With prizes in the box; it leads to their claim.
class SecretHatExitAndClaimPopup final : public SecretHatQuestion {
  void Leave() override;
};
