#pragma once

#include "engine/objects/Component.h"

// A heart that beats.
class LoveIcon final : public Component {
 public:
  static GameObject* Create(GameObject* parent);

  void OnStart() override;
};
