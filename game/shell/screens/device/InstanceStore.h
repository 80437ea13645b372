#pragma once

#include "engine/objects/Component.h"

class PopupManager;
class Signals;

// The scene's shared services, for code that is not injected itself. Quests, cutscenes, the HUD, the cloud save and
// the level number are reached through their ports.
class InstanceStore final : public Component {
 public:
  // The first one made.
  static inline Ref<InstanceStore> Instance;
  static void Describe(Description<InstanceStore>& type);

  void OnCreated() override;

  Ref<Signals> _signalBus;
  Ref<PopupManager> _popupManger;
};
