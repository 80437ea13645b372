#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;

// Fades the picture that it is given.
class ImageFadeInAnimation final : public Component {
 public:
  static void Describe(Description<ImageFadeInAnimation>& type);

  // A negative `fadeTime` means the authored one.
  void OnPlayImageFadeAnimation(Image& targetImage, float startAlpha, float endAlpha, float fadeTime,
                                Callback<> actionToCallOnAnimationOver = {});
  Tween GetRunningSequence() const { return tweenSeq; }

 private:
  float fadeInTime = 0.8f;
  Tween tweenSeq;
};
