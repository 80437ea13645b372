#pragma once

#include "engine/objects/Component.h"

// Keeps its object across scene changes.
class DDOL final : public Component {
 public:
  void OnStart() override;
};
