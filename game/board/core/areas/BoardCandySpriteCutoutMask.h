#pragma once

#include "engine/objects/Component.h"

// Makes the picture of its widget a hole in the Cutout above it, for as long as it is enabled.
class BoardCandySpriteCutoutMask final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};
