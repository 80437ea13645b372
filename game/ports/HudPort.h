#pragma once

#include "game/ports/Port.h"

// The main screen's panels.
class HudPort : public Port<HudPort> {
 public:
  // The whole HUD becomes opaque and takes touches.
  virtual void Reveal() {}
  virtual void HideAllPanels() {}
  virtual void TurnOnUIBlackBackShadow(bool /*on*/) {}
  virtual void HideDownloadButton() {}
};
