#pragma once

#include "engine/objects/Component.h"

// Creates the components that events need for the whole process, not only in the main scene.
class EventServices final : public Component {
 public:
  void OnCreated() override;
};
