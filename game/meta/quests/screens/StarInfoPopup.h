#pragma once

#include "engine/input/PointerTarget.h"
#include "game/shell/popups/GamePopup.h"

// Tells what stars are for; the HUD's star counter opens it. A tap anywhere closes it, the back key does not.
class StarInfoPopup final : public GamePopup, public PointerTarget {
 public:
  void OnEnabled() override;
  void OnClicked(const Touch& touch) override;
  void OnEscapePressed() override {}

 private:
  // The tap that has opened it must not close it.
  bool IsAllowed = false;
};
