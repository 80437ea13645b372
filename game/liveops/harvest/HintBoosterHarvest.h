#pragma once

#include "game/liveops/common/EventHintPopup.h"

// The window that explains how the harvest works.
class HintBoosterHarvest final : public EventHintPopup {
 public:
  void ClosePopup() { Close(); }
};
