/*
 * Declares a popup that sells through one store button and handles both outcomes.
 */
#pragma once

#include "game/shell/popups/GamePopup.h"

class StoreButton;

class WelcomePackPopUp final : public GamePopup {
 public:
  static void Describe(Description<WelcomePackPopUp>& type);

  void PurchaseSuccesssful();
  void PurchaseFail();

 private:
  Ref<StoreButton> buyButton;
};
