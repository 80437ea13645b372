#pragma once

#include "engine/objects/Component.h"

class SortByAxis final : public Component {
 public:
  static void Describe(Description<SortByAxis>& type);

  // Sets the sorting orders of the sprites on its child objects. The highest child gets 1, the next lower one 2, and so
  // on.
  void SortByLocalY();
};
