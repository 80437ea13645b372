#pragma once

#include "game/shell/popups/GamePopup.h"

class HarvestController;

// The window around the harvest's panel. It can't be closed while a reward is being claimed.
class BoosterHarvestPopUp final : public GamePopup {
 public:
  static void Describe(Description<BoosterHarvestPopUp>& type);

  void InfoButtonCLicked();
  void ClosePanel();
  void OnCloseButtonClick() override { ClosePanel(); }

  Ref<::HarvestController> HarvestController;
};
