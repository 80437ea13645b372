#pragma once

#include "game/shell/popups/GamePopup.h"

// Tells what a deletion takes away. Operations: OpenDataDeleteConfirmPanel, OpenDiscordLinkClick, ClosePanel.
class DataDeletePopup final : public GamePopup {
 public:
  static void Describe(Description<DataDeletePopup>& type);

  void OpenDataDeleteConfirmPanel();
  void OpenDiscordLinkClick();
  void ClosePanel() { Close(); }
};
