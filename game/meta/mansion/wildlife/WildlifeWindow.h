#pragma once

#include "engine/objects/Component.h"

// A repaired window. While it is shown, birds pass behind it and butterflies fly in the room. `size` is the size of the
// view through the window. `skyOrder` and `roomOrder` are the sorting orders of the birds and the butterflies.
class WildlifeWindow final : public Component {
 public:
  static void Describe(Description<WildlifeWindow>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  Vec2 size;
  int skyOrder = 0;
  int roomOrder = 0;
};
