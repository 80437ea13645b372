#pragma once

#include "engine/objects/Component.h"

// A mended window. While one is on the screen, birds pass behind it and butterflies come into the room.
// Fields: size (of the view, around the object), skyOrder and roomOrder (where the two kinds are drawn).
class WildlifeWindow final : public Component {
 public:
  static void Describe(Description<WildlifeWindow>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  Vec2 size;
  int skyOrder = 0;
  int roomOrder = 0;
};
