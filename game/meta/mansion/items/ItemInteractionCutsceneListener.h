#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"

class ItemInteractionManager;
class Signals;

// Blocks touches on the room's things while a cutscene runs.
class ItemInteractionCutsceneListener final : public Tracked {
 public:
  static void Describe(Description<ItemInteractionCutsceneListener>& type);

  void Initialize();

 private:
  Ref<Signals> _signalBus;
  Ref<ItemInteractionManager> _itemInteractionManager;
};
