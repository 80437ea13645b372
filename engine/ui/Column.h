#pragma once

#include "engine/ui/LineLayout.h"

// From top to bottom.
class Column final : public LineLayout {
 public:
  Column() : LineLayout(1) {}
};
