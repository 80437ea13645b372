#pragma once

#include "game/meta/makeover/characters/CharacterSpecialTrigger.h"

namespace CharaterSpine {

// Reacts to the animation event "HairShow", which lists slots to switch. If the player has chosen the first option in
// task 3 of episode 1, the slot "Hair2_C0_1" stays hidden.
class Character1SpecialTrigger final : public CharacterSpecialTrigger {
 public:
  bool IsTriggerMatch(const SkeletonEvent& e) const override;
  void PerformAction(const SkeletonEvent& e) override;
};

}  // namespace CharaterSpine
