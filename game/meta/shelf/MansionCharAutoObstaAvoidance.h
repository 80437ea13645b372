#pragma once

#include <vector>

#include "engine/input/HitArea.h"

// Tells a walking character not to make way while others touch it. Characters are told apart by their grandparents.
class MansionCharAutoObstaAvoidance final : public Component, public OverlapListener {
 public:
  bool AvoidsObstacles() const { return touching.empty(); }

  void OnCreated() override;
  void OnOverlap(HitArea& other, bool began) override;

 private:
  std::vector<const HitArea*> touching;
};

// Authored points of a way.
class Route final : public Component {
 public:
  static void Describe(Description<Route>& type);

  std::vector<Ref<GameObject>> ControlPoints;
};
