#pragma once

#include "engine/objects/Component.h"

struct SkeletonEvent;

namespace CharaterSpine {

class SpineEventTriggerHandler;

// A rule of one guest's own for some events of his animations.
class CharacterSpecialTrigger : public Component {
 public:
  void SetSpineEventTriggerHandler(SpineEventTriggerHandler* spineEventTriggerHandler);
  virtual bool IsTriggerMatch(const SkeletonEvent& e) const = 0;
  virtual void PerformAction(const SkeletonEvent& e) = 0;

 protected:
  Ref<SpineEventTriggerHandler> _eventTriggerHandler;
};

// At "HairShow" one slot of the list stays hidden when the first option of the first episode's task 3 was chosen.
class Character1SpecialTrigger final : public CharacterSpecialTrigger {
 public:
  bool IsTriggerMatch(const SkeletonEvent& e) const override;
  void PerformAction(const SkeletonEvent& e) override;
};

}  // namespace CharaterSpine
