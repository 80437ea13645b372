#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// Hides the panels and buttons around the board when play is over. To do that, call LevelExit::HideHud.
class HUDMatch3 final : public Component {
 public:
  static inline Event<> DisableHUD;

  static void Describe(Description<HUDMatch3>& type);

  void OnEnabled() override { DisableHUD.AddWhileEnabled(this, &HUDMatch3::HidePanels); }

 private:
  void HidePanels();

  Ref<GameObject> m_leftPanel;
  Ref<GameObject> m_rightPanel;
  Ref<GameObject> m_settingPanel;
  Ref<GameObject> m_watchAd;
  Ref<GameObject> cat;
};
