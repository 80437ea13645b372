#pragma once

#include "engine/objects/Component.h"

// Hides its object when the scene starts, if the player is below `level`. On the main screen, players don't see things
// that are still locked.
class FromLevel final : public Component {
 public:
  static void Describe(Description<FromLevel>& type);

  void OnStart() override;

 private:
  int level = 0;
};
