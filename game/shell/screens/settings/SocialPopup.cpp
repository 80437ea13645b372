/*
 * Opens the game's social pages and leads back to the settings. Opening the window hides the HUD's
 * panels. OnClosePopup brings the HUD's buttons back and then shows SettingsPopup in place of this
 * window.
 */
#include "game/shell/screens/settings/SocialPopup.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "game/core/globals/Links.h"
#include "game/ports/HudPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/settings/SettingsPopup.h"

REGISTER(SocialPopup);

void SocialPopup::Describe(Description<SocialPopup>& type) {
  type.Base<GamePopup>()
      .Inject(&SocialPopup::_popupManager)
      .Call("OnFacebookClick", &SocialPopup::OnFacebookClick)
      .Call("OnInstagramClick", &SocialPopup::OnInstagramClick)
      .Call("OnYoutubeClick", &SocialPopup::OnYoutubeClick)
      .Call("OnTwitterClick", &SocialPopup::OnTwitterClick)
      .Call("OnDiscordClick", &SocialPopup::OnDiscordClick)
      .Call("OnClosePopup", &SocialPopup::OnClosePopup);
}

void SocialPopup::OnPopupOpen() { HudPort::Get().HideAllPanels(); }

void SocialPopup::OnFacebookClick() { System::Current().OpenAddress(Links::facebookUrl()); }
void SocialPopup::OnInstagramClick() { System::Current().OpenAddress(Links::instagramUrl()); }
void SocialPopup::OnYoutubeClick() { System::Current().OpenAddress(Links::youtubeUrl()); }
void SocialPopup::OnTwitterClick() { System::Current().OpenAddress(Links::twitterUrl()); }
void SocialPopup::OnDiscordClick() { System::Current().OpenAddress(Links::DiscordLink()); }

void SocialPopup::OnClosePopup() {
  // Comes before the settings are shown, because SettingsPopup hides the HUD under its own key
  // when it is presented.
  HudPort::Get().ShowButtons(true);
  // SettingsPopup opened this window with IsHidePreviousPopup, so going back means showing the
  // settings again. The same option now hides this window.
  _popupManager->Show<SettingsPopup>({.IsHidePreviousPopup = true});
}
