#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

// Tints its sprite once, at its start.
class SetSpriteColorTint final : public Component {
 public:
  static void Describe(Description<SetSpriteColorTint>& type);

  void OnStart() override;

  Color color;
};
