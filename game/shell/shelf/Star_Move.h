#pragma once

#include "engine/objects/Component.h"

// Moves the star `startpos` to the place of `endpos`. On the way it turns and shrinks. Its path is an arc that hangs
// down.
class Star_Move final : public Component {
 public:
  static void Describe(Description<Star_Move>& type);

  void StarMove();
  void ClickMe() { StarMove(); }

 private:
  Ref<GameObject> startpos;
  Ref<GameObject> endpos;
};
