#pragma once

#include "engine/objects/Component.h"

class Animator;
class PopupManager;

// A panel with the three baskets of the booster rush, and a lock on each that the player hasn't earned yet. The popup
// that starts a level shows which power-ups the level brings. The warning before leaving a level shows what the player
// would lose.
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
