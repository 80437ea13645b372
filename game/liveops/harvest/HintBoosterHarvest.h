#pragma once

#include "game/liveops/common/EventHintPopup.h"

// How the harvest works.
class HintBoosterHarvest final : public EventHintPopup {
 public:
  void ClosePopup() { Close(); }
};
