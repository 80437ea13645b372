#pragma once

#include "engine/objects/Component.h"

class ParticleRemover final : public Component {
 public:
  static void Describe(Description<ParticleRemover>& type);

  // Removes the ParticleSystemKeys components from its object and all objects below it, also inactive ones.
  void RemoveAllFromChild();
};
