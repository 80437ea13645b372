#pragma once

#include "engine/objects/Component.h"

// Makes, for the whole process, what the registered events need outside the main scene.
class EventServices final : public Component {
 public:
  void OnCreated() override;
};
