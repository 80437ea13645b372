#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;

// Fades a picture in and out as long as this component is enabled. First keeps the picture invisible for `initialWait`
// seconds.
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
