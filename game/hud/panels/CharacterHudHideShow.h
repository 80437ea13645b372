#pragma once

#include <string>

#include "engine/objects/Component.h"

// Add this to a popup to hide panels of the main screen's HUD while the popup is open.
class CharacterHudHideShow final : public Component {
 public:
  static void Describe(Description<CharacterHudHideShow>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::string m_popupName;
  bool m_characterHide = true;
  // If true, all panels are hidden. Otherwise those are hidden whose field below is true.
  bool m_hudHideAll = true;
  bool m_dontShowOnClose = false;
  bool m_topPanel = true;
  // m_coinPanel stands for the top left panel, which has the lives. m_starPanel stands for the top right one, which has
  // the stars and the coins.
  bool m_coinPanel = true;
  bool m_starPanel = true;
  bool m_leftPanel = true;
  bool m_rightPanel = true;
  bool m_bottomPanel = true;
};
