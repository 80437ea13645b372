#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

// Makes a copy of an effect where its object stands.
class ParticlePlayOnCalled final : public Component {
 public:
  static void Describe(Description<ParticlePlayOnCalled>& type);

  void GenerateParticle();

 private:
  TemplatePtr ParticleObject;
  Ref<GameObject> parent;
};
