#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Whenever this component is enabled, it tells the map task above it that the state `TargetIndex` is shown.
class DynamicStateChanger final : public Component {
 public:
  static void Describe(Description<DynamicStateChanger>& type);

  void OnEnabled() override;

 private:
  int TargetIndex = 0;
};
