#pragma once

#include "engine/objects/Component.h"

struct SkeletonEvent;

namespace CharaterSpine {

class SpineEventTriggerHandler;

// Base class for animation events that mean something special for one guest. `SpineEventTriggerHandler` calls it.
class CharacterSpecialTrigger : public Component {
 public:
  void SetSpineEventTriggerHandler(SpineEventTriggerHandler* spineEventTriggerHandler);
  virtual bool IsTriggerMatch(const SkeletonEvent& e) const = 0;
  virtual void PerformAction(const SkeletonEvent& e) = 0;

 protected:
  Ref<SpineEventTriggerHandler> _eventTriggerHandler;
};

}  // namespace CharaterSpine
