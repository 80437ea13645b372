/*
 * Makes RemoveAllFromChild known by name. It takes only the marks away. The marked objects
 * themselves and their other components stay.
 */
#include "game/core/shelf/ParticleRemover.h"

#include "engine/objects/GameObject.h"
#include "game/core/shelf/ParticleSystemKeys.h"

REGISTER(ParticleRemover);

void ParticleRemover::Describe(Description<ParticleRemover>& type) {
  type.Call("RemoveAllFromChild", &ParticleRemover::RemoveAllFromChild);
}

void ParticleRemover::RemoveAllFromChild() {
  for (ParticleSystemKeys* const mark : Object().GetBelow<ParticleSystemKeys>(true)) mark->Remove();
}
