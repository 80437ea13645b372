#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Lets a thing that stands in front of the furniture, such as the cat, disappear while the player chooses furniture.
// Afterwards the thing drops back into its place. The same object needs a HitArea, a MapParticlePlayer_S for the cloud
// in which the thing disappears, and a MapCommonAnimation for its return.
class MakesWay final : public Component {
 public:
  void OnStart() override { RunAlways(Follow()); }

 private:
  static constexpr float kLeaveSeconds = 0.2f;
  static constexpr float kStayAwaySeconds = 2;

  static bool IsFurnitureBeingChosen();

  Routine Follow();
};
