#pragma once

#include "engine/input/PointerTarget.h"
#include "game/shell/popups/GamePopup.h"

// Explains what stars are for. A press on the HUD's star counter opens it. A tap anywhere closes it, but the back key
// doesn't.
class StarInfoPopup final : public GamePopup, public PointerTarget {
 public:
  void OnEnabled() override;
  void OnClicked(const Touch& touch) override;
  void OnEscapePressed() override {}

 private:
  // False for a moment after opening. Otherwise the tap that has opened the popup would also close it.
  bool IsAllowed = false;
};
