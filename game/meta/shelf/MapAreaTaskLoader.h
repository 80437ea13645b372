#pragma once

#include "engine/objects/Component.h"

// For authors: loads all map tasks of the open room again.
class MapAreaTaskLoader final : public Component {
 public:
  Routine LoadArea();
};
