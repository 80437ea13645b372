#pragma once

#include <string>

#include "engine/objects/Component.h"

// Tells tools which baked walking data belongs to a map's surface. The running game walks along authored paths.
class NavMeshLocator final : public Component {
 public:
  static void Describe(Description<NavMeshLocator>& type);

  void LocateNavMeshData() {}

  // The surface's object, this one unless another is named.
  Ref<GameObject> NavMeshSurface;
  std::string NavMeshData;

 private:
  void OnValidate();
};
