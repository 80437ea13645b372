#pragma once

#include "engine/objects/Component.h"

// Remembers whether the player has pressed the play button in this process. The first instance lives through all
// scenes.
class GameStartData final : public Component {
 public:
  static inline Ref<GameStartData> instance;

  void OnCreated() override;

  bool isGameAlreadyStartOneTime = false;
};
