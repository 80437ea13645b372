#pragma once

#include "game/shell/popups/GamePopup.h"

// Links to the game's pages on social networks.
class SocialPopup final : public GamePopup {
 public:
  static void Describe(Description<SocialPopup>& type);

  void OnPopupOpen() override;

  void OnFacebookClick();
  void OnInstagramClick();
  void OnYoutubeClick();
  void OnTwitterClick();
  void OnDiscordClick();
  // Closes this popup and opens the settings again.
  void OnClosePopup();

 private:
  Ref<::PopupManager> _popupManager;
};
