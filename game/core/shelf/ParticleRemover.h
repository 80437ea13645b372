#pragma once

#include "engine/objects/Component.h"

class ParticleRemover final : public Component {
 public:
  static void Describe(Description<ParticleRemover>& type);

  // Takes the marks off its object and all below, inactive ones too.
  void RemoveAllFromChild();
};
