#pragma once

#include "game/shell/popups/GamePopup.h"

class DataDeletion;
class Text;

// The last question before all is erased. Operations: DeleteDataClick, OpenDiscordLinkClick, ClosePanel.
class DataDeleteConfirmPanel final : public GamePopup {
 public:
  static void Describe(Description<DataDeleteConfirmPanel>& type);

  void OnPopupOpen() override;
  void DeleteDataClick();
  void OpenDiscordLinkClick();
  void ClosePanel() { Close(); }

 private:
  Ref<DataDeletion> deletion;
  Ref<Text> message;
};
