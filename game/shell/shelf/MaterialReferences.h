#pragma once

#include "engine/objects/Component.h"

// The looks that screens share.
class MaterialReferences final : public Component {
 public:
  static inline Ref<MaterialReferences> Instance;

  static void Describe(Description<MaterialReferences>& type);

  void OnCreated() override { Instance = this; }

  // For Drawable::SetGrey.
  float UIBlackWhiteMaterial = 1;
};
