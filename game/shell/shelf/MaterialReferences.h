#pragma once

#include "engine/objects/Component.h"

// Values for drawing that several screens share.
class MaterialReferences final : public Component {
 public:
  static inline Ref<MaterialReferences> Instance;

  static void Describe(Description<MaterialReferences>& type);

  void OnCreated() override { Instance = this; }

  // How grey something is drawn, from 0 to 1. Pass it to Drawable::SetGrey.
  float UIBlackWhiteMaterial = 1;
};
