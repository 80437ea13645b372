#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/hud/shelf/RewardsArea.h"

// A screen's animation clips call these two functions to start and end its RewardsAreas. `index` is the place in
// `areas`.
class RewardsAreaEventComponent final : public Component {
 public:
  static void Describe(Description<RewardsAreaEventComponent>& type);

  void PlayRewardsAreaEnterAnimation(int index) { areas.at(size_t(index))->PlayStartAnimation(); }
  void PlayRewardsAreaExitAnimation(int index) { areas.at(size_t(index))->PlayEndAnimation(); }

 private:
  std::vector<Ref<RewardsArea>> areas;
};
