#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// What stands in front of the furniture leaves while a piece is chosen, and drops back in when that has its place.
// Beside it: its HitArea, a MapParticlePlayer_S for the leaving and a MapCommonAnimation for the return.
class MakesWay final : public Component {
 public:
  void OnStart() override { RunAlways(Follow()); }

 private:
  static constexpr float kLeaveSeconds = 0.2f;
  static constexpr float kStayAwaySeconds = 2;

  static bool IsFurnitureBeingChosen();

  Routine Follow();
};
