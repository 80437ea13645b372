#pragma once

#include "engine/objects/Component.h"

class PopupManager;
class Signals;

// Holds the scene's signals and popups, for code that can't have them injected. For quests, cutscenes, the HUD, the
// cloud save and the level number, use the ports in game/ports/ instead.
class InstanceStore final : public Component {
 public:
  // The first instance. Later ones don't replace it.
  static inline Ref<InstanceStore> Instance;
  static void Describe(Description<InstanceStore>& type);

  void OnCreated() override;

  Ref<Signals> _signalBus;
  Ref<PopupManager> _popupManger;
};
