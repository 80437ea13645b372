#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;

// Fades a picture in or out when OnPlayImageFadeAnimation is called.
class ImageFadeInAnimation final : public Component {
 public:
  static void Describe(Description<ImageFadeInAnimation>& type);

  // If `fadeTime` is negative, the fading takes `fadeInTime`, which the template sets.
  void OnPlayImageFadeAnimation(Image& targetImage, float startAlpha, float endAlpha, float fadeTime,
                                Callback<> actionToCallOnAnimationOver = {});
  Tween GetRunningSequence() const { return tweenSeq; }

 private:
  float fadeInTime = 0.8f;
  Tween tweenSeq;
};
