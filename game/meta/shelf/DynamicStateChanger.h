#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Each time it is enabled it tells the map task above it that this state is on show.
class DynamicStateChanger final : public Component {
 public:
  static void Describe(Description<DynamicStateChanger>& type);

  void OnEnabled() override;

 private:
  int TargetIndex = 0;
};
