#pragma once

#include "game/meta/mansion/wildlife/WildlifeAI.h"

class MansionBirdsFlyAI final : public WildlifeAI {
 public:
  // Moves a bird. It flies only if it has exactly two waypoints.
  void Init(const WildlifeData& wildlifeData) override;
};
