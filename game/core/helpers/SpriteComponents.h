#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class SortByAxis final : public Component {
 public:
  static void Describe(Description<SortByAxis>& type);

  // The highest child's sprite gets order 1, each lower child the next number.
  void SortByLocalY();
};

// At its start it sorts its widget, with all below, into a layer.
class RuntimeSortingChanger final : public Component {
 public:
  static void Describe(Description<RuntimeSortingChanger>& type);

  void OnStart() override;

  std::string sortingLayerName = "SuspenseObjects";
  int orderInLayer = 0;
};

// Sticks to its target, while it has one.
class TargetObjFollower final : public Component {
 public:
  static void Describe(Description<TargetObjFollower>& type);

  void OnUpdate() override;

  Ref<GameObject> Target;
  // In the world.
  Vec3 Offset;
};

// Tints its sprite once, at its start.
class SetSpriteColorTint final : public Component {
 public:
  static void Describe(Description<SetSpriteColorTint>& type);

  void OnStart() override;

  Color color;
};

// Tells tools which baked walking data belongs to a map's surface. The running game walks along authored paths.
class NavMeshLocator final : public Component {
 public:
  static void Describe(Description<NavMeshLocator>& type);

  void LocateNavMeshData() {}

  // Its own object unless another is named.
  Ref<GameObject> NavMeshSurface;
  std::string NavMeshData;

 private:
  void OnValidate();
};
