#pragma once

#include "game/shell/popups/GamePopup.h"

class DataDeletion;
class Text;

// Asks for the last time before all data of the player is deleted.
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
  // The button with which the player leaves a shared manor and begins their own. Hidden if nobody else plays in the
  // manor.
  Ref<GameObject> apart;
};
