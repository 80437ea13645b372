#pragma once

#include "engine/objects/Component.h"

// SlideNow moves `TargetObjectToSlide` to the place of `SlideToPos`.
class TweenSlide final : public Component {
 public:
  static void Describe(Description<TweenSlide>& type);

  void SlideNow();

  Ref<GameObject> TargetObjectToSlide;
  Ref<GameObject> SlideToPos;
  float MoveDuration = 0;
};
