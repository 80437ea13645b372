#pragma once

#include "engine/objects/Component.h"

// On request slides one object to where another is.
class TweenSlide final : public Component {
 public:
  static void Describe(Description<TweenSlide>& type);

  void SlideNow();

  Ref<GameObject> TargetObjectToSlide;
  Ref<GameObject> SlideToPos;
  float MoveDuration = 0;
};
