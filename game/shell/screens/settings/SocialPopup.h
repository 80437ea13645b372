#pragma once

#include "game/shell/popups/GamePopup.h"

// Links to the game's pages on the social networks.
class SocialPopup final : public GamePopup {
 public:
  static void Describe(Description<SocialPopup>& type);

  void OnPopupOpen() override;

  void OnFacebookClick();
  void OnInstagramClick();
  void OnYoutubeClick();
  void OnTwitterClick();
  void OnDiscordClick();
  // Gives way to the settings.
  void OnClosePopup();

 private:
  Ref<::PopupManager> _popupManager;
};
