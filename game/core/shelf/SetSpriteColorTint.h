#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

// Sets the colour of its object's sprite once, when it starts.
class SetSpriteColorTint final : public Component {
 public:
  static void Describe(Description<SetSpriteColorTint>& type);

  void OnStart() override;

  Color color;
};
