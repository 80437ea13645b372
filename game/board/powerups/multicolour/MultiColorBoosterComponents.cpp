/*
 * Gives a multi-colour booster's comet the colour of its target, and switches an animator on and
 * off together with its object.
 */
#include "game/board/powerups/multicolour/MultiColorBoosterComponents.h"

#include "engine/draw/SpriteView.h"
#include "engine/draw/Trail.h"
#include "engine/motion/Animator.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

REGISTER(MultiColorBoosterTrailAnimationComponent);
REGISTER(MultiColorBoosterRotationComponent);

void MultiColorBoosterTrailAnimationComponent::Describe(Description<MultiColorBoosterTrailAnimationComponent>& type) {
  using Self = MultiColorBoosterTrailAnimationComponent;
  type.Field("trailRenderer", &Self::trailRenderer)
      .Field("head", &Self::head)
      .Field("heads", &Self::heads)
      .Field("rays", &Self::rays)
      .Field("trailVelocity", &Self::trailVelocity)
      .Field("randomDelayMin", &Self::randomDelayMin)
      .Field("randomDelayMax", &Self::randomDelayMax)
      .Field("destroyDelay", &Self::destroyDelay);
}

// ToColor turns the other forms of a colour into the plain one, and BlueColor gives index 0. A
// kind that stands before BlueColor wraps round to a huge unsigned index and fails both checks, as
// does one past the end. Each list is checked by itself, since their lengths may differ.
void MultiColorBoosterTrailAnimationComponent::SetColor(DropItemType target) {
  const auto index = size_t(CandyDropItemTypeExtensions::ToColor(target)) - size_t(DropItemType::BlueColor);
  if (index < heads.size()) head->SetSprite(heads[index]);
  if (index < rays.size()) trailRenderer->sprite = rays[index];
}

void MultiColorBoosterRotationComponent::Describe(Description<MultiColorBoosterRotationComponent>& type) {
  type.Field("animator", &MultiColorBoosterRotationComponent::animator);
}

void MultiColorBoosterRotationComponent::OnEnabled() { animator->SetEnabled(true); }

void MultiColorBoosterRotationComponent::OnDisabled() {
  // The animator may already be gone when the object is switched off, so the reference is checked
  // first.
  if (animator) animator->SetEnabled(false);
}
