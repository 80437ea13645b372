#pragma once

#include "engine/ui/LineLayout.h"

// Places its children from top to bottom.
class Column final : public LineLayout {
 public:
  Column() : LineLayout(1) {}
};
