/*
 * Shows a popup that sends players to the Discord community. Opening it clears the HUD panels
 * away, and closing brings the HUD buttons back before the popup hides itself. Following the link
 * leaves the popup open.
 */
#include "game/shell/screens/settings/SupportPopup.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "game/core/globals/Links.h"
#include "game/ports/HudPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SupportPopup);

void SupportPopup::Describe(Description<SupportPopup>& type) {
  type.Base<GamePopup>()
      .Inject(&SupportPopup::_popupManager)
      .Call("JoinClick", &SupportPopup::JoinClick)
      .Call("CloseClick", &SupportPopup::CloseClick);
}

void SupportPopup::OnPopupOpen() { HudPort::Get().HideAllPanels(); }

void SupportPopup::JoinClick() { System::Current().OpenAddress(Links::DiscordLink()); }

void SupportPopup::CloseClick() {
  HudPort::Get().ShowButtons(true);
  _popupManager->Hide(this);
}
