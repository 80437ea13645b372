#pragma once

#include "engine/objects/Component.h"

class Animator;
class PopupManager;

// A panel that shows which power-ups the next level brings. It is part of the popup that starts a level, and of the
// warning before the player leaves one.
class BoosterRushLevelEnter final : public Component {
 public:
  static void Describe(Description<BoosterRushLevelEnter>& type);

  void Init();
  bool AbleToDisplayThisPanel() const;
  void OpenBoosterRush();
  bool IsBoosterRushPanelOpen() const;
  void HideThisPanel();

  // Starts the crown's animation again. The warning before leaving a level calls Init while this panel is hidden, and
  // an animation can't start on an inactive object.
  void OnEnabled() override;

 private:
  Ref<GameObject> m_mainObject;
  Ref<GameObject> m_boosterBlockerOne;
  Ref<GameObject> m_boosterBlockerTwo;
  Ref<GameObject> m_boosterBlockerThree;
  Ref<GameObject> m_arrowTransform;
  Ref<Animator> m_animator;
  Ref<PopupManager> popupManager;
  int shownTier = 0;
};
