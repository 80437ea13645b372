#pragma once

#include "game/meta/makeover/characters/CharacterSpecialTrigger.h"

namespace CharaterSpine {

// At "HairShow" one slot of the list stays hidden when the first option of the first episode's task 3 was chosen.
class Character1SpecialTrigger final : public CharacterSpecialTrigger {
 public:
  bool IsTriggerMatch(const SkeletonEvent& e) const override;
  void PerformAction(const SkeletonEvent& e) override;
};

}  // namespace CharaterSpine
