/*
 * Turns the enabling and disabling of a popup into a request to HudHideShowController and its end.
 * Nothing happens in the level scene.
 */
#include "game/hud/panels/CharacterHudHideShow.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/hud/panels/HudHideShowController.h"

REGISTER(CharacterHudHideShow);

namespace {

bool IsInLevel() { return Scenes::Active().Name() == SceneNames::kLevel; }

}  // namespace

void CharacterHudHideShow::Describe(Description<CharacterHudHideShow>& type) {
  using Self = CharacterHudHideShow;
  type.Field("m_characterHide", &Self::m_characterHide)
      .Field("m_hudHideAll", &Self::m_hudHideAll)
      .Field("m_dontShowOnClose", &Self::m_dontShowOnClose)
      .Field("m_topPanel", &Self::m_topPanel)
      .Field("m_coinPanel", &Self::m_coinPanel)
      .Field("m_starPanel", &Self::m_starPanel)
      .Field("m_leftPanel", &Self::m_leftPanel)
      .Field("m_rightPanel", &Self::m_rightPanel)
      .Field("m_bottomPanel", &Self::m_bottomPanel);
}

void CharacterHudHideShow::OnEnabled() {
  if (IsInLevel()) return;
  m_popupName = Object().Name();
  const HudEventArgs chosen{.TopLeft = m_coinPanel,
                            .TopRight = m_starPanel,
                            .Left = m_leftPanel,
                            .Right = m_rightPanel,
                            .Bottom = m_bottomPanel,
                            .Top = m_topPanel};
  // A default HudEventArgs hides every panel. `chosen` doesn't set makeoverButton, so that panel
  // is hidden in both cases.
  HudEventArgs request = m_hudHideAll ? HudEventArgs() : chosen;
  // The holder marks the request as this popup's own. EndRequestOf finds it by this pointer, and
  // ShowHud skips requests that have a holder.
  request.holder = this;
  HudHideShowController::Hide.Raise(request);
}

void CharacterHudHideShow::OnDisabled() {
  // End only this popup's request. A cutscene may have hidden the HUD too in the meantime, and its request must stay.
  if (!IsInLevel() && !m_dontShowOnClose) HudHideShowController::EndRequestOf(*this);
}
