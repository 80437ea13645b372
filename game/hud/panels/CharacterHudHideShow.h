#pragma once

#include <string>

#include "engine/objects/Component.h"

// On a popup: keeps panels of the main scene's HUD away for as long as it is open.
class CharacterHudHideShow final : public Component {
 public:
  static void Describe(Description<CharacterHudHideShow>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::string m_popupName;
  bool m_characterHide = true;
  // Hides the whole HUD, else those of the six panels below that are set.
  bool m_hudHideAll = true;
  bool m_dontShowOnClose = false;
  bool m_topPanel = true;
  // The top-left and the top-right panel.
  bool m_coinPanel = true;
  bool m_starPanel = true;
  bool m_leftPanel = true;
  bool m_rightPanel = true;
  bool m_bottomPanel = true;
};
