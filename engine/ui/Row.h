#pragma once

#include "engine/ui/LineLayout.h"

// From left to right.
class Row final : public LineLayout {
 public:
  Row() : LineLayout(0) {}
};
