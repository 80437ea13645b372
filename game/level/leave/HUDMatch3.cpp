/*
 * Switches off the parts around the board when DisableHUD is raised, and doesn't switch them on
 * again.
 */
#include "game/level/leave/HUDMatch3.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(HUDMatch3);

void HUDMatch3::Describe(Description<HUDMatch3>& type) {
  type.Field("m_leftPanel", &HUDMatch3::m_leftPanel)
      .Field("m_rightPanel", &HUDMatch3::m_rightPanel)
      .Field("m_settingPanel", &HUDMatch3::m_settingPanel)
      .Field("m_watchAd", &HUDMatch3::m_watchAd)
      .Field("cat", &HUDMatch3::cat);
}

void HUDMatch3::HidePanels() {
  for (const Ref<GameObject>& part : {m_leftPanel, m_rightPanel, m_settingPanel, m_watchAd, cat}) {
    // Parts that aren't assigned are skipped, so a layout may leave some out.
    if (part) part->SetActive(false);
  }
}
