#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class SpriteView;

// Fades a covered tile's shadow in whenever it is shown.
class ShadowEffect final : public Component {
 public:
  static void Describe(Description<ShadowEffect>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<SpriteView> image;
  Tween s;
};
