#pragma once

#include "game/shell/popups/GamePopup.h"

// Leads players to help, for example to the community chat.
class SupportPopup final : public GamePopup {
 public:
  static void Describe(Description<SupportPopup>& type);

  void OnPopupOpen() override;

  void JoinClick();
  void CloseClick();

 private:
  Ref<::PopupManager> _popupManager;
};
