#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// Stops checking which hit areas overlap while a popup is open. These checks are the game's only physics.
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
