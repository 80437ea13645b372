#pragma once

#include <vector>

#include "engine/input/HitArea.h"

// Tells whether a walking character should avoid obstacles, which is only while no other character touches it. Hit
// areas with the same grandparent object belong to the same character.
class MansionCharAutoObstaAvoidance final : public Component, public OverlapListener {
 public:
  bool AvoidsObstacles() const { return touching.empty(); }

  void OnCreated() override;
  void OnOverlap(HitArea& other, bool began) override;

 private:
  std::vector<const HitArea*> touching;
};

// The points of a path, placed by an author.
class Route final : public Component {
 public:
  static void Describe(Description<Route>& type);

  std::vector<Ref<GameObject>> ControlPoints;
};
