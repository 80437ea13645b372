#pragma once

#include "game/shell/popups/GamePopup.h"

class DataDeletion;

// The last question before all is erased. Operations: DeleteDataClick, OpenDiscordLinkClick, ClosePanel.
class DataDeleteConfirmPanel final : public GamePopup {
 public:
  static void Describe(Description<DataDeleteConfirmPanel>& type);

  void DeleteDataClick();
  void OpenDiscordLinkClick();
  void ClosePanel() { Close(); }

 private:
  Ref<DataDeletion> deletion;
};
