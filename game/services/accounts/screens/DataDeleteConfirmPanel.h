#pragma once

#include "game/shell/popups/GamePopup.h"

class DataDeletion;
class Text;

// The last question before all is erased. Operations: DeleteDataClick, BeginOwnManor, OpenDiscordLinkClick, ClosePanel.
class DataDeleteConfirmPanel final : public GamePopup {
 public:
  static void Describe(Description<DataDeleteConfirmPanel>& type);

  void OnPopupOpen() override;
  void DeleteDataClick();
  void BeginOwnManor();
  void OpenDiscordLinkClick();
  void ClosePanel() { Close(); }

 private:
  void TellOfOthers(bool isShared);

  Ref<DataDeletion> deletion;
  Ref<Text> message;
  // For whoever shares the manor.
  Ref<GameObject> apart;
};
