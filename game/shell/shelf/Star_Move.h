#pragma once

#include "engine/objects/Component.h"

// Flies the star `startpos` to `endpos` in a hanging arc, turning and shrinking.
class Star_Move final : public Component {
 public:
  static void Describe(Description<Star_Move>& type);

  void StarMove();
  void ClickMe() { StarMove(); }

 private:
  Ref<GameObject> startpos;
  Ref<GameObject> endpos;
};
