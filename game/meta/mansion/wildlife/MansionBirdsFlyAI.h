#pragma once

#include "game/meta/mansion/wildlife/WildlifeAI.h"

class MansionBirdsFlyAI final : public WildlifeAI {
 public:
  // A bird flies only with exactly two waypoints.
  void Init(const WildlifeData& wildlifeData) override;
};
