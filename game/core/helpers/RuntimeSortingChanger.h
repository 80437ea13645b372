#pragma once

#include <string>

#include "engine/objects/Component.h"

// Moves its UI object, with everything below it, to a sorting layer. Does so when it starts.
class RuntimeSortingChanger final : public Component {
 public:
  static void Describe(Description<RuntimeSortingChanger>& type);

  void OnStart() override;

  std::string sortingLayerName = "SuspenseObjects";
  int orderInLayer = 0;
};
