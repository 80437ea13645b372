/*
 * Makes the list of start animations available to the type's description and keeps the first
 * created object as the shared instance.
 */
#include "game/board/core/state/LevelSceneStartAnimationPlayerSystem.h"

REGISTER(LevelSceneStartAnimationPlayerSystem);

void LevelSceneStartAnimationPlayerSystem::Describe(Description<LevelSceneStartAnimationPlayerSystem>& type) {
  type.Field("levelSceneStartAnimations", &LevelSceneStartAnimationPlayerSystem::levelSceneStartAnimations);
}

void LevelSceneStartAnimationPlayerSystem::OnCreated() {
  if (!instance) instance = this;
}
