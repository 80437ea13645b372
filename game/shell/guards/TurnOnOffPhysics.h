#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// Pauses the game's only physics, the overlaps of hit areas, while a panel is open.
class TurnOnOffPhysics final : public Component {
 public:
  static void Describe(Description<TurnOnOffPhysics>& type);

  void TurnOnphysics();
  void TurnOffPhysics();

  void OnCreated() override;
  void OnDisabled() override { TurnOnphysics(); }
  void OnDestroyed() override { TurnOnphysics(); }

 private:
  void OnPanelClosed();

  Ref<PopupManager> _popupManager;
};
