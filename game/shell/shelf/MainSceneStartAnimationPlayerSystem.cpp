/*
 * Makes the first player created available as `instance`. A later one doesn't replace it as long
 * as that reference is set.
 */
#include "game/shell/shelf/MainSceneStartAnimationPlayerSystem.h"

REGISTER(MainSceneStartAnimationPlayerSystem);

void MainSceneStartAnimationPlayerSystem::Describe(Description<MainSceneStartAnimationPlayerSystem>& type) {
  type.Field("MainSceneStartAnimations", &MainSceneStartAnimationPlayerSystem::MainSceneStartAnimations);
}

void MainSceneStartAnimationPlayerSystem::OnCreated() {
  if (!instance) instance = this;
}
