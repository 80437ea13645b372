/*
 * Shows and hides the panel for a missing connection. Both of its buttons lead to CloseClicked,
 * which TileGames::ConsumeBackKey also calls for the back key.
 */
#include "game/minigames/shared/TileMatchNoInternetPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/minigames/shared/TileGames.h"

REGISTER(TileMatchNoInternetPopup);

void TileMatchNoInternetPopup::Describe(Description<TileMatchNoInternetPopup>& type) {
  using Self = TileMatchNoInternetPopup;
  type.Field("m_closeButton", &Self::m_closeButton)
      .Field("m_okButton", &Self::m_okButton)
      .Field("m_popup", &Self::m_popup);
}

void TileMatchNoInternetPopup::OnCreated() {
  // TileGames finds the panel through this reference. The first one created takes it, and a later
  // one leaves it alone while it is set.
  if (!Instance) Instance = this;
}

void TileMatchNoInternetPopup::OnStart() {
  m_closeButton->OnClick.Add(this, &TileMatchNoInternetPopup::CloseClicked);
  m_okButton->OnClick.Add(this, &TileMatchNoInternetPopup::CloseClicked);
}

void TileMatchNoInternetPopup::ShowPopUp() {
  m_popup->SetActive(true);
  TileGames::Sound("refuse");
}

void TileMatchNoInternetPopup::CloseClicked() { m_popup->SetActive(false); }

bool TileMatchNoInternetPopup::IsShown() const { return m_popup->IsActive(); }
