#pragma once

#include "engine/objects/Component.h"

class MyMockScoreManager;

// Hides its object until the player has reached `_unlockAtLevel`. It makes no difference whether the player is signed
// in.
class TurnThisOnIfLogedIn final : public Component {
 public:
  static void Describe(Description<TurnThisOnIfLogedIn>& type);

  void OnEnabled() override;

 private:
  int _unlockAtLevel = 25;
  Ref<MyMockScoreManager> _mockScoreManager;
};
