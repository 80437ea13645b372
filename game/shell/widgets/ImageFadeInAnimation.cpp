/*
 * Sets the start alpha at once, then fades to the end alpha in a sequence that stays available
 * through GetRunningSequence.
 */
#include "game/shell/widgets/ImageFadeInAnimation.h"

#include "engine/ui/Image.h"

REGISTER(ImageFadeInAnimation);

void ImageFadeInAnimation::Describe(Description<ImageFadeInAnimation>& type) {
  type.Field("fadeInTime", &ImageFadeInAnimation::fadeInTime);
}

void ImageFadeInAnimation::OnPlayImageFadeAnimation(Image& targetImage, float startAlpha, float endAlpha,
                                                    float fadeTime, Callback<> actionToCallOnAnimationOver) {
  targetImage.SetAlpha(startAlpha);
  // A `fadeTime` of 0 counts as given. Only a negative one, such as -1, selects `fadeInTime`.
  tweenSeq = Tween::Sequence(this)
                 .Append(Tween::Fade(targetImage, endAlpha, fadeTime < 0 ? fadeInTime : fadeTime))
                 .OnComplete(std::move(actionToCallOnAnimationOver));
}
