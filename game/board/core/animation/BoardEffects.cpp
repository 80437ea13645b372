#include "game/board/core/animation/BoardEffects.h"

#include "engine/objects/Template.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/pool/GarbageBoy.h"

GameObject* BoardEffects::Spawn(const TemplatePtr& effect, Vec3 position, float angle) {
  GameObject* const root = MyBoardManager::Instance ? MyBoardManager::Instance->animationsRoot.Get() : nullptr;
  return effect && root && root->IsActiveInTree() ? GarbageBoy::SpawnThis(effect, position, angle, root) : nullptr;
}

GameObject* BoardEffects::Play(const TemplatePtr& effect, Vec3 position, float angle, float seconds) {
  GameObject* const copy = Spawn(effect, position, angle);
  GarbageBoy::DespawnThisAfterDelay(copy, seconds);
  return copy;
}
