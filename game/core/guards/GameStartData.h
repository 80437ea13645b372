#pragma once

#include "engine/objects/Component.h"

// Remembers whether play has been pressed in this process. The first one lives through all scenes.
class GameStartData final : public Component {
 public:
  static inline Ref<GameStartData> instance;

  void OnCreated() override;

  bool isGameAlreadyStartOneTime = false;
};
