#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class SpriteView;

// Fades in the shadow of a covered tile whenever the shadow is activated.
class ShadowEffect final : public Component {
 public:
  static void Describe(Description<ShadowEffect>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<SpriteView> image;
  Tween s;
};
