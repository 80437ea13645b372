#pragma once

#include "engine/objects/Component.h"

// A pumping heart.
class LoveIcon final : public Component {
 public:
  static GameObject* Create(GameObject* parent);

  void OnStart() override;
};
