#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;

// While it is enabled a picture fades in and out, after a first wait unseen.
class ImageFadeInOutAnimation final : public Component {
 public:
  static void Describe(Description<ImageFadeInOutAnimation>& type);

  void OnEnabled() override;
  void OnDisabled() override { sequence.Kill(); }

 private:
  Ref<Image> targetImage;
  float duration = 1;
  float initialWait = 0;
  Tween sequence;
};
