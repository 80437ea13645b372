#pragma once

#include "engine/objects/Component.h"

class Animator;
class PopupManager;

// What the streak brings into the level, in the popups that enter and leave one.
class BoosterRushLevelEnter final : public Component {
 public:
  static void Describe(Description<BoosterRushLevelEnter>& type);

  void Init();
  bool AbleToDisplayThisPanel() const;
  void OpenBoosterRush();
  bool IsBoosterRushPanelOpen() const;
  void HideThisPanel();

  // The warning before leaving is filled before it shows, and no clip starts on a hidden object.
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
