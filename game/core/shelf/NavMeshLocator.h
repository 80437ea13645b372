#pragma once

#include <string>

#include "engine/objects/Component.h"

// Tells authoring tools which navigation data belongs to the surface of a map. The game doesn't use this data: its
// characters walk along paths from the content.
class NavMeshLocator final : public Component {
 public:
  static void Describe(Description<NavMeshLocator>& type);

  void LocateNavMeshData() {}

  // The object with the surface. In the development build, this component's own object if no other is named.
  Ref<GameObject> NavMeshSurface;
  std::string NavMeshData;

 private:
  void OnValidate();
};
