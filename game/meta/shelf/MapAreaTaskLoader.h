#pragma once

#include "engine/objects/Component.h"

// For authors: loads every map task of the open room anew.
class MapAreaTaskLoader final : public Component {
 public:
  Routine LoadArea();
};
