#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"

template <class T>
class Description;

NAMED_ENUM(WildlifeType, None, Butterfly, Birds);

NAMED_ENUM(MansionBirdDirection, RigthToLeft, LeftToRight);

struct WildlifeData {
  static void Describe(Description<WildlifeData>& type);

  bool IsShownIn(int activeArea) const { return areaId <= activeArea || areaId == 4; }

  WildlifeType type = WildlifeType::None;
  MansionBirdDirection birdDirection = MansionBirdDirection::RigthToLeft;
  // The animal appears once the story has reached this area. With -1 or 4, it is there from the beginning.
  int areaId = 0;
  // World units per second.
  float speed = 1;
  float minWaitSeconds = 0;
  float maxWaitSeconds = 0;
  // A bird flies from the second waypoint to the first; a butterfly visits all of them.
  std::vector<Vec3> waypoints;
};

struct WildlifeDataCollection {
  static constexpr char kPath[] = "_sources/collections/Wildlife";

  static void Describe(Description<WildlifeDataCollection>& type);

  std::vector<WildlifeData> wildlifeList;
};
