/*
 * Makes the area list and both functions available by name. An index outside the list, negative
 * ones included, makes at() throw.
 */
#include "game/hud/shelf/RewardsAreaEventComponent.h"

REGISTER(RewardsAreaEventComponent);

void RewardsAreaEventComponent::Describe(Description<RewardsAreaEventComponent>& type) {
  using Self = RewardsAreaEventComponent;
  type.Field("areas", &Self::areas)
      .Call("PlayRewardsAreaEnterAnimation", &Self::PlayRewardsAreaEnterAnimation)
      .Call("PlayRewardsAreaExitAnimation", &Self::PlayRewardsAreaExitAnimation);
}
