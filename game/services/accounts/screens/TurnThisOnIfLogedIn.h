#pragma once

#include "engine/objects/Component.h"

class MyMockScoreManager;

// Switches its object off below a level, whether or not the player is signed in.
class TurnThisOnIfLogedIn final : public Component {
 public:
  static void Describe(Description<TurnThisOnIfLogedIn>& type);

  void OnEnabled() override;

 private:
  int _unlockAtLevel = 25;
  Ref<MyMockScoreManager> _mockScoreManager;
};
