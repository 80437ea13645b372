#pragma once

#include "engine/ui/LineLayout.h"

// Places its children from left to right.
class Row final : public LineLayout {
 public:
  Row() : LineLayout(0) {}
};
