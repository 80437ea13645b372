#pragma once

#include "game/minigames/kit/pages/UIPage.h"

namespace tilematch {

// What the back key opens in a level: a stray swipe must not throw the board away.
class UIPause final : public UIPage {
 public:
  static void Describe(Description<UIPause>& type);

  void Initialise() override {}
  void PlayShowAnimation() override;
  void PlayHideAnimation() override;

 private:
  void ContinueButton();
  void HomeButton();
  void TrayButton();
};

}  // namespace tilematch
