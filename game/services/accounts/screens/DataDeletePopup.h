#pragma once

#include "game/shell/popups/GamePopup.h"

// Tells the player what a deletion erases. Its delete button opens the DataDeleteConfirmPanel.
class DataDeletePopup final : public GamePopup {
 public:
  static void Describe(Description<DataDeletePopup>& type);

  void OpenDataDeleteConfirmPanel();
  void OpenDiscordLinkClick();
  void ClosePanel() { Close(); }
};
