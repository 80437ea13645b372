#pragma once

#include "engine/objects/Component.h"

struct MyCandyPortalModel;

// One end of a portal.
class MyCandyPortalController final : public Component {
 public:
  void SetModel(const MyCandyPortalModel& /*candyPortalModel*/, bool /*isIn*/) {}
  void PlayInAction() {}
  void PlayOutAction() {}
};
