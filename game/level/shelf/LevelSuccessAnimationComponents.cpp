/*
 * Moves a reward icon to its counter on the popup for a won level. StartTween() does all the work;
 * the coin and star classes add no behaviour and exist as separate registered types.
 */
#include "game/level/shelf/LevelSuccessAnimationComponents.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(LevelSuccessAnimationComponent);
REGISTER(LevelSuccessCoinAnimationComponent);
REGISTER(LevelSuccessStarAnimationComponent);

void LevelSuccessAnimationComponent::Describe(Description<LevelSuccessAnimationComponent>& type) {
  using Self = LevelSuccessAnimationComponent;
  type.Field("animator", &Self::animator)
      .Field("tweenTarget", &Self::tweenTarget)
      .Field("image", &Self::image)
      .Field("duration", &Self::duration)
      .Field("easeType", &Self::easeType);
}

void LevelSuccessAnimationComponent::StartTween(Callback<> onComplete) {
  animator->Play("Tween");
  image->SetActive(true);
  // The whole object moves, while only its image is shown and hidden. The target's position is
  // read once, here, so a target that moves later isn't followed.
  Tween::Move(Object(), tweenTarget->Position(), duration).SetEase(easeType).OnComplete([this, onComplete] {
    // Hide the image before the callback, so that the callback finds the flight finished.
    image->SetActive(false);
    onComplete();
  });
}

void LevelSuccessCoinAnimationComponent::Describe(Description<LevelSuccessCoinAnimationComponent>& type) {
  type.Base<LevelSuccessAnimationComponent>();
}

void LevelSuccessStarAnimationComponent::Describe(Description<LevelSuccessStarAnimationComponent>& type) {
  type.Base<LevelSuccessAnimationComponent>();
}
