/*
 * Starts one tween for each picture at every fade, and handles the particles only when fading out.
 */
#include "game/meta/mansion/ambient/FadeInOutAnim.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(FadeInOutAnim);

void FadeInOutAnim::Describe(Description<FadeInOutAnim>& type) {
  type.Field("objectImage", &FadeInOutAnim::objectImage)
      .Field("ParticelObject", &FadeInOutAnim::ParticelObject)
      .Call("FadeInAnim", &FadeInOutAnim::FadeInAnim)
      .Call("FadeOutAnima", &FadeInOutAnim::FadeOutAnima);
}

void FadeInOutAnim::FadeOutAnima(float duration) {
  FadeTo(0, duration);
  for (const Ref<GameObject>& particles : ParticelObject) {
    // An entry of the list can be null and is then skipped.
    if (particles) particles->SetActive(false);
  }
}

void FadeInOutAnim::FadeTo(float alpha, float duration) {
  // With linear easing the alpha keeps step with time: a fade from 1 to 0 over 2 seconds passes
  // 0.5 after 1 second.
  for (const Ref<Image>& image : objectImage) Tween::Fade(image, alpha, duration).SetEase(Ease::Linear);
}
