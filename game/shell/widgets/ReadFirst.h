#pragma once

#include "engine/objects/Component.h"

// For a button that costs coins or prizes, in a window that comes by itself. A finger may still be busy with what was
// there before, a dialogue or the board: until the player can have read the button, it presses nothing.
class ReadFirst final : public Component {
 public:
  static void Describe(Description<ReadFirst>& type);

  void OnEnabled() override;

 private:
  float seconds = 1.5f;
};
