#include "game/board/core/animation/EffectReduceChangeOnLevelComplete.h"

#include "engine/objects/GameObject.h"

REGISTER(EffectReduceChangeOnLevelComplete);

void EffectReduceChangeOnLevelComplete::Describe(Description<EffectReduceChangeOnLevelComplete>& type) {
  type.Field("ParticleTrails", &EffectReduceChangeOnLevelComplete::ParticleTrails);
}

void EffectReduceChangeOnLevelComplete::RemoveParticle() {
  for (const Ref<GameObject>& trail : ParticleTrails) {
    if (trail) trail->SetActive(false);
  }
}
