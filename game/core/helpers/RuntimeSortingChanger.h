#pragma once

#include <string>

#include "engine/objects/Component.h"

// At its start it sorts its widget, with all below, into a layer.
class RuntimeSortingChanger final : public Component {
 public:
  static void Describe(Description<RuntimeSortingChanger>& type);

  void OnStart() override;

  std::string sortingLayerName = "SuspenseObjects";
  int orderInLayer = 0;
};
