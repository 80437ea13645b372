/*
 * Answers StartAnimateSubSuspence with one of two effects, chosen by isFadeEffect. In clip mode
 * the ID picks a name from MyAnimClips for the Animator; in fade mode the ID is ignored, and
 * pictures fade in and later fade out together with the texts. GetAnimLength doesn't look at
 * isFadeEffect, so it gives the clip's length in both modes.
 */
#include "game/meta/shelf/SuspenceContainer.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/widgets/MansionAnimatedText.h"

REGISTER(SuspenceContainer);

void SuspenceContainer::Describe(Description<SuspenceContainer>& type) {
  using Self = SuspenceContainer;
  type.Field("MyAnimClips", &Self::MyAnimClips)
      .Field("MyAllImagesForFade", &Self::MyAllImagesForFade)
      .Field("AllTextForFade", &Self::AllTextForFade)
      .Field("isFadeEffect", &Self::isFadeEffect)
      .Field("DelayForFadeOut", &Self::DelayForFadeOut)
      .Field("_fadeInDuration", &Self::_fadeInDuration)
      .Field("_fadeOutDuration", &Self::_fadeOutDuration)
      .Call("StartAnimateSubSuspence", &Self::StartAnimateSubSuspence)
      .Call("StartFadeEffect", &Self::StartFadeEffect);
}

void SuspenceContainer::StartAnimateSubSuspence(int ID) {
  if (isFadeEffect) return StartFadeEffect();
  Animator* const Anim = Object().GetAbove<Animator>();
  if (!Anim) return DebugClass::DebugErrorMessage("Still Empty");
  // The cast makes a negative ID huge, so with 3 clips only 0 to 2 play, and other IDs do nothing.
  if (size_t(ID) < MyAnimClips.size()) Anim->Play(MyAnimClips[ID]);
}

float SuspenceContainer::GetAnimLength(int ID) const {
  const Animator* const Anim = Object().GetAbove<Animator>();
  return Anim && size_t(ID) < MyAnimClips.size() ? Anim->ClipLength(MyAnimClips[ID]) : 0;
}

void SuspenceContainer::StartFadeEffect() {
  fadeInImages();
  // The delay counts from the start of the fade-in: with a fade-in of 0.5 seconds and a delay of
  // 2, the pictures stay full for 1.5 seconds.
  Tween::After(this, DelayForFadeOut, &SuspenceContainer::fadeOutImages).SetScaled();
}

void SuspenceContainer::fadeInImages() {
  for (const Ref<Image>& image : MyAllImagesForFade) Tween::Fade(image, 1, _fadeInDuration);
}

void SuspenceContainer::fadeOutImages() {
  for (const Ref<Image>& image : MyAllImagesForFade) Tween::Fade(image, 0, _fadeOutDuration);
  for (const Ref<MansionAnimatedText>& animated : AllTextForFade) {
    Text& label = animated->Label();
    // Turns the text white but keeps its present alpha, so a half-visible text fades from there
    // without flashing up.
    label.SetColor(Color::White().WithAlpha(label.Alpha()));
    Tween::Fade(label, 0, _fadeOutDuration);
  }
}
