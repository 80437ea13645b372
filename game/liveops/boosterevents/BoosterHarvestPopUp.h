#pragma once

#include "game/shell/popups/GamePopup.h"

// The window around the harvest's track. It stays open while a reward is being claimed.
class BoosterHarvestPopUp final : public GamePopup {
 public:
  static void Describe(Description<BoosterHarvestPopUp>& type);
  // None in a game without the track's template.
  static BoosterHarvestPopUp* Show(Callback<> closeButtonClickCallBack = {});

  void OpenPanel();
  void InfoButtonCLicked();
  void ClosePanel();
  void OnEscapePressed() override { ClosePanel(); }

 private:
  Ref<GameObject> HarvestController;
};
