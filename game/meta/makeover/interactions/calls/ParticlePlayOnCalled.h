#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

// Spawns an effect at the place of its object.
class ParticlePlayOnCalled final : public Component {
 public:
  static void Describe(Description<ParticlePlayOnCalled>& type);

  void GenerateParticle();

 private:
  TemplatePtr ParticleObject;
  Ref<GameObject> parent;
};
