#pragma once

#include "engine/objects/Component.h"

// The main screen shows nothing that is still locked: its object is there from that level of the player on.
class FromLevel final : public Component {
 public:
  static void Describe(Description<FromLevel>& type);

  void OnStart() override;

 private:
  int level = 0;
};
