#pragma once

#include "engine/objects/Component.h"

// Creates the components that events need for as long as the process runs, not only in the main scene. Each event names
// its own in LiveEvent::service.
class EventServices final : public Component {
 public:
  void OnCreated() override;
};
