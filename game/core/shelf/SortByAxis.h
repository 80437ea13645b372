#pragma once

#include "engine/objects/Component.h"

class SortByAxis final : public Component {
 public:
  static void Describe(Description<SortByAxis>& type);

  // The highest child's sprite gets order 1, each lower child the next number.
  void SortByLocalY();
};
